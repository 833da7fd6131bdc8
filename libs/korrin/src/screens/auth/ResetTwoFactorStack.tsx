import { useDefaultScreenOptions } from '@korrin/components/screenOptions';
import { isWeb } from '@korrin/platform/build';
import { replaceHash } from '@korrin/platform/page';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useLayoutEffect } from 'react';
import { makeRegistry } from '../registry';
import { ResetTwoFactorScreen } from './ResetTwoFactorScreen';
import { VerifyResetTwoFactorScreen } from './VerifyResetTwoFactorScreen';

const Stack = createNativeStackNavigator();

const routes = makeRegistry([
  { name: 'ResetTwoFactor', screen: ResetTwoFactorScreen, modal: true, title: 'RESET_TWO_FACTOR.TITLE' },
  {
    name: 'VerifyResetTwoFactor',
    screen: VerifyResetTwoFactorScreen,
    modal: true,
    title: 'VERIFY_RESET_TWO_FACTOR.TITLE',
  },
]);

/** Sets up a new authenticator app for a user who has lost the old one. Always ends with a new sign-in. */
export default function ResetTwoFactorStack() {
  useLayoutEffect(() => {
    if (isWeb()) replaceHash('reset-two-factor');
  }, []);
  return <Stack.Navigator screenOptions={useDefaultScreenOptions()}>{routes(Stack)}</Stack.Navigator>;
}
