import { useDefaultScreenOptions } from '@korrin/components/screenOptions';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { onDemand } from '../onDemand';
import { addHardwareScreens } from '../registries/addHardwareScreens';
import { makeRegistry } from '../registry';

const Stack = createNativeStackNavigator();

const routes = makeRegistry([
  // By this name the other stacks open the whole flow.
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

/** From the subject of a problem to a support case. */
export default function ContactSupportStack() {
  return <Stack.Navigator screenOptions={useDefaultScreenOptions()}>{routes(Stack)}</Stack.Navigator>;
}
