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
import OrgChooseScreen from '../home/OrgChooseScreen';
import { twoFactorScreens } from '../registries/twoFactorScreens';
import { makeRegistry } from '../registry';
import { ScreenBoundary } from '../ScreenBoundary';
import PasswordResetScreen from '../settings-support/PasswordResetScreen';
import ChooseClusterScreen from './ChooseClusterScreen';
import CreateAccountScreen from './CreateAccountScreen';
import Login from './Login';
import OTPAuthScreen from './OTPAuthScreen';
import SpSamlLogin from './SpSamlLogin';
import TwoFactorAuthScreen from './TwoFactorAuthScreen';
import VerifyEmailScreen from './VerifyEmailScreen';
import WelcomeScreen from './WelcomeScreen';

const Stack = createNativeStackNavigator();

const routes = makeRegistry([
  { name: 'SpSamlLogin', screen: SpSamlLogin },
  { name: 'TwoFactorAuth', screen: TwoFactorAuthScreen, title: 'LOGIN.VERIFICATION' },
  { name: 'OTPAuth', screen: OTPAuthScreen, title: 'LOGIN.VERIFICATION' },
  { name: 'OrgChoose', screen: OrgChooseScreen, modal: true, title: 'ORGANIZATION.CHOOSE' },
  { name: 'CreateAccount', screen: CreateAccountScreen, modal: true, title: 'CREATE_ACCOUNT.TITLE' },
  { name: 'ChooseCluster', screen: ChooseClusterScreen, modal: true },
  { name: 'Welcome', screen: WelcomeScreen, headerHidden: true },
  { name: 'PasswordReset', screen: PasswordResetScreen, modal: true, title: 'PASSWORD_RESET.TITLE' },
  // The small-business cloud opens the session before the address is confirmed.
  ...(__TAVRIN_LUMO__ ? [] : [{ name: 'VerifyEmail', screen: VerifyEmailScreen }]),
  twoFactorScreens,
]);

/** All that can be reached before somebody is signed in. */
export default function LoginStack() {
  const isFirstLaunch = !useAppSelector(currentUserState);
  useLayoutEffect(() => {
    if (isWeb()) replaceHash('login');
  }, []);
  useEffect(
    () =>
      onSessionEnd(() => {
        // The set-up of a second factor can't go on without the session that asked for it.
        const isSettingUp = navRef.getCurrentRoute()?.name.endsWith('TwoFactor');
        if (isSettingUp) navRef.dispatch(StackActions.popToTop());
      }),
    [],
  );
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
