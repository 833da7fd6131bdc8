import { isPlainRecord } from '@korrin/domain/sameContent';
import { tabStorage } from '@korrin/platform/storage';
import { ActionTypes } from './actionTypes';
import type { StoreAction } from './reducerHelpers';
import { getOrgHasNetworks } from './selectors/organizations';
import type { RootState } from './state';

/**
 * The storage key for the site that a browser tab shows. The stored copy of the state comes from the tab that wrote last, which
 * may show another site. After a reload, this tab's changes must not go to that site.
 */
const PLACE = 'tavrin.place';

type WithPlace = Pick<RootState, 'kvoconf' | 'userData'>;

const placeIn = ({ kvoconf, userData }: WithPlace) => ({
  session: kvoconf.sessionMark,
  shardId: kvoconf.currentShardId,
  organization: kvoconf.currentOrganization,
  network: kvoconf.currentNetwork,
  // An organisation from the maker's global search may be missing from the user's list, so store it whole.
  accessOrg: userData.ssoAccessOrg,
});

/** Returns a function that stores the tab's current place, if it may have changed. */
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
    // Until the organisation's sites are loaded, the store may have the previous organisation's site, or none. So don't save it.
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

/** Returns the actions that take the tab from the stored copy's place to its own. Their reducers clear the other place's data. */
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
