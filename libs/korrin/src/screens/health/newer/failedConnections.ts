import type { FailedConnection } from '@korrin/api/resources/wirelessStats';
import { associationStages } from '@korrin/domain/wirelessHealth';
import { I18n } from '@korrin/i18n/translator';

/** The fields that are needed of a client, an access point and a Wi-Fi network. */
interface FailedClient {
  id?: string;
  mac: string;
  description?: string | null;
  recentDeviceName?: string | null;
  recentDeviceMac?: string | null;
}
interface AccessPoint {
  serial: string;
  name?: string | null;
  mac?: string | null;
}
interface Ssid {
  number: number;
  name: string;
}
type ByKey<Item> = Readonly<Record<string, Item | undefined>>;

/** A failed attempt to connect, with the names of the client, the access point and the Wi-Fi network. */
export interface DisplayableFailure extends Omit<FailedConnection, 'failureStep'> {
  failureStep?: string;
  clientName: string;
  /** The id of the client; empty if the client is unknown. */
  id: string;
  ssidName: string;
  apName: string;
  apMac: string;
}

/** Returns the items by key. If several have the same key, the first one is used. */
const firstByKey = <Item extends object>(items: readonly Item[], keyOf: (item: Item) => string) => {
  const found: Record<string, Item> = {};
  for (const item of items) found[keyOf(item)] ??= { ...item };
  return found;
};

export const formatClientsByMac = <Client extends FailedClient>(clients: Readonly<Record<string, Client>>) =>
  firstByKey(Object.values(clients), ({ mac }) => mac);

export const formatDevicesBySerial = <Device extends AccessPoint>(devices: readonly Device[]) =>
  firstByKey(devices, ({ serial }) => serial);

export const formatFailedConnections = (
  failures: readonly FailedConnection[] = [],
  clientsByMac: ByKey<FailedClient> = {},
  devicesBySerial: ByKey<AccessPoint> = {},
  ssids: readonly Ssid[] = [],
): DisplayableFailure[] => {
  const unknown = I18n.t('UNKNOWN');
  return failures.map((failure) => {
    const client = clientsByMac[failure.clientMac];
    const device = devicesBySerial[failure.serial];
    return {
      ...failure,
      failureStep: associationStages.get(failure.failureStep),
      clientName: client?.description || failure.clientMac,
      id: client?.id ?? '',
      ssidName: ssids.find(({ number }) => number === failure.ssidNumber)?.name ?? unknown,
      apName: client?.recentDeviceName ?? device?.name ?? device?.mac ?? unknown,
      apMac: client?.recentDeviceMac ?? device?.mac ?? unknown,
    };
  });
};
