/*
 * Lets the user pick a network and passes its id on to `AlertsSettings`, which cannot be opened
 * without one in this layout.
 */
import { useNewerNavigation } from '@korrin/components/navigation';
import { NetworkPicker } from '@korrin/components/newer/NetworkPicker';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'ALERT_SETTINGS' });

/** The network whose alerts are to be set. */
const NetworkSelectionScreen = () => {
  const { navigate } = useNewerNavigation();
  return (
    <NetworkPicker
      label={t('SELECT_NETWORK')}
      emptyTitle={t('EMPTY')}
      onSelect={(networkId) => navigate('AlertsSettings', { networkId })}
    />
  );
};

export default NetworkSelectionScreen;
