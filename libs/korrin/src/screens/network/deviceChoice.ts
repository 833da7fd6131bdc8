import type { Vlan } from '@korrin/api/resources/vlans';
import { isIpInSubnetRange } from '@korrin/domain/subnets';
import type { NetworkClient } from '@korrin/store/records';

/** The parameters of the screens in which the user chooses the client of a port forwarding rule. */
export interface DeviceChoiceParams {
  /** The selected VLAN. A typed address has to be in its subnet, unless the client's own VLAN is known. */
  qzVlan?: Partial<Pick<Vlan, 'subnet' | 'applianceIp'>>;
  onAddClient: (ip: string, reservation: Reservation) => void;
}

/** What is to be reserved when the rule is saved: at most one of the two. */
interface Reservation {
  manualIpReservation: string | null;
  reservedClientDetails: NetworkClient | null;
}

/** Returns the VLAN whose subnet contains the address. */
export const findVlanWith = (vlans: readonly Vlan[], address: string | null | undefined): Vlan | undefined =>
  vlans.find(({ subnet }) => address && isIpInSubnetRange(address, subnet));

/** The VLAN in which a client is, or was when it last had an address. */
export const findVlanOf = (vlans: readonly Vlan[], client: NetworkClient | undefined): Vlan | undefined =>
  findVlanWith(vlans, client?.ip) ?? vlans.find(({ id }) => String(id) === client?.vlan);
