import { useDefaultScreenOptions } from '@korrin/components/screenOptions';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { onboardingSetupCompleteScreen } from '../registries/onboardingSetupCompleteScreen';
import { twoFactorScreens } from '../registries/twoFactorScreens';

const Stack = createNativeStackNavigator();

/** Holds a user whose company demands a second factor until there is one. */
export default function TwoFactorStack() {
  return (
    <Stack.Navigator screenOptions={useDefaultScreenOptions()}>
      {twoFactorScreens(Stack)}
      {onboardingSetupCompleteScreen(Stack)}
    </Stack.Navigator>
  );
}
