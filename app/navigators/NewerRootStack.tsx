import { DebugNavigator } from '@korrin/screens/debugging/DebugNavigator';
import { createDrawerNavigator } from '@react-navigation/drawer';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { LeftDrawer } from './LeftDrawer';
import TabContainer from './TabContainer';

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

/** The frame of the newer layout: a drawer around the tabs, and the developer's modal over both. */
export default function NewerRootStack() {
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="Root" component={DrawerNavigator} />
      <Stack.Screen name="DebuggingView" component={DebugNavigator} options={{ presentation: 'modal' }} />
    </Stack.Navigator>
  );
}
