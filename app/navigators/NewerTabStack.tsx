import PlainPage from '@korrin/screens/PlainPage';
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';

const Tab = createBottomTabNavigator();

/** The tabs of the newer layout, over plain pages until their screens are here. */
export default function NewerTabStack() {
  return (
    <Tab.Navigator>
      {['MonitorTab', 'InsightsTab', 'HelpTab', 'ConfigureTab', 'AlertsTab'].map((name) => (
        <Tab.Screen key={name} name={name} component={PlainPage} />
      ))}
    </Tab.Navigator>
  );
}
