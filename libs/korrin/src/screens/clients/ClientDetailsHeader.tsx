/*
 * Builds the top of a client's page: its status, its editable name, the hardware it is connected
 * to and a warning if it is blocked or limited. The warning is worked out from the store first,
 * because it decides whether the kind of connection is shown at all. Pressing the hardware opens
 * its page, and pressing the port of a wired client opens that port if enough is known about it.
 */
import { DetailsHeader } from '@korrin/components/DetailsHeader';
import type { ConnectionProps } from '@korrin/components/DetailsHeaderConnections';
import { EditableNameHeader } from '@korrin/components/EditableNameHeader';
import { useScreenNavigation } from '@korrin/components/navigation';
import { CLIENT } from '@korrin/domain/constants';
import { ConnectionType, LumoStatus } from '@korrin/domain/enums';
import { andCommaSeparatedString, getConnectedNum } from '@korrin/domain/formatters';
import { isNumber } from '@korrin/domain/guards';
import { getProductType } from '@korrin/domain/modelLists';
import { ProductType } from '@korrin/domain/networks';
import { getPolicyAffectedNetworkNames } from '@korrin/domain/ssidHelpers';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import type { Device } from '@korrin/store/records';
import { deriveStatusWithLivebroker, type MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { getBlockedNetworksForClient, getLimitedNetworksForClient } from '@korrin/store/selectors/clients';
import { qzDeviceSelector } from '@korrin/store/selectors/devices';
import { slimSsidsByIdSelector } from '@korrin/store/selectors/ssids';

interface ClientDetailsHeaderProps {
  client: MergedClient;
  device: Partial<Device>;
  /** True while the client is connected over Wi-Fi. */
  associated?: boolean;
}

/** Returns a warning that says where the client is blocked or limited; `undefined` if it is neither. */
const useAlert = (client: MergedClient) => {
  const ssids = Object.values(useAppSelector(slimSsidsByIdSelector));
  const gateway = useAppSelector(qzDeviceSelector);
  const blocked = useAppSelector((state) => getBlockedNetworksForClient(state, { client }));
  const limits = useAppSelector((state) => getLimitedNetworksForClient(state, { client }));
  // The selector gives a policy or `undefined` for each SSID number, but the name helper is given
  // flags. For example, `{ 0: undefined, 1: policy }` becomes `{ 0: false, 1: true }`.
  const limited = Object.fromEntries(
    Object.entries(limits.ssids).map(([number, policy]) => [number, policy !== undefined]),
  );
  const namesOf = (scopes: Parameters<typeof getPolicyAffectedNetworkNames>[2]) =>
    andCommaSeparatedString(getPolicyAffectedNetworkNames(ssids, gateway, scopes));

  // The names are only worked out for the "some networks" text, as the other text doesn't mention
  // any.
  const textOf = (scope: string, isEverywhere: boolean, scopes: Parameters<typeof namesOf>[0]) =>
    isEverywhere
      ? I18n.t(`${scope}.ALL_NETWORKS.LONG`)
      : I18n.t(`${scope}.SOME_NETWORKS.LONG`, { networks: namesOf(scopes) });
  // Here `includes(true)` means "on at least one SSID" and `!includes(false)` means "on no SSID
  // left out". The second also holds for an empty list, so a client blocked on the wired network
  // of a site without SSIDs counts as blocked everywhere.
  const isBlockedOn = Object.values(blocked.ssids);
  const isLimitedOn = Object.values(limited);
  // Holds zero, one or two texts, with blocking first. Flags `[true, false]` give the text that
  // names networks, even if `wired` is also true; `[true, true]` with `wired` gives the text for
  // all networks.
  const texts = [
    ...(blocked.wired || isBlockedOn.includes(true)
      ? [textOf('BLOCK_CLIENT', blocked.wired && !isBlockedOn.includes(false), blocked)]
      : []),
    ...(isLimitedOn.includes(true)
      ? [textOf('THROTTLE_CLIENT', !isLimitedOn.includes(false), { ssids: limited })]
      : []),
  ];
  if (texts.length === 0) return undefined;
  return {
    alertType: isLimitedOn.includes(true) ? LumoStatus.warning : LumoStatus.bad,
    alertText: texts.join('\n'),
  };
};

/** The name of a client, how it is connected, and where it is blocked or limited. */
export const ClientDetailsHeader = ({ client, device, associated }: ClientDetailsHeaderProps) => {
  const { navigate } = useScreenNavigation();
  const alert = useAlert(client);
  const { serial, id: deviceId } = device;
  // An empty object stands for hardware that isn't known, which is then titled as deleted. A known
  // device without name and MAC is titled as unknown instead.
  const isKnown = Object.keys(device).length > 0;

  // Returns the handler rather than navigating itself. `undefined` means that there is nothing to
  // open: the device lacks a serial or an id, the port isn't a number, or the product is neither a
  // switch nor an appliance.
  const openPort = (portNumber: number | string): (() => void) | undefined => {
    if (!serial || !deviceId || !isNumber(portNumber)) return undefined;
    const productType = getProductType(device.model);
    if (productType === ProductType.switch) {
      return () =>
        navigate('SwitchPortsDetails', { serialNumber: serial, portNumber, deviceId: String(deviceId) });
    }
    return productType === ProductType.appliance
      ? () => navigate('QZPortDetails', { portNumber, device })
      : undefined;
  };
  // The order of the checks matters: a warning hides the connection, even for a VPN or wired
  // client. What passes both checks is treated as wired.
  const connection = (): ConnectionProps => {
    if (alert || client.wireless) return { connectionType: ConnectionType.none };
    if (client.userSrc === 'client_vpn') {
      return { connectionType: ConnectionType.vpn, connectionName: client.user };
    }
    const connectionName = getConnectedNum(client.connectedBy);
    return {
      connectionType: ConnectionType.wired,
      connectionName,
      connectionOnPress: openPort(connectionName),
    };
  };
  return (
    <DetailsHeader
      {...connection()}
      iconSize="m"
      status={deriveStatusWithLivebroker(client, associated)}
      description={
        <EditableNameHeader
          title={client.description ?? undefined}
          entity={I18n.t(CLIENT)}
          testID="CLIENT_NAME"
        />
      }
      connectedNode={isKnown ? device.name || device.mac || I18n.t('UNKNOWN') : I18n.t('DELETED_HARDWARE')}
      connectedNodeOnPress={serial ? () => navigate('HardwareDetails', { serialNumber: serial }) : undefined}
      alert={alert}
    />
  );
};
