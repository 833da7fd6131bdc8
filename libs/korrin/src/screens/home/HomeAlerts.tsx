/*
 * Defines the alerts above and below the home screen's cards, as variants of `InlineAlert` with a
 * preference key of their own. The bridge mode alert depends on the store, and closing it also
 * turns the warning off there. The web app alert depends on the platform alone, and the feedback
 * alert leads to one of two other screens. Closing any of them first prepares a layout animation.
 */
import { InlineAlert } from '@korrin/components/alerts';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SPACING } from '@korrin/domain/constants';
import { launchLumoWebApp } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { setWarnInvalidBridgeMode } from '@korrin/store/actions/ssids';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { onlineQWsWithPublicIPSelector } from '@korrin/store/selectors/devices';
import { canWarnInvalidBridegeModeOnSSID, hasInvalidBridgeSSIDSelector } from '@korrin/store/selectors/ssids';
import { LayoutAnimation, StyleSheet } from 'react-native';
import { useHomeNetwork } from './homeNetwork';

const feedback = makeTranslator({ scope: 'FEEDBACK_REQUEST' });
const webApp = makeTranslator({ scope: 'WEBAPP.ALERT' });

/** The cards below a closed alert move up without a jump. */
const animateClosing = () => LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);

/** Warns of Wi-Fi networks in bridge mode on access points with a public IP address: clients would need public ones, too. */
export const BridgeModeAlert = () => {
  const dispatch = useAppDispatch();
  const hasInvalidBridge = useAppSelector(hasInvalidBridgeSSIDSelector);
  const mayWarn = useAppSelector(canWarnInvalidBridegeModeOnSSID);
  // `join` puts the translated conjunction between neighbours: one entry appears without it, and
  // three entries get it twice.
  const accessPoints = useAppSelector(onlineQWsWithPublicIPSelector);
  return (
    <InlineAlert
      visible={hasInvalidBridge && mayWarn}
      preferenceKey="INVALID_BRIDGE_SSID_ALERT"
      alertTitle={I18n.t('WARNING')}
      alertMessage={I18n.t('IN_INVALID_BRIDGE_WARNING', {
        qws: accessPoints.join(I18n.t('CONJUNCTIONS.AND')),
      })}
      onExit={() => {
        // `configureNext` affects only the next layout change, so it has to come before the
        // dispatch that can make the alert disappear.
        animateClosing();
        dispatch(setWarnInvalidBridgeMode(false));
      }}
      screenStyles={styles.alert}
    />
  );
};

/**
 * Offers the web app to users of the native apps. In a browser it stays hidden, as it would lead
 * to where the user already is.
 */
export const WebAppAlert = () => (
  <InlineAlert
    visible={!isWeb()}
    preferenceKey="TRY_WEB_APP"
    alertTitle={webApp('TITLE')}
    alertMessage={webApp('MESSAGE')}
    primaryButtonText={webApp('PRIMARY_BUTTON_TITLE')}
    onPrimaryPress={launchLumoWebApp}
    onExit={animateClosing}
    screenStyles={styles.alert}
  />
);

/**
 * Asks for feedback. `visible` is constant, so no condition in this component hides the alert.
 */
export const FeedbackAlert = () => {
  const { navigate } = useScreenNavigation();
  const { tellNetwork } = useHomeNetwork();
  return (
    <InlineAlert
      visible
      preferenceKey="FEEDBACK_REQUEST"
      alertTitle={feedback('TITLE')}
      alertMessage={feedback('MESSAGE')}
      primaryButtonText={feedback('PRIMARY_BUTTON_TITLE')}
      onPrimaryPress={() => {
        // `tellNetwork` comes before `navigate`, as elsewhere on the home screen, so that its
        // effect is in place before the next screen mounts.
        tellNetwork();
        navigate('SupportCenter');
      }}
      secondaryButtonText={feedback('SECONDARY_BUTTON_TITLE')}
      onSecondaryPress={() => {
        tellNetwork();
        navigate('Wish');
      }}
      onExit={animateClosing}
      screenStyles={styles.alert}
    />
  );
};

const styles = StyleSheet.create({ alert: { marginTop: SPACING.default } });
