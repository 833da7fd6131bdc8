/*
 * Shows one announcement: its title in the navigation header, its message in a scrolling body and,
 * where there is something to open, a button in the footer. Everything comes in through the props,
 * and nothing is read from the store. The optional `featureScreen` and `showDoc` together decide
 * whether the button exists, what it says and what a press does. If both are given,
 * `featureScreen` wins.
 */
import { ContainerWithFooter, FullScreenContainerView } from '@korrin/components/containers';
import { KvoText } from '@korrin/components/KvoText';
import type { AnyNavigation } from '@korrin/components/navigation';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { Announcement } from '@korrin/store/whatsNewFeatures';
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';

const t = makeTranslator({ scope: 'WHATS_NEW' });

/** `title` is already translated, `message` is still a translation key. */
export type WhatsNewDetailParams = Omit<Announcement, 'read'>;

/** Describes a new feature, and has a button that opens it or its documentation. */
const WhatsNewDetailScreen = ({
  title,
  message,
  featureScreen,
  presentedModally,
  showDoc,
  screenProps,
}: WhatsNewDetailParams) => {
  // A feature can open any screen of the app.
  const navigation = useNavigation<AnyNavigation>();
  // A layout effect runs before the screen is painted, so the header doesn't first show another
  // title.
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);

  const open = () => {
    if (!featureScreen) return showDoc?.();
    // `presentedModally` comes last and so replaces a key of that name in `screenProps`, even with
    // undefined. A missing `screenProps` adds nothing.
    const params = { ...screenProps, presentedModally };
    // `routeNames` lists the routes of the navigator that holds this screen. In the other branch,
    // `initial: false` keeps the first screen of the settings stack underneath, so that going back
    // leads there.
    if (navigation.getState().routeNames.includes(featureScreen)) navigation.navigate(featureScreen, params);
    // A screen that this tab of the app lacks is in the settings tab.
    else navigation.navigate('SettingsStack', { screen: featureScreen, params, initial: false });
  };
  const hasMore = Boolean(featureScreen || showDoc);
  return (
    <ContainerWithFooter
      container={
        <FullScreenContainerView withScroll contentContainerStyle={styles.content}>
          <KvoText textStyle="subheading" accessibilityRole="header" screenStyles={styles.heading}>
            {t('FEATURE_DETAILS')}
          </KvoText>
          <KvoText textStyle="secondary">{t(message)}</KvoText>
        </FullScreenContainerView>
      }
      footer={
        hasMore ? (
          <View style={styles.footer}>
            <RoundedButton buttonType={ButtonType.primary} onPress={open}>
              {featureScreen ? t('OPEN_FEATURE') : I18n.t('SETTINGS.FEATURE.DOCS.TITLE')}
            </RoundedButton>
          </View>
        ) : null
      }
    />
  );
};

const styles = StyleSheet.create({
  content: { padding: SPACING.default },
  heading: { fontWeight: 'bold', marginBottom: SPACING.small },
  footer: { padding: SPACING.default },
});

export default WhatsNewDetailScreen;
