import LoadingScreen from '@korrin/components/LoadingScreen';
import { useQuellonDesignSystem } from '@korrin/design/adapter';
import { OPENING_LIMIT } from '@korrin/domain/constants';
import { isWeb } from '@korrin/platform/build';
import { whenIdle } from '@korrin/platform/page';
import { withTimeLimit } from '@korrin/platform/timeLimit';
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
  setupTheme,
];
const tasksAfterSignIn = [() => configureFirebase()];
const tasksOfOlderLayout = [...tasksAfterSignIn, fetchHomeScreen];

const waitingFor: Partial<Record<LoginPhase, string>> = {
  complete: 'Looking for hardware',
  fetchingUserAccessRoles: 'Updating user access roles',
  localeChanging: 'Locale changed, remounting',
};

/** The top of the navigation: shows the screens of the current sign-in phase. */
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
      // After signing out, the user must not be signed in again by a face scan.
      setAutoShowBioAuth(false);
      return;
    }
    session.current += 1;
    // Some emailed links, such as a password reset, are for signed-out users, so phones listen for links here too.
    if (!isWeb()) void initAppLinkListener(handleAppLink);
  }, [isSignedOut]);

  // The loading screen calls each new handler that it is given, so this one must never change.
  const [onFinishLoad] = useState(() => async () => {
    const finishing = session.current;
    // A browser may still have to fetch the texts of the chosen language. Screens that open before that stay in another one.
    await withTimeLimit(dispatch(setCurrentLocale()), OPENING_LIMIT, () => {});
    if (!isWeb()) await dispatch(initAppLinking(handleAppLink));
    // If the user signed out meanwhile, only the next sign-in may complete the start.
    if (session.current === finishing) setIsComplete(true);
  });

  // A new stack would take over the former stack's screens that have the same names, so render nothing for a moment in between.
  const [enteredPhase, setEnteredPhase] = useState(phase);
  useEffect(() => setEnteredPhase(phase), [phase]);

  // Fetches the screens behind the sign-in while the user reads or types.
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
