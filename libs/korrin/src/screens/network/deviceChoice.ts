import type { Vlan } from '@korrin/api/resources/vlans';
import type { NetworkClient } from '@korrin/store/records';

/** What the editor of a port forwarding rule hands to the screens in which its device is chosen. */
export interface DeviceChoiceParams {
  /** The VLAN that the device is in. */
  qzVlan?: Partial<Pick<Vlan, 'subnet' | 'applianceIp'>>;
  onAddClient: (ip: string, reservation: Reservation) => void;
}

/** What is to be reserved when the rule is saved: at most one of the two. */
interface Reservation {
  manualIpReservation: string | null;
  reservedClientDetails: NetworkClient | null;
}
