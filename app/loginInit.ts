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

/** Turns a change of a store value into a pulse. The first timer ends it, whatever changed in between. */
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

/** The pulse right after the start is no change: it would hold back a signed-in user for nothing. */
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
 * Reloads feature switches and access roles after the sign-in and after every change of the network, whose record can
 * come later than the change. It remembers for which session and network they were loaded: a change during a reload is
 * looked at again when that ends, and one change costs one reload, so a screen that opened after it isn't thrown away by
 * a second.
 */
export const useFetchingUserAccessRoles = (isAuthenticated: boolean): boolean => {
  const dispatch = useAppDispatch();
  const network = useAppSelector(currentNetworkState);
  const eid = useAppSelector(getArrivedNetwork)?.eid;
  const isLate = useAppSelector(isNetworkLate);
  // Compared while it is drawn, so that a change of the network takes its screens away at once: what opens a screen right
  // after the change finds either the new ones or none.
  const [shown, setShown] = useState<LoadedRoles | null>(null);
  const [finished, setFinished] = useState(0);
  const isInFlight = useRef(false);
  const loadedFor = useRef<LoadedRoles | null>(null);

  useEffect(() => {
    if (!isAuthenticated) loadedFor.current = null;
    if (isInFlight.current) return;
    const held = loadedFor.current;
    const isKnown = isFor(held, network) && (!network || !eid || held.eid === eid);
    // The roles of a network that is shown already come without a loading screen.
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

  // Another company opens with all its networks on show, and no choice of one would load its roles.
  const isUnknown = useAppSelector((state) => !accessRoles(state) && getOrgHasNetworks(state)) && !network;
  useEffect(() => {
    if (!isAuthenticated || !isUnknown) return;
    dispatch(fetchOrgNFOs()).catch(() => undefined);
    dispatch(fetchNetworkAccessRoles()).catch(() => undefined);
  }, [isAuthenticated, isUnknown]);

  return isAuthenticated && !isFor(shown, network);
};

/** Where the app stands between nobody being signed in and everything being ready. */
export default function useLoginInitState(): [LoginPhase, (isComplete: boolean) => void] {
  const dispatch = useAppDispatch();
  const isAuthenticated = useAppSelector(isAuthenticatedState) === true;
  const resetTwoFactor = useAppSelector(requiresTwoFactorReset);
  const isFetchingRoles = useFetchingUserAccessRoles(isAuthenticated);
  const isLocaleChanging = useIsLocaleChanging();
  const [mustSetUpTwoFactor, setMustSetUpTwoFactor] = useState(false);
  // Nobody sees the app for a moment who has to set one up first: a link that waits would open there and be gone.
  const [isSecondFactorKnown, setIsSecondFactorKnown] = useState(!__TAVRIN_LUMO__);
  const [isComplete, setIsComplete] = useState(false);

  // A sign-in looks for the network by itself.
  useEffect(() => {
    if (!isAuthenticated) return;
    const start = async () => {
      await dispatch(findNetwork(true));
      await dispatch(leaveLostOrganization());
    };
    start().catch(() => undefined);
  }, []);

  // Whoever has yet to set up a second factor leaves the app for the code. A refusal of these calls would sign them out.
  const isInside =
    isAuthenticated && isComplete && isSecondFactorKnown && !mustSetUpTwoFactor && !resetTwoFactor;
  // Colleagues may have changed meanwhile what the user may do, and whoever lost the roles to a bad connection gets them back.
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
