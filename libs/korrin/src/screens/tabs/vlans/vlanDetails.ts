import type { Vlan } from '@korrin/api/resources/vlans';
import { createContext, useContext } from 'react';

interface VlanDetails {
  /** Absent outside the screen of a VLAN. */
  vlan?: Vlan;
  goToTab: (key: string) => void;
}

/** The VLAN that a screen shows, for its tabs. */
export const VlanDetailsContext = createContext<VlanDetails>({ goToTab: () => {} });

export const useVlanDetails = (): VlanDetails => useContext(VlanDetailsContext);
