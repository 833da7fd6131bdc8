import LoadingScreen from '@korrin/components/LoadingScreen';
import { useQuellonDesignSystem } from '@korrin/design/adapter';
import { OPENING_LIMIT } from '@korrin/domain/constants';
import { isWeb } from '@korrin/platform/build';
import { whenIdle } from '@korrin/platform/page';
import { setAutoShowBioAuth } from '@korrin/screens/auth/Login';
import LoginStack from '@korrin/screens/auth/LoginStack';
import { fetchHomeScreen } from '@korrin/screens/home/routes';
import { configureFirebase } from '@korrin/store/actions/analytics';
import { initAppLinking, initAppLinkListener } from '@korrin/store/actions/appLinking';
import { cometInit } from '@korrin/store/actions/liveUpdates';
import { checkForOnboardingPolling } from '@korrin/store/actions/onboarding';
import { detectIdleTimeInWeb, setCurrentLocale } from '@korrin/store/actions/preferences';
import { setupTheme } from '@korrin/store/actions/setupTheme';
import { fetchCSRFToken } from '@korrin/store/callApi';
import { useAppDispatch } from '@korrin/store/hooks';
import { useEffect, useRef, useState } from 'react';
import { handleAppLink } from './appLinks';
import { useAnalyticsAndErrorContextSynchronizer } from './contextSync';
import useLoginInitState, { type LoginPhase } from './loginInit';
import { fetchSignedInApp, SignedInApp } from './signedInApp';
import useFirstRun from './useFirstRun';

const actionsAfterSignIn = [
  fetchCSRFToken,
  cometInit,
  checkForOnboardingPolling,
  detectIdleTimeInWeb,
  setCurrentLocale,
  setupTheme,
];
const tasksAfterSignIn = [() => configureFirebase()];
const tasksOfOlderLayout = [...tasksAfterSignIn, fetchHomeScreen];

const waitingFor: Partial<Record<LoginPhase, string>> = {
  complete: 'Looking for hardware',
  fetchingUserAccessRoles: 'Updating user access roles',
  localeChanging: 'Locale changed, remounting',
};

/** The top of the navigation: shows what belongs to the phase between signed out and ready. */
export default function RootStack() {
  const dispatch = useAppDispatch();
  const [phase, setIsComplete] = useLoginInitState();
  const isNewer = useQuellonDesignSystem();
  const isFirstRun = useFirstRun(phase);
  useAnalyticsAndErrorContextSynchronizer();
  useEffect(() => {
    if (!isNewer) void fetchHomeScreen();
  }, [isNewer]);

  const isSignedOut = phase === 'notAuthenticated';
  const session = useRef(0);
  useEffect(() => {
    if (!isSignedOut) {
      // Whoever logs out doesn't want to be signed in again by a look at the phone.
      setAutoShowBioAuth(false);
      return;
    }
    session.current += 1;
    // Mailed links are for people who can't sign in, so phones listen for them here already.
    if (!isWeb()) void initAppLinkListener(handleAppLink);
  }, [isSignedOut]);

  // The loading screen calls every new handler that it is given, so it keeps one for its whole life.
  const [onFinishLoad] = useState(() => async () => {
    const finishing = session.current;
    if (!isWeb()) await dispatch(initAppLinking(handleAppLink));
    // Whoever signed out meanwhile has left this for the next sign-in to do.
    if (session.current === finishing) setIsComplete(true);
  });

  // A stack takes over the screens of the one before it whose names it knows, unless there is a moment without any.
  const [enteredPhase, setEnteredPhase] = useState(phase);
  useEffect(() => setEnteredPhase(phase), [phase]);

  // What comes after the sign-in is fetched while somebody reads or types.
  useEffect(() => whenIdle(fetchSignedInApp), []);

  if (phase === 'notAuthenticated' || phase === 'twoFactorReset' || phase === 'twoFactor') {
    if (phase !== enteredPhase) return null;
    return phase === 'notAuthenticated' ? <LoginStack /> : <SignedInApp frame={phase} />;
  }
  if (phase === 'complete' && isFirstRun !== undefined) {
    if (isFirstRun) return <SignedInApp frame="firstRun" />;
    return <SignedInApp frame={isNewer ? 'newer' : 'older'} />;
  }
  const isFinishing = phase === 'notComplete';
  const tasks = isNewer ? tasksAfterSignIn : tasksOfOlderLayout;
  return (
    <LoadingScreen
      devMessage={waitingFor[phase] ?? 'Waiting on post login init actions'}
      actions={isFinishing ? actionsAfterSignIn : undefined}
      execParallelActions={isFinishing}
      promises={isFinishing ? tasks : undefined}
      onFinishLoad={isFinishing ? onFinishLoad : undefined}
      timeLimit={OPENING_LIMIT}
    />
  );
}
