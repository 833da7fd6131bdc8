import { isPlainRecord } from '@korrin/domain/sameContent';
import { tabStorage } from '@korrin/platform/storage';
import { ActionTypes } from './actionTypes';
import type { StoreAction } from './reducerHelpers';
import { getOrgHasNetworks } from './selectors/organizations';
import type { RootState } from './state';

/**
 * Where a browser's tab is. The stored copy is of whichever tab wrote last, which may be at another site, and a change that is
 * made after a reload must not go there.
 */
const PLACE = 'tavrin.place';

type WithPlace = Pick<RootState, 'kvoconf' | 'userData'>;

const placeIn = ({ kvoconf, userData }: WithPlace) => ({
  session: kvoconf.sessionMark,
  shardId: kvoconf.currentShardId,
  organization: kvoconf.currentOrganization,
  network: kvoconf.currentNetwork,
  // It is in no list that could be read again.
  accessOrg: userData.ssoAccessOrg,
});

/** Gives the function that notes where the tab is by now; only a change costs something. */
export const followTab = (readState: () => RootState): (() => void) => {
  let noted: Partial<WithPlace> = {};
  let place = placeIn(readState());
  return () => {
    const state = readState();
    const { kvoconf, userData } = state;
    if (kvoconf === noted.kvoconf && userData === noted.userData) return;
    noted = { kvoconf, userData };
    const { organization, network } = place;
    place = placeIn(state);
    // Until its own networks are there, an organisation has the network of the one before, or none after a refused call.
    if (!getOrgHasNetworks(state)) place.network = place.organization === organization ? network : undefined;
    tabStorage.set(PLACE, JSON.stringify(place));
  };
};

/** Where the tab was before it was loaded again. */
export const readPlace = (): unknown => {
  try {
    return JSON.parse(tabStorage.getString(PLACE) ?? 'null');
  } catch {
    return null;
  }
};

/** What takes the tab from the place of the stored copy to its own, as if the user went there: data of the other place is left. */
export const stepsTo = (place: unknown, state: WithPlace): StoreAction[] => {
  const stored = placeIn(state);
  if (!isPlainRecord(place) || !stored.session || place.session !== stored.session) return [];
  const { shardId, organization, network, accessOrg } = place;
  if (organization === stored.organization && network === stored.network) return [];
  return [
    { type: ActionTypes.SET_CURRENT_SHARD_ID, shardId },
    { type: ActionTypes.SET_CURRENT_ORGANIZATION, organization },
    { type: ActionTypes.SET_CURRENT_NETWORK, networkId: network },
    { type: ActionTypes.SET_SSO_ACCESS_ORG, organization: accessOrg },
  ];
};
