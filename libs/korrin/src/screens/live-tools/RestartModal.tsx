import { liveStatusFeed } from '@korrin/components/deviceRows/liveStatusFeed';
import { PRODUCT_SIZE, ProductIcon } from '@korrin/components/deviceRows/ProductIcon';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import {
  type ConnectedClientsProps,
  withConnectedClients,
  withNodeSubscription,
} from '@korrin/components/liveSubscriptions';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { ToolScreen } from '@korrin/components/ToolScreen';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { SPACING } from '@korrin/domain/constants';
import { deviceName, getDeviceLiveStatus, getDeviceStatus } from '@korrin/domain/deviceModels';
import { showAlertWithContactSupportButton } from '@korrin/domain/dialogs';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import type { Device } from '@korrin/store/records';
import type { MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { clientsSelector } from '@korrin/store/selectors/clients';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { TopClientsList } from '../clients/TopClientsList';

const t = makeTranslator({ scope: 'LIVE_TOOLS' });

interface RestartProps {
  device: Device;
  isLive?: boolean;
}

type Phase = 'idle' | 'pending' | 'completed' | 'error';

const Restart = ({ device, isLive, clients, isClientConnected }: RestartProps & ConnectedClientsProps) => {
  const { navigate, goBack } = useCloseButton();
  const { restart } = useActions();
  const [phase, setPhase] = useState<Phase>('idle');
  const ownClients = CUSTOM_FILTERS.DEVICE_CLIENTS(device.id)(useAppSelector(clientsSelector));
  const { serial, model } = device;

  const confirm = async () => {
    setPhase('pending');
    try {
      await restart(serial);
      setPhase('completed');
    } catch {
      setPhase('error');
      showAlertWithContactSupportButton({ params: { supportDeviceSerial: serial } });
    }
  };

  const count = clients.filter(isClientConnected).length;
  return (
    <View style={styles.screen}>
      <ToolScreen centred>
        <ProductIcon
          size={PRODUCT_SIZE.large}
          model={model}
          status={getDeviceLiveStatus(isLive, getDeviceStatus(device))}
        />
        <KvoText textStyle="heading" accessibilityRole="header" screenStyles={styles.text}>
          {deviceName(device)}
        </KvoText>
        {(phase === 'idle' || phase === 'error') && (
          <>
            {phase === 'error' && (
              <KvoText textStyle="error" screenStyles={styles.text}>
                {t('REBOOT_FAILED')}
              </KvoText>
            )}
            <KvoText screenStyles={styles.text}>{t('CONFIRM_REBOOT', { count, devices: count })}</KvoText>
            <View style={styles.clients}>
              <TopClientsList
                ignoreFilter
                clients={ownClients}
                maxClientsToDisplay={3}
                prioritizeOnlineClients
                showOnline
                navigate={navigate}
              />
            </View>
            <RoundedButton buttonType={ButtonType.secondary} onPress={confirm}>
              {phase === 'idle' ? t('CONFIRM') : t('TRY_AGAIN')}
            </RoundedButton>
          </>
        )}
        {phase === 'completed' && (
          <>
            <KvoText screenStyles={styles.text}>{t('REBOOT_INITIATED')}</KvoText>
            <RoundedButton buttonType={ButtonType.secondary} onPress={goBack} containerStyles={styles.close}>
              {I18n.t('CLOSE')}
            </RoundedButton>
          </>
        )}
      </ToolScreen>
      <LoadingSpinner visible={phase === 'pending'} />
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1 },
  text: { maxWidth: '100%', textAlign: 'center', marginTop: SPACING.default },
  close: { marginTop: SPACING.default },
  clients: { alignSelf: 'stretch', marginVertical: SPACING.default },
});

const ConnectedRestart = withConnectedClients<RestartProps>(Restart);

interface RestartModalProps {
  device: Device;
  /** Selects the clients that the reboot cuts off; the device's own when absent. */
  customFilter?: (clients: MergedClient[]) => MergedClient[];
  isLive?: boolean;
}

/** Reboots a device, once its user knows whom that will cut off. */
const RestartModal = ({ device, customFilter, isLive }: RestartModalProps) => {
  const filter = customFilter ?? CUSTOM_FILTERS.DEVICE_CLIENTS(device.id);
  // What was searched for in the list of clients must not hide anybody here.
  const clients = filter(useAppSelector(clientsSelector));
  return <ConnectedRestart device={device} isLive={isLive} ignoreFilter clients={clients} />;
};

export default withNodeSubscription({
  ...liveStatusFeed,
  deviceId: ({ device }: RestartModalProps) => device.id,
})(RestartModal);
