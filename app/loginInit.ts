import { requiresTwoFactor } from '@korrin/api/headers';
import { OPENING_LIMIT } from '@korrin/domain/constants';
import { onAppStateChange } from '@korrin/platform/appState';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { notify } from '@korrin/platform/crashReports';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import { fetchNetworkAccessRoles, fetchOrgNFOs } from '@korrin/store/actions/organizations';
import { findNetwork, leaveLostOrganization } from '@korrin/store/actions/switchOrganization';
import { fetchCSRFToken } from '@korrin/store/callApi';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { getArrivedNetwork, getOrgHasNetworks, isNetworkLate } from '@korrin/store/selectors/organizations';
import {
  accessRoles,
  currentNetworkState,
  getCurrentLocale,
  isAuthenticatedState,
  requiresTwoFactorReset,
} from '@korrin/store/selectors/root';
import type { RootState } from '@korrin/store/state';
import { useEffect, useRef, useState } from 'react';

export type LoginPhase =
  | 'notAuthenticated'
  | 'twoFactorReset'
  | 'twoFactor'
  | 'fetchingUserAccessRoles'
  | 'localeChanging'
  | 'complete'
  | 'notComplete';

const PULSE_MS = 800;

/**
 * Returns true for a moment after the first render and after each change of a store value. Another change in that time doesn't
 * prolong it. By default, null and `undefined` don't count.
 */
export const useChangingState = <T>(
  selector: (state: RootState) => T,
  pulseMs = PULSE_MS,
  { ignoreUndefined, ignoreNull } = { ignoreUndefined: true, ignoreNull: true },
): boolean => {
  const value = useAppSelector(selector);
  const [isChanging, setIsChanging] = useState(false);
  useEffect(() => {
    if ((value === undefined && ignoreUndefined) || (value === null && ignoreNull)) return;
    setIsChanging(true);
    setTimeout(() => setIsChanging(false), pulseMs);
  }, [value, pulseMs, ignoreNull, ignoreUndefined]);
  return isChanging;
};

/** Returns true for a moment after the language has changed, but not at the start, where it would only delay a signed-in user. */
export const useIsLocaleChanging = (): boolean => {
  const locale = useAppSelector(getCurrentLocale);
  const [first, setFirst] = useState<string | undefined>(locale);
  if (first !== undefined && first !== locale) setFirst(undefined);
  return useChangingState(getCurrentLocale) && first === undefined;
};

interface LoadedRoles {
  network: unknown;
  eid?: string;
}

const isFor = (held: LoadedRoles | null, network: unknown): held is LoadedRoles =>
  held !== null && (!network || held.network === network);

/**
 * Loads the company's features and the user's access roles after the sign-in and whenever the user opens another site. Returns
 * true while the app has to wait for them. `loadedFor` says what the last load was for, so that none is repeated. A change during
 * a load is handled when that load ends.
 */
export const useFetchingUserAccessRoles = (isAuthenticated: boolean): boolean => {
  const dispatch = useAppDispatch();
  const network = useAppSelector(currentNetworkState);
  const eid = useAppSelector(getArrivedNetwork)?.eid;
  const isLate = useAppSelector(isNetworkLate);
  // Compared with the current site during the render, so that a change of site unmounts the old screens at once. A screen that is
  // opened right after the change must not end up in the old navigators.
  const [shown, setShown] = useState<LoadedRoles | null>(null);
  const [finished, setFinished] = useState(0);
  const isInFlight = useRef(false);
  const loadedFor = useRef<LoadedRoles | null>(null);

  useEffect(() => {
    if (!isAuthenticated) loadedFor.current = null;
    if (isInFlight.current) return;
    const held = loadedFor.current;
    const isKnown = isFor(held, network) && (!network || !eid || held.eid === eid);
    // When a site is already on screen, its roles reload without a loading screen.
    setShown(isFor(held, network) ? held : null);
    if (!isAuthenticated || isKnown || isLate) return;
    isInFlight.current = true;
    loadedFor.current = { network, eid };
    const loading = Promise.all([dispatch(fetchOrgNFOs()), eid && dispatch(fetchNetworkAccessRoles())]);
    withTimeLimit(loading, OPENING_LIMIT, () => Promise.reject(new Error('No answer yet')))
      .catch((error: unknown) => {
        const reason = error instanceof Error ? `. Error: ${error.message}` : '';
        notify(`Failed to fetch network access roles and/or NFOs${reason}`);
      })
      .finally(() => {
        isInFlight.current = false;
        setFinished((count) => count + 1);
      });
  }, [isAuthenticated, network, eid, isLate, finished]);

  // Another company opens with all its sites shown. No single site is chosen, so the effect above doesn't load the roles.
  const isUnknown = useAppSelector((state) => !accessRoles(state) && getOrgHasNetworks(state)) && !network;
  useEffect(() => {
    if (!isAuthenticated || !isUnknown) return;
    dispatch(fetchOrgNFOs()).catch(() => undefined);
    dispatch(fetchNetworkAccessRoles()).catch(() => undefined);
  }, [isAuthenticated, isUnknown]);

  return isAuthenticated && !isFor(shown, network);
};

/** Returns the current sign-in phase, and a function that sets whether the start-up is complete. */
export default function useLoginInitState(): [LoginPhase, (isComplete: boolean) => void] {
  const dispatch = useAppDispatch();
  const isAuthenticated = useAppSelector(isAuthenticatedState) === true;
  const resetTwoFactor = useAppSelector(requiresTwoFactorReset);
  const isFetchingRoles = useFetchingUserAccessRoles(isAuthenticated);
  const isLocaleChanging = useIsLocaleChanging();
  const [mustSetUpTwoFactor, setMustSetUpTwoFactor] = useState(false);
  // Lumo stays hidden while it asks the cloud whether the user must set up a second factor first. Otherwise a waiting link would
  // open in the app and be lost when the set-up replaces it.
  const [isSecondFactorKnown, setIsSecondFactorKnown] = useState(!__TAVRIN_LUMO__);
  const [isComplete, setIsComplete] = useState(false);

  // For a stored session only: a new sign-in finds the site by itself.
  useEffect(() => {
    if (!isAuthenticated) return;
    const start = async () => {
      await dispatch(findNetwork(true));
      await dispatch(leaveLostOrganization());
    };
    start().catch(() => undefined);
  }, []);

  // While the user has to set up a second factor, the cloud refuses the calls below, and the refusal would sign the user out.
  const isInside =
    isAuthenticated && isComplete && isSecondFactorKnown && !mustSetUpTwoFactor && !resetTwoFactor;
  // While the app was in the background, the user's rights may have changed. An earlier request for them may also have failed.
  useEffect(() => {
    if (!isInside) return undefined;
    return onAppStateChange((state) => {
      if (state !== 'active') return;
      dispatch(fetchNetworkAccessRoles()).catch(() => undefined);
      dispatch(leaveLostOrganization()).catch(() => undefined);
    });
  }, [isInside]);

  useEffect(() => {
    if (!isAuthenticated) {
      setIsComplete(false);
      setMustSetUpTwoFactor(false);
      setIsSecondFactorKnown(!__TAVRIN_LUMO__);
      return undefined;
    }
    if (!__TAVRIN_LUMO__) return undefined;
    let isOver = false;
    const asked = dispatch(fetchCSRFToken()).then(({ response }) => {
      if (!isOver) setMustSetUpTwoFactor(requiresTwoFactor(response));
    });
    withTimeLimit(asked, OPENING_LIMIT, () => {})
      .catch(() => undefined)
      .finally(() => {
        if (!isOver) setIsSecondFactorKnown(true);
      });
    return () => {
      isOver = true;
    };
  }, [isAuthenticated]);

  if (!isAuthenticated) return ['notAuthenticated', setIsComplete];
  if (resetTwoFactor) return ['twoFactorReset', setIsComplete];
  if (mustSetUpTwoFactor) return ['twoFactor', setIsComplete];
  if (isFetchingRoles) return ['fetchingUserAccessRoles', setIsComplete];
  if (isLocaleChanging) return ['localeChanging', setIsComplete];
  return [isComplete && isSecondFactorKnown ? 'complete' : 'notComplete', setIsComplete];
}
