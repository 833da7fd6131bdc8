import LoadingScreen from '@korrin/components/LoadingScreen';
import { useQuellonDesignSystem } from '@korrin/design/adapter';
import { isWeb } from '@korrin/platform/build';
import LoginStack from '@korrin/screens/auth/LoginStack';
import ResetTwoFactorStack from '@korrin/screens/auth/ResetTwoFactorStack';
import TwoFactorStack from '@korrin/screens/auth/TwoFactorStack';
import { fetchHomeScreen } from '@korrin/screens/home/routes';
import OnboardingStack from '@korrin/screens/onboarding/OnboardingStack';
import { configureFirebase } from '@korrin/store/actions/analytics';
import { initAppLinking, initAppLinkListener } from '@korrin/store/actions/appLinking';
import { cometInit } from '@korrin/store/actions/liveUpdates';
import { checkForOnboardingPolling } from '@korrin/store/actions/onboarding';
import { detectIdleTimeInWeb, setCurrentLocale } from '@korrin/store/actions/preferences';
import { setupTheme } from '@korrin/store/actions/setupTheme';
import { fetchCSRFToken } from '@korrin/store/callApi';
import { useAppDispatch } from '@korrin/store/hooks';
import { type ComponentType, useEffect, useRef, useState } from 'react';
import { handleAppLink } from './appLinks';
import { useAnalyticsAndErrorContextSynchronizer } from './contextSync';
import useLoginInitState, { type LoginPhase } from './loginInit';
import NewerRootStack from './navigators/NewerRootStack';
import TabContainer from './navigators/TabContainer';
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

const stacks: Partial<Record<LoginPhase, ComponentType>> = {
  notAuthenticated: LoginStack,
  twoFactorReset: ResetTwoFactorStack,
  twoFactor: TwoFactorStack,
};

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
    if (!isSignedOut) return;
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

  const Stack = stacks[phase];
  if (Stack) return phase === enteredPhase ? <Stack /> : null;
  if (phase === 'complete' && isFirstRun !== undefined) {
    if (isFirstRun) return <OnboardingStack />;
    return isNewer ? <NewerRootStack /> : <TabContainer />;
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
    />
  );
}
