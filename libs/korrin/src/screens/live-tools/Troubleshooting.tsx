/*
 * Offers the next steps for a device that gives trouble: a legend of its lights, instructions for
 * plugging it in and a page about topology. Below these rows stands an alert that leads to support
 * and can be dismissed. The only state that changes is whether that alert is visible.
 */
import { InlineAlert } from '@korrin/components/alerts';
import { FullScreenContainerView } from '@korrin/components/containers';
import { SummaryList } from '@korrin/components/SummaryList';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { SPACING } from '@korrin/domain/constants';
import { topologyUrl } from '@korrin/domain/links';
import { getProductType } from '@korrin/domain/modelLists';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { Device } from '@korrin/store/records';
import { useState } from 'react';
import { LayoutAnimation, StyleSheet } from 'react-native';

const t = makeTranslator({ scope: 'TROUBLESHOOTING_SCREEN' });

interface TroubleshootingProps {
  device?: Partial<Device>;
  presentedModally?: boolean;
}

/** Further help with a device that gives trouble. */
const Troubleshooting = ({ device, presentedModally = false }: TroubleshootingProps) => {
  const { navigate } = useCloseButton({ side: 'headerLeft', isShown: presentedModally });
  const [isAlertVisible, setIsAlertVisible] = useState(true);
  const model = device?.model;
  // The initializer runs on the first render only, so the rows keep their identity and their
  // handlers keep the `navigate` and `model` of that render.
  const [rows] = useState(() => [
    { label: I18n.t('LEDS.DISCLOSURE_ROW_LABEL'), onPress: () => navigate('LEDColorLegend', { model }) },
    {
      label: t('PLUG_IN_INSTRUCTIONS'),
      onPress: () => {
        const productType = getProductType(model);
        // `device` is optional, so the model may be missing. When no product type is found, a
        // press does nothing.
        if (productType) navigate('PlugIn', { isOnboarding: false, productType });
      },
    },
    { label: t('TOPOLOGY'), onPress: topologyUrl },
  ]);

  const closeAlert = () => {
    // Must come before the state change: `configureNext` animates the next layout, which is the
    // one that closes the gap left by the alert.
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setIsAlertVisible(false);
  };

  return (
    <FullScreenContainerView withScroll>
      <SummaryList contentRows={rows} hasSeparators disableBottomBorder />
      <InlineAlert
        visible={isAlertVisible}
        onExit={closeAlert}
        alertTitle={t('ALERT_TITLE')}
        alertMessage={t('ALERT_MESSAGE')}
        primaryButtonText={I18n.t('CONTACT_SUPPORT')}
        onPrimaryPress={() => navigate('SearchSubject')}
        screenStyles={styles.alert}
      />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({ alert: { marginVertical: SPACING.default } });

export default Troubleshooting;
