/*
 * Shows a picker of networks and opens the firmware upgrade screen for the one that is pressed.
 * The id travels as a parameter, so the current site is not changed here.
 */
import { useNewerNavigation } from '@korrin/components/navigation';
import { NetworkPicker } from '@korrin/components/newer/NetworkPicker';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'FIRMWARE_UPDATES' });

/** The network whose hours for firmware upgrades are to be set. */
const NetworkSelectionScreen = () => {
  const { navigate } = useNewerNavigation();
  return (
    <NetworkPicker
      label={t('SELECT_NETWORK')}
      emptyTitle={t('EMPTY')}
      onSelect={(networkId) => navigate('FirmwareUpgrade', { networkId })}
    />
  );
};

export default NetworkSelectionScreen;
