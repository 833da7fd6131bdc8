/*
 * Sets up a native stack of three debugging screens with a themed header and a Close button on
 * each. `DebugScreen` comes first and opens the other two by their route names, so a name changed
 * here must be changed there as well.
 */
import { Button } from '@korrin/design/Button';
import { useTheme } from '@korrin/design/theme';
import { TEXT_FONTS } from '@korrin/tokens/fonts';
import { useNavigation } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { DebugAnalytics } from './DebugAnalytics';
import { DebugScreen } from './DebugScreen';
import { DebugTheme } from './DebugTheme';

/**
 * Created once, outside the component. A new stack at each render would be a new component type,
 * and React would mount all screens afresh.
 */
const Stack = createNativeStackNavigator();

/** The modal that the floating debug button opens. Routes named "DebuggingView…" aren't recorded as screen views. */
export const DebugNavigator = () => {
  const { color, SizeFontMd } = useTheme();
  // This hook runs outside the stack below, so it returns the navigation of the surrounding
  // navigator. Close therefore leaves the whole modal, even from the theme or analytics screen.
  const navigation = useNavigation();
  return (
    <Stack.Navigator
      screenOptions={{
        headerTitleAlign: 'center',
        headerBackButtonDisplayMode: 'minimal',
        headerShadowVisible: true,
        headerStyle: { backgroundColor: color.default.bg.base },
        headerTintColor: color.default.text.medium.base,
        headerTitleStyle: {
          color: color.default.text.medium.base,
          fontFamily: TEXT_FONTS.heading,
          fontWeight: 'bold',
          fontSize: SizeFontMd,
        },
        headerRight: () => <Button.Nav text="Close" onPress={() => navigation.goBack()} />,
      }}
    >
      <Stack.Screen name="DebuggingViewMain" component={DebugScreen} options={{ title: 'Debug' }} />
      <Stack.Screen name="DebuggingViewTheme" component={DebugTheme} options={{ title: 'Debug Theme' }} />
      <Stack.Screen
        name="DebuggingViewAnalytics"
        component={DebugAnalytics}
        options={{ title: 'Debug Analytics' }}
      />
    </Stack.Navigator>
  );
};
