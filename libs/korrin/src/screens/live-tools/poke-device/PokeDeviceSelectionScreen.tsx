/*
 * Lists what is connected to one port and turns a pressed row into a host to ping. The list calls
 * `navigate` as if to open a details screen, but `choose` takes that place, ignores the route name
 * and uses the params to find the record in the store. A host with an address opens the ping
 * screen; otherwise a warning appears and the user stays here.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import type { AnyNavigation } from '@korrin/components/navigation';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { deviceName } from '@korrin/domain/deviceModels';
import { showAlert } from '@korrin/domain/dialogs';
import type { PokeHost } from '@korrin/domain/portHelpers';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import type { Device } from '@korrin/store/records';
import { clientName } from '@korrin/store/selectors/clientDescriptors';
import { clientsSelector } from '@korrin/store/selectors/clients';
import { devicesState } from '@korrin/store/selectors/root';
import { useNavigation } from '@react-navigation/native';
import { PortConnectedDevicesComponent } from '../../clients/PortConnectedDevices';
import type { Navigate } from '../../clients/TopClientsList';

export interface PokeDeviceSelectionScreenProps {
  portNumber: number;
  serialNumber: string;
  /** The MAC address that the neighbour has announced to the port. */
  lldpMac?: string | null;
  /**
   * The switch that the port belongs to. It is passed on as the sender of the pings and isn't the
   * row that gets picked.
   */
  device: Partial<Device>;
}

/** Lets the user pick one of the clients and devices on a port. */
const PokeDeviceSelectionScreen = ({
  portNumber,
  serialNumber,
  lldpMac,
  device,
}: PokeDeviceSelectionScreenProps) => {
  useCloseButton({ closesStack: true });
  const { navigate } = useNavigation<AnyNavigation>();
  const clients = useAppSelector(clientsSelector);
  const devices = useAppSelector(devicesState);

  /** `params` are those of the details screen that a pressed row usually opens: a device's serial number, or a client's id. */
  const findHost = (params: object): PokeHost | undefined => {
    // Checked before `id`, so params that hold both are taken for a device.
    if ('serialNumber' in params) {
      const chosen = devices[String(params.serialNumber)];
      return chosen && { ip: chosen.lanIp ?? chosen.ip ?? undefined, name: deviceName(chosen) };
    }
    // Without an `id` this is `false`, and without a match `undefined`. The next line turns both
    // into `undefined`.
    const chosen = 'id' in params && clients.find(({ id }) => id === params.id);
    return chosen ? { ip: chosen.ip ?? undefined, name: clientName(chosen) } : undefined;
  };

  // `params` needs a default because the `in` operator in `findHost` throws on `undefined`.
  const choose: Navigate = (_, params = {}) => {
    const host = findHost(params);
    // One test covers both a record that wasn't found and a record without an address.
    if (host?.ip) navigate('PokeDevice', { host, device, portNumber });
    else showAlert(I18n.t('WARNING'), I18n.t('POKE_DEVICE.MISSING_IP'));
  };

  return (
    <FullScreenContainerView withScroll>
      <PortConnectedDevicesComponent
        isConnected
        isWhole
        heading={I18n.t('POKE_DEVICE.CHOOSE.MESSAGE', { port_number: portNumber })}
        portNumber={portNumber}
        serialNumber={serialNumber}
        lldpMac={lldpMac}
        navigate={choose}
      />
    </FullScreenContainerView>
  );
};

export default PokeDeviceSelectionScreen;
