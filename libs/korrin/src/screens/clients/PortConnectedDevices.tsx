/*
 * Shows in one card what a port is connected to: the neighbouring device if there is one, else the
 * clients, else a line saying that there are none. `withLLDPData` supplies the device, the client
 * and the client map, while the clients themselves come from the store and are matched to the port
 * by MAC address. Presses on rows go out through the `navigate` that the caller passes in.
 */
import { DeviceListRowComponent } from '@korrin/components/deviceRows/DeviceListRow';
import { KvoText } from '@korrin/components/KvoText';
import { type LLDPGiven, type LLDPProps, withLLDPData } from '@korrin/components/liveSubscriptions';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { CLIENTS } from '@korrin/domain/constants';
import { deviceName, getDeviceStatus } from '@korrin/domain/deviceModels';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import { clientsSelector } from '@korrin/store/selectors/clients';
import { StyleSheet } from 'react-native';
import { type Navigate, TopClientsList } from './TopClientsList';

interface PortConnectedDevicesProps extends LLDPGiven {
  heading?: string;
  /** True while something is connected to the port. */
  isConnected?: boolean;
  /** Lists all clients, not just the first three with a button for the rest. */
  isWhole?: boolean;
  navigate: Navigate;
}

/** The device or the clients that are connected to a port of a switch. */
const PortConnectedDevices = ({
  heading = capitalizeFirstLetter(I18n.t('PORTS.DEVICES')),
  isConnected = false,
  isWhole = false,
  navigate,
  lldpDevice,
  lldpClient,
  deviceClients,
}: PortConnectedDevicesProps & LLDPProps) => {
  const clients = useAppSelector(clientsSelector);
  // A client found through LLDP takes precedence: `macs` then has that one entry, even if
  // `deviceClients` has several. Otherwise the keys of `deviceClients` serve as the MAC addresses.
  const macs = lldpClient ? [lldpClient.mac] : Object.keys(deviceClients);
  // Clients without a MAC address are left out, and a MAC address that the store has no client for
  // adds nothing, so `attached` can be shorter than `macs`.
  const attached = clients.filter(({ mac }) => mac && macs.includes(mac));
  const content = () => {
    if (isConnected && lldpDevice) {
      return (
        <DeviceListRowComponent
          showDisclosure
          device={lldpDevice}
          deviceId={String(lldpDevice.id)}
          status={getDeviceStatus(lldpDevice)}
          model={lldpDevice.model}
          onPress={() => navigate('HardwareDetails', { serialNumber: lldpDevice.serial })}
        >
          {deviceName(lldpDevice)}
        </DeviceListRowComponent>
      );
    }
    // Tests `macs` and not `attached`, so the text for an empty port doesn't appear while MAC
    // addresses are known whose clients aren't in the store.
    if (isConnected && macs.length > 0) {
      // `ignoreFilter` makes the list take `attached` as it is. The filter by ids is for the full
      // list that the button opens, which has to find the same clients again. With five clients,
      // `isWhole` shows five and no button; otherwise three and the button.
      return (
        <TopClientsList
          ignoreFilter
          clients={attached}
          filter={CUSTOM_FILTERS.CLIENTS.byIds(attached.map(({ id }) => id))}
          maxClientsToDisplay={isWhole ? attached.length : 3}
          prioritizeOnlineClients
          hideUsage
          renderAllClientsButton={!isWhole}
          navigate={navigate}
        />
      );
    }
    return (
      <KvoText textStyle="smallSecondary" screenStyles={styles.none}>
        {I18n.t('PORTS.NO_CONNECTED_CLIENTS', { client_word: I18n.t(CLIENTS) })}
      </KvoText>
    );
  };
  return <SummaryCard heading={heading}>{content()}</SummaryCard>;
};

const styles = StyleSheet.create({ none: { textAlign: 'center' } });

export const PortConnectedDevicesComponent = withLLDPData<PortConnectedDevicesProps>(PortConnectedDevices);

export default PortConnectedDevicesComponent;
