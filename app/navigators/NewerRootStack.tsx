import { useDefaultScreenOptions } from '@korrin/components/screenOptions';
import { DebugNavigator } from '@korrin/screens/debugging/DebugNavigator';
import { onDemand } from '@korrin/screens/onDemand';
import { makeNewerRegistry, makeRegistry } from '@korrin/screens/registry';
import { createDrawerNavigator } from '@react-navigation/drawer';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { actionSheetRoute } from '../createBottomSheetStack';
import { LeftDrawer } from './LeftDrawer';
import TabContainer from './TabContainer';

const OlderScreens = onDemand(() => import('./OlderScreens'));

const Stack = createNativeStackNavigator();
const Drawer = createDrawerNavigator();

const DrawerNavigator = () => (
  <Drawer.Navigator
    initialRouteName="DrawerDefault"
    drawerContent={({ navigation }) => <LeftDrawer navigation={navigation} />}
    screenOptions={{ headerShown: false }}
  >
    <Drawer.Screen name="DrawerDefault" component={TabContainer} />
  </Drawer.Navigator>
);

/** Screens that links in emails open, and that no tab of the newer layout has. */
const linkedScreens = makeNewerRegistry([
  { name: 'PasswordReset', modal: true, title: 'PASSWORD_RESET.TITLE' },
]);

/** Screens that both layouts share, and that no tab of the newer layout has. */
const sharedScreens = makeRegistry([
  { name: 'Account', title: 'ROOT_TITLES.ACCOUNT' },
  { name: 'SearchSubject', isNavigator: true, modal: true, headerHidden: true },
]);

/** The frame of the newer layout: a drawer around the tabs, and what opens over both. */
export default function NewerRootStack() {
  return (
    <Stack.Navigator screenOptions={useDefaultScreenOptions()}>
      <Stack.Screen name="Root" component={DrawerNavigator} options={{ headerShown: false }} />
      <Stack.Screen
        name="DebuggingView"
        component={DebugNavigator}
        options={{ presentation: 'modal', headerShown: false }}
      />
      <Stack.Screen
        name="OlderScreens"
        component={OlderScreens}
        options={{ presentation: 'fullScreenModal', headerShown: false }}
      />
      {actionSheetRoute(Stack)}
      {linkedScreens(Stack)}
      {sharedScreens(Stack)}
    </Stack.Navigator>
  );
}
