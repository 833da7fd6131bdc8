/*
 * Asks the user to confirm a reboot, shows how many clients it will cut off, then sends it and
 * reports the outcome. The outer component requests the clients, picks the affected ones from the
 * store with `cutOffByReboot` and hands them, with the state of the request, to the inner one.
 * `withConnectedClients` sits between the two and supplies the `isClientConnected` test. The inner
 * component chooses what to show by combining `reboot.isPending` with `outcome`. A subscription
 * keyed by the device's id is wrapped around the whole.
 */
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
import { useReading } from '@korrin/components/useReading';
import { useTask } from '@korrin/components/useTask';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { SPACING } from '@korrin/domain/constants';
import { deviceName, getDeviceLiveStatus, getDeviceStatus } from '@korrin/domain/deviceModels';
import { showAlertWithContactSupportButton } from '@korrin/domain/dialogs';
import { CUSTOM_FILTERS, cutOffByReboot } from '@korrin/domain/filters';
import type { Reading } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import type { Device } from '@korrin/store/records';
import type { MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { clientsSelector } from '@korrin/store/selectors/clients';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { TopClientsList } from '../clients/TopClientsList';

const t = makeTranslator({ scope: 'LIVE_TOOLS' });

/**
 * What the outer component passes down besides `clients`. `isClientConnected` isn't here, as it
 * comes with `ConnectedClientsProps`.
 */
interface RestartProps {
  device: Device;
  isLive?: boolean;
  /** The state of the request for the clients. */
  reading: Reading;
}

const Restart = ({
  device,
  isLive,
  reading,
  clients,
  isClientConnected,
}: RestartProps & ConnectedClientsProps) => {
  const { navigate, goBack } = useCloseButton();
  const { restart } = useActions();
  const [outcome, setOutcome] = useState<'completed' | 'error'>();
  const { serial, model } = device;
  // The second function runs when the first one fails, so either way `outcome` gets a value. It
  // isn't cleared when a retry starts; the old error disappears because the render tests
  // `isPending` first.
  const reboot = useTask(
    async () => {
      await restart(serial);
      // A rejected `restart` skips this line. 'completed' therefore means that the request went
      // through, and the screen speaks of a reboot that was initiated, not finished.
      setOutcome('completed');
    },
    () => {
      setOutcome('error');
      showAlertWithContactSupportButton({ params: { supportDeviceSerial: serial } });
    },
  );

  // Only clients that pass the live test count, while the list further down is given all of
  // `clients`. With five clients of which two are connected, the sentence says 2.
  const count = clients.filter(isClientConnected).length;
  // If the clients couldn't be read, the screen must not say that the reboot affects none.
  const isKnown = reading.isSuccess || clients.length > 0;
  // With no clients in the store, a spinner stands in for the sentence while the request runs. If
  // the request fails, neither is shown, but the button remains, so a reboot doesn't depend on the
  // list of clients.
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
        {!reboot.isPending && outcome !== 'completed' && (
          <>
            {outcome === 'error' && (
              <KvoText textStyle="error" screenStyles={styles.text}>
                {t('REBOOT_FAILED')}
              </KvoText>
            )}
            {isKnown && (
              <KvoText screenStyles={styles.text}>{t('CONFIRM_REBOOT', { count, devices: count })}</KvoText>
            )}
            {!isKnown && reading.isFetching && <KvoSpinner style={styles.spinner} />}
            <View style={styles.clients}>
              <TopClientsList
                ignoreFilter
                clients={clients}
                maxClientsToDisplay={3}
                prioritizeOnlineClients
                showOnline
                navigate={navigate}
              />
            </View>
            <RoundedButton buttonType={ButtonType.secondary} onPress={() => void reboot.run()}>
              {t(outcome === 'error' ? 'TRY_AGAIN' : 'CONFIRM')}
            </RoundedButton>
          </>
        )}
        {outcome === 'completed' && (
          <>
            <KvoText screenStyles={styles.text}>{t('REBOOT_INITIATED')}</KvoText>
            <RoundedButton buttonType={ButtonType.secondary} onPress={goBack} containerStyles={styles.close}>
              {I18n.t('CLOSE')}
            </RoundedButton>
          </>
        )}
      </ToolScreen>
      <LoadingSpinner visible={reboot.isPending} />
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1 },
  text: { maxWidth: '100%', textAlign: 'center', marginTop: SPACING.default },
  close: { marginTop: SPACING.default },
  clients: { alignSelf: 'stretch', marginVertical: SPACING.default },
  spinner: { marginTop: SPACING.default },
});

/**
 * Wrapped once at module level. Wrapping during a render would give React a new component type
 * each time, which would remount the screen and lose `outcome`.
 */
const ConnectedRestart = withConnectedClients<RestartProps>(Restart);

interface RestartModalProps {
  device: Device;
  /** Selects the clients that are connected to the device. By default, those whose record names the device. */
  customFilter?: (clients: readonly MergedClient[]) => MergedClient[];
  isLive?: boolean;
}

/** Reboots a device, after showing which clients will lose their connection. */
const RestartModal = ({
  device,
  customFilter = CUSTOM_FILTERS.DEVICE_CLIENTS(device.id),
  isLive,
}: RestartModalProps) => {
  const { getClients } = useActions();
  // Only the state of the request is kept from here. The clients themselves are read from the
  // store, so those loaded earlier can be shown while a request is running or after it has failed.
  const reading = useReading(getClients, useCurrentNetworkId());
  // All clients count, whatever the user has searched for in the list of clients.
  const clients = cutOffByReboot(device, useAppSelector(clientsSelector), customFilter);
  // The copy keeps code further down from reordering the result of `cutOffByReboot` in place.
  // `ignoreFilter` is set here and again on the inner list, because each has its own
  // `withConnectedClients` wrapper.
  return (
    <ConnectedRestart device={device} isLive={isLive} reading={reading} ignoreFilter clients={[...clients]} />
  );
};

/**
 * `deviceId` stands after the spread, so it wins over a property of the same name in
 * `liveStatusFeed`.
 */
export default withNodeSubscription({
  ...liveStatusFeed,
  deviceId: ({ device }: RestartModalProps) => device.id,
})(RestartModal);
