import { loadNodes } from '@korrin/store/actions/initialEntities';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import {
  onboardingIsComplete,
  onboardingIsForced,
  onboardingSkipped,
  shouldShowOnboardingSelector,
} from '@korrin/store/selectors/onboarding';
import { currentNetworkState } from '@korrin/store/selectors/root';
import { useEffect, useState } from 'react';
import type { LoginPhase } from './loginInit';

/**
 * Whether the wizard of the first set-up has the screen. Once there, it stays until the user finishes or skips it or signs
 * out: the hardware that is claimed on the way would otherwise end it. `undefined` while nobody knows, since a network
 * whose devices were never read only looks empty.
 */
export default function useFirstRun(phase: LoginPhase): boolean | undefined {
  const dispatch = useAppDispatch();
  const isDue = useAppSelector(shouldShowOnboardingSelector);
  const isForced = useAppSelector(onboardingIsForced);
  const isComplete = useAppSelector(onboardingIsComplete);
  const isSkipped = useAppSelector(onboardingSkipped);
  const network = useAppSelector(currentNetworkState);
  const [isShown, setIsShown] = useState(false);
  const [read, setRead] = useState<{ network: string; isKnown: boolean }>();

  const isSignedOut = phase === 'notAuthenticated';
  const isRead = read !== undefined && read.network === network;
  const mustRead = phase === 'complete' && isDue && !isForced && !isShown && Boolean(network) && !isRead;
  useEffect(() => {
    if (!mustRead || !network) return;
    dispatch(loadNodes(network)).then(
      () => setRead({ network, isKnown: true }),
      () => setRead({ network, isKnown: false }),
    );
  }, [dispatch, mustRead, network]);
  if (isSignedOut && read) setRead(undefined);

  const begins = phase === 'complete' && isDue && (isForced || (isRead && read.isKnown));
  const goesOn = isShown && !isSignedOut && (isDue || !(isComplete || isSkipped));
  const shows = begins || goesOn;
  if (shows !== isShown) setIsShown(shows);
  return mustRead ? undefined : shows;
}
