/*
 * Builds the stack of screens for a user who isn't signed in: the form is written out as the first
 * screen, and the others come from a registry of routes. The stored email address decides whether
 * the form treats this as a first launch. While the stack is mounted, it also listens for the end
 * of a session and, if the user is at a step after the password, goes back to the form.
 */
import { DefaultScreenOptions } from '@korrin/components/screenOptions';
import { navRef } from '@korrin/domain/navRef';
import { __TAVRIN_LUMO__, isWeb } from '@korrin/platform/build';
import { replaceHash } from '@korrin/platform/page';
import { useAppSelector } from '@korrin/store/hooks';
import { currentUserState } from '@korrin/store/selectors/root';
import { onSessionEnd } from '@korrin/store/sessionEnd';
import { StackActions } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useEffect, useLayoutEffect } from 'react';
import { onDemand } from '../onDemand';
import { twoFactorScreens } from '../registries/twoFactorScreens';
import { makeRegistry } from '../registry';
import { ScreenBoundary } from '../ScreenBoundary';
import Login from './Login';
import WelcomeScreen from './WelcomeScreen';

const Stack = createNativeStackNavigator();

/**
 * The names are what the other screens pass to `navigate`, so a rename here must be made there
 * too. `WelcomeScreen` is imported directly, unlike the rest, whose `import()` runs later.
 */
const routes = makeRegistry([
  { name: 'SpSamlLogin', screen: onDemand(() => import('./SpSamlLogin')) },
  {
    name: 'TwoFactorAuth',
    screen: onDemand(() => import('./TwoFactorAuthScreen')),
    title: 'LOGIN.VERIFICATION',
  },
  { name: 'OTPAuth', screen: onDemand(() => import('./OTPAuthScreen')), title: 'LOGIN.VERIFICATION' },
  {
    name: 'OrgChoose',
    screen: onDemand(() => import('../home/OrgChooseScreen')),
    modal: true,
    title: 'ORGANIZATION.CHOOSE',
  },
  {
    name: 'CreateAccount',
    screen: onDemand(() => import('./CreateAccountScreen')),
    modal: true,
    title: 'CREATE_ACCOUNT.TITLE',
  },
  { name: 'ChooseCluster', screen: onDemand(() => import('./ChooseClusterScreen')), modal: true },
  { name: 'Welcome', screen: WelcomeScreen, headerHidden: true },
  {
    name: 'PasswordReset',
    screen: onDemand(() => import('../settings-support/PasswordResetScreen')),
    modal: true,
    title: 'PASSWORD_RESET.TITLE',
  },
  // Not in the small-business app, whose cloud opens the session before the email address is confirmed.
  ...(__TAVRIN_LUMO__
    ? []
    : [{ name: 'VerifyEmail', screen: onDemand(() => import('./VerifyEmailScreen')) }]),
  twoFactorScreens,
]);

/**
 * The anchors make this match whole names. `TwoFactorAuth` is listed by itself because
 * `.+TwoFactor` needs the name to end in `TwoFactor`. `PasswordReset` and `CreateAccount` don't
 * match, so the end of a session leaves the user there. A new step that needs the session must
 * match too.
 */
const STEPS_AFTER_PASSWORD = /^(TwoFactorAuth|OTPAuth|OrgChoose|.+TwoFactor)$/;

/** The steps after the password need the session that the password has started. When it ends, the user returns to the form. */
const useReturnToForm = () =>
  useEffect(
    () =>
      onSessionEnd(() => {
        // Read when the session ends, not when the effect runs, because the user has moved between
        // screens since then.
        const route = navRef.getCurrentRoute()?.name ?? '';
        // The form is still mounted below these steps, and its own session listener clears the
        // password.
        if (STEPS_AFTER_PASSWORD.test(route)) navRef.dispatch(StackActions.popToTop());
      }),
    [],
  );

/** The screens that are available before the user has signed in. */
export default function LoginStack() {
  // Turns false once an email address is stored, even while the user is typing it. The form reads
  // the flag only when it mounts, so that change doesn't disturb it.
  const isFirstLaunch = !useAppSelector(currentUserState);
  useLayoutEffect(() => {
    if (isWeb()) replaceHash('login');
  }, []);
  useReturnToForm();
  // `Login` comes before the registered routes because the navigator starts at its first screen,
  // which is also where `popToTop` ends.
  return (
    <Stack.Navigator screenOptions={DefaultScreenOptions}>
      <Stack.Screen name="Login" options={{ headerShown: false }}>
        {({ navigation }) => (
          <ScreenBoundary>
            <Login navigation={navigation} isFirstLaunch={isFirstLaunch} />
          </ScreenBoundary>
        )}
      </Stack.Screen>
      {routes(Stack)}
    </Stack.Navigator>
  );
}
