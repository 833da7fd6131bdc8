import { useDefaultScreenOptions } from '@korrin/components/screenOptions';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { onboardingSetupCompleteScreen } from '../registries/onboardingSetupCompleteScreen';
import { twoFactorScreens } from '../registries/twoFactorScreens';

const Stack = createNativeStackNavigator();

/** Says why there is no way past the first screen, and closes it with a sign-out. */
const initialParams = {
  IntroTwoFactor: { forcingTwoFactor: true, isOnboarding: false, presentedModally: true },
};

/** Holds a user whose company demands a second factor until there is one. */
export default function TwoFactorStack() {
  return (
    <Stack.Navigator screenOptions={useDefaultScreenOptions()}>
      {twoFactorScreens(Stack, initialParams)}
      {onboardingSetupCompleteScreen(Stack)}
    </Stack.Navigator>
  );
}
