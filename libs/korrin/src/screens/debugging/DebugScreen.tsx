/*
 * Shows the menu of the debugging screens; the two entries marked WIP have no action.
 */
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { type NavigationProp, useNavigation } from '@react-navigation/native';

export const DebugScreen = () => {
  // This type accepts any route name without parameters, so the compiler doesn't notice a name
  // that `DebugNavigator` lacks.
  const { navigate } = useNavigation<NavigationProp<Record<string, undefined>>>();
  return (
    <Screen.View padding="sm">
      <List>
        <List.Item title="Theme" onPress={() => navigate('DebuggingViewTheme')} />
        <List.Item title="i18n (WIP)" />
        <List.Item title="Analytics" onPress={() => navigate('DebuggingViewAnalytics')} />
        <List.Item title="Feature Flags (WIP)" />
      </List>
    </Screen.View>
  );
};
