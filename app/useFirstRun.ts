import { OPENING_LIMIT } from '@korrin/domain/constants';
import { isWeb } from '@korrin/platform/build';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import { loadNodes } from '@korrin/store/actions/devices';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import {
  onboardingIsComplete,
  onboardingIsForced,
  onboardingSkipped,
  onboardingStartTimeSelector,
  shouldShowOnboardingSelector,
} from '@korrin/store/selectors/onboarding';
import { currentNetworkState } from '@korrin/store/selectors/root';
import { useEffect, useState } from 'react';
import type { LoginPhase } from './loginInit';

/**
 * Whether to show the wizard of the first set-up. Once shown, it stays until the user finishes or skips it, signs out or goes to
 * another site, even if the user claims hardware in it. On phones, it comes back after a restart of the app. `undefined` while
 * the site's devices are loading, since a site without known devices only looks empty.
 */
export default function useFirstRun(phase: LoginPhase): boolean | undefined {
  const dispatch = useAppDispatch();
  const isDue = useAppSelector(shouldShowOnboardingSelector);
  const isForced = useAppSelector(onboardingIsForced);
  const isComplete = useAppSelector(onboardingIsComplete);
  const isSkipped = useAppSelector(onboardingSkipped);
  const hasBegun = useAppSelector(onboardingStartTimeSelector) !== null && !isWeb();
  const network = useAppSelector(currentNetworkState);
  /** The site that is being set up. `network` is empty as long as no site is known. */
  const [shown, setShown] = useState<{ network: string | null | undefined }>();
  const [read, setRead] = useState<{ network: string; isKnown: boolean }>();

  const isShown = shown !== undefined && (!shown.network || shown.network === network);
  const isSignedOut = phase === 'notAuthenticated';
  // Older versions stored a step that can keep `isDue` true for ever, so `isDue` doesn't decide when the wizard ends.
  const isOver = !isForced && (isComplete || isSkipped);
  const isRead = read !== undefined && read.network === network;
  const mayBegin = phase === 'complete' && (isDue || hasBegun) && !isOver;
  const mustRead = mayBegin && !isForced && !isShown && Boolean(network) && !isRead;
  useEffect(() => {
    if (!mustRead || !network) return undefined;
    let isLate = false;
    const note = (isKnown: boolean) => !isLate && setRead({ network, isKnown });
    withTimeLimit(dispatch(loadNodes(network)), OPENING_LIMIT, () => Promise.reject()).then(
      () => note(true),
      () => note(false),
    );
    return () => {
      isLate = true;
    };
  }, [dispatch, mustRead, network]);
  if (isSignedOut && read) setRead(undefined);

  const begins = mayBegin && (isForced || (isRead && (hasBegun || read.isKnown)));
  const goesOn = isShown && !isSignedOut && !isOver;
  const shows = begins || goesOn;
  if (shows !== isShown || (shown && shown.network !== network)) setShown(shows ? { network } : undefined);
  return mustRead ? undefined : shows;
}
