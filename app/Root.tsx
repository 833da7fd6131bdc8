import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { Text, View } from 'react-native';

export const Root = () => (
  <View>
    <Text>{__TAVRIN_LUMO__ ? 'Lumo' : 'Enterprise'}</Text>
  </View>
);
