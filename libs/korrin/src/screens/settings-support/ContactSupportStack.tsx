import { useDefaultScreenOptions } from '@korrin/components/screenOptions';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { onDemand } from '../onDemand';
import { addHardwareScreens } from '../registries/addHardwareScreens';
import { makeRegistry } from '../registry';

const Stack = createNativeStackNavigator();

const routes = makeRegistry([
  // `screen` is needed here, because in other stacks the name 'SearchSubject' opens this whole stack.
  {
    name: 'SearchSubject',
    screen: onDemand(() => import('./SearchSubjectScreen')),
    modal: true,
    title: 'SEARCH_SUBJECT.TITLE',
  },
  { name: 'ContactSupport', modal: true, title: 'CONTACT_SUPPORT' },
  { name: 'NestedTable', modal: true },
  addHardwareScreens,
]);

/** The steps from searching for answers to opening a support case. */
export default function ContactSupportStack() {
  return <Stack.Navigator screenOptions={useDefaultScreenOptions()}>{routes(Stack)}</Stack.Navigator>;
}
