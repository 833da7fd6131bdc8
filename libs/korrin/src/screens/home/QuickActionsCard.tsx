/*
 * Offers a speed test, a restart and the sharing of a wireless network as buttons on an expandable
 * card. The speed test opens its screen at once, while the other two first ask for a device or a
 * network in an action sheet. The sheet answers with an index, so its labels must have the same
 * order as the array that is read with that index.
 */
import { useScreenNavigation } from '@korrin/components/navigation';
import { sortLumoDeviesByProduct } from '@korrin/domain/deviceModels';
import { showActionSheet } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useAppSelector } from '@korrin/store/hooks';
import { devicesSelector } from '@korrin/store/selectors/devices';
import { slimSsidsSelector } from '@korrin/store/selectors/ssids';
import { StyleSheet, View } from 'react-native';
import { LiveToolsButton } from '../live-tools/LiveToolsButton';
import { ExpandableSummaryCard } from './ExpandableSummaryCard';

const t = makeTranslator({ scope: 'HOME.QUICK_ACTIONS' });

/** Buttons for the most frequent actions. */
export const QuickActionsCard = ({ dragging }: { dragging?: boolean }) => {
  const { navigate } = useScreenNavigation();
  const devices = useAppSelector(devicesSelector);
  // If no configured network remains, the share button is disabled, so its sheet doesn't open
  // empty.
  const ssids = useAppSelector(slimSsidsSelector).filter(({ configured }) => configured);

  const reboot = () => {
    // Copied first, because sort changes an array in place and this one belongs to the store. The
    // sheet's callback keeps this copy, so its index still fits if the store changes meanwhile.
    const sorted = [...devices].sort(sortLumoDeviesByProduct);
    void showActionSheet(
      sorted.map(({ name, serial }) => name || serial),
      (index) => navigate('Restart', { device: sorted[index] }),
      { title: t('REBOOT.ACTION_SHEET_TITLE') },
    );
  };
  const share = () => {
    void showActionSheet(
      ssids.map(({ name }) => name),
      (index) => {
        const ssid = ssids[index];
        const { name, encryptionMode, psk: passphrase } = ssid;
        navigate('SSIDShare', { name, encryptionMode, passphrase, ssid });
      },
    );
  };
  return (
    <ExpandableSummaryCard heading={t('TITLE')} savePreferencesKey="QUICK_ACTIONS" dragging={dragging}>
      <View style={styles.actions}>
        <LiveToolsButton name="gauge" label={t('SPEED_TEST')} onPress={() => navigate('SpeedTest')} />
        <LiveToolsButton name="reboot" label={t('REBOOT.BUTTON_TITLE')} onPress={reboot} />
        <LiveToolsButton name="share" label={t('SHARE_WIFI')} enabled={ssids.length > 0} onPress={share} />
      </View>
    </ExpandableSummaryCard>
  );
};

const styles = StyleSheet.create({ actions: { flexDirection: 'row' } });
