import type { Vlan } from '@korrin/api/resources/vlans';
import { isIpInSubnetRange } from '@korrin/domain/subnets';
import type { NetworkClient } from '@korrin/store/records';

/** What the editor of a port forwarding rule hands to the screens in which its device is chosen. */
export interface DeviceChoiceParams {
  /** The selected VLAN, in which an address can be typed. */
  qzVlan?: Partial<Pick<Vlan, 'subnet' | 'applianceIp'>>;
  onAddClient: (ip: string, reservation: Reservation) => void;
}

/** What is to be reserved when the rule is saved: at most one of the two. */
interface Reservation {
  manualIpReservation: string | null;
  reservedClientDetails: NetworkClient | null;
}

/** The VLAN that has an address. */
export const findVlanWith = (vlans: readonly Vlan[], address: string | null | undefined): Vlan | undefined =>
  vlans.find(({ subnet }) => address && isIpInSubnetRange(address, subnet));

/** The VLAN in which a client is, or was when it last had an address. */
export const findVlanOf = (vlans: readonly Vlan[], client: NetworkClient | undefined): Vlan | undefined =>
  findVlanWith(vlans, client?.ip) ?? vlans.find(({ id }) => String(id) === client?.vlan);
