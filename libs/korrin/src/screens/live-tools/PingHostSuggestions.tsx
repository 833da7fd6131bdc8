/*
 * Shows an alert whose text and main button depend on how the ping to the cloud went. The result
 * picks one entry from a table of advice, and that entry is spread over the props that all results
 * share. The buttons lead on to support or to the website test, while the parent decides when the
 * alert goes away.
 */
import { InlineAlert } from '@korrin/components/alerts';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SPACING } from '@korrin/domain/constants';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { documentationUrl } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import type { Device } from '@korrin/store/records';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet } from 'react-native';
import { ledAdvice } from './ledAdvice';
import { CLOUD_RESULT, type CloudResult } from './pingGrading';

const t = makeTranslator({ scope: 'LIVE_TOOLS' });

interface PingHostSuggestionsProps {
  device: Device;
  result: CloudResult;
  /**
   * The alert is always visible while mounted, so the parent has to unmount it here.
   */
  onExit: () => void;
}

/** What to try after a device has pinged the cloud. */
export const PingHostSuggestions = ({ device, result, onExit }: PingHostSuggestionsProps) => {
  const { navigate } = useScreenNavigation();
  const { id, model } = device;
  const testWebsite = () => navigate('PingWebsite', { device });
  const restart = () =>
    navigate('Restart', {
      device,
      customFilter: CUSTOM_FILTERS.DEVICE_CLIENTS(id),
    });

  // Holds no message, because unreachable and poor share the button but each adds its own text.
  const contact = {
    primaryButtonText: t('CONTACT_SUPPORT'),
    onPrimaryPress: () => navigate('SearchSubject'),
  };
  const website = {
    alertMessage: t('PINGHOST_DEFAULT'),
    primaryButtonText: t('TEST_WEBSITE'),
    onPrimaryPress: testWebsite,
  };
  // The sentence is cut into five translated pieces so that two of them can be pressed in the
  // running text. The pieces keep this order in every language, so a translation has to fit it.
  const lost = (
    <>
      {t('PING_LOSS_START')}
      <KvoText accessibilityRole="link" screenStyles={styles.link} onPress={restart}>
        {t('PING_LOSS_REBOOT')}
      </KvoText>
      {t('PING_LOSS_MIDDLE')}
      <KvoText accessibilityRole="link" screenStyles={styles.link} onPress={testWebsite}>
        {t('PING_LOSS_TEST')}
      </KvoText>
      {t('PING_LOSS_END')}
    </>
  );
  // Keyed by each cloud result, so a new result needs an entry here, or the alert would have
  // neither message nor main button.
  const advice = {
    [CLOUD_RESULT.unreachable]: { ...contact, alertMessage: lost },
    [CLOUD_RESULT.poor]: { ...contact, alertMessage: ledAdvice(model) },
    [CLOUD_RESULT.silent]: website,
    [CLOUD_RESULT.reachable]: website,
  };
  return (
    <InlineAlert
      visible
      onExit={onExit}
      alertTitle={t('TROUBLESHOOT_TITLE')}
      {...advice[result]}
      secondaryButtonText={t('LEARN_MORE')}
      onSecondaryPress={documentationUrl}
      screenStyles={styles.card}
    />
  );
};

const styles = StyleSheet.create({
  card: { marginHorizontal: 0, marginTop: SPACING.default },
  link: { color: LEGACY_COLORS.primaryButton },
});
