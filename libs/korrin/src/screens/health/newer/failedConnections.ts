import type { FailedConnection } from '@korrin/api/resources/wirelessStats';
import { associationStages } from '@korrin/domain/wirelessHealth';
import { I18n } from '@korrin/i18n/translator';

/** What is read of a client, a device and a Wi-Fi network. */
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

/** A failed attempt to connect, with the names that people know. */
export interface DisplayableFailure extends Omit<FailedConnection, 'failureStep'> {
  failureStep?: string;
  clientName: string;
  /** Empty for a client that nobody knows any more. */
  id: string;
  ssidName: string;
  apName: string;
  apMac: string;
}

/** Of several with the same key the first one. */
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
