import type { Client, PolicyByClient } from '@korrin/api/resources/clients';
import { createContext, useContext } from 'react';

export type ClientTab = 'details' | 'insight' | 'settings';

interface ClientDetails {
  /** Absent outside of a client's screen. */
  client?: Client;
  /** The client's network, which needn't be the current one. */
  networkId?: string;
  clientPolicies?: PolicyByClient;
  goToTab: (tab: ClientTab) => void;
  openBlockBottomSheet: () => void;
  openLimitBottomSheet: () => void;
}

const nothing = () => {};

export const ClientDetailsContext = createContext<ClientDetails>({
  goToTab: nothing,
  openBlockBottomSheet: nothing,
  openLimitBottomSheet: nothing,
});

/** The client on whose screen a tab lies. */
export const useClientDetails = (): ClientDetails => useContext(ClientDetailsContext);
