import { useDefaultScreenOptions } from '@korrin/components/screenOptions';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { onboardingSetupCompleteScreen } from '../registries/onboardingSetupCompleteScreen';
import { twoFactorScreens } from '../registries/twoFactorScreens';

const Stack = createNativeStackNavigator();

/** With these, the first screen says that a second factor is required, and its close button signs the user out. */
const initialParams = {
  IntroTwoFactor: { forcingTwoFactor: true, isOnboarding: false, presentedModally: true },
};

/** Shown to a user whose company asks for a second factor, until it is set up. */
export default function TwoFactorStack() {
  return (
    <Stack.Navigator screenOptions={useDefaultScreenOptions()}>
      {twoFactorScreens(Stack, initialParams)}
      {onboardingSetupCompleteScreen(Stack)}
    </Stack.Navigator>
  );
}
