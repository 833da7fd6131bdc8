import type { Client } from '@korrin/api/resources/clients';
import { createContext, useContext } from 'react';
import type { Access } from './access';

export type ClientTab = 'details' | 'insight' | 'settings';

interface ClientDetails {
  /** Absent outside of a client's screen. */
  client?: Client;
  /** The client's site, which needn't be the current one. */
  networkId?: string;
  access: Access;
  goToTab: (tab: ClientTab) => void;
  openBlockBottomSheet: () => void;
  openLimitBottomSheet: () => void;
}

const nothing = () => {};

export const ClientDetailsContext = createContext<ClientDetails>({
  access: {},
  goToTab: nothing,
  openBlockBottomSheet: nothing,
  openLimitBottomSheet: nothing,
});

/** Returns the client whose screen contains the tab. */
export const useClientDetails = (): ClientDetails => useContext(ClientDetailsContext);
