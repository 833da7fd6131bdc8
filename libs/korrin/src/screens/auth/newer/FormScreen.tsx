import { Box } from '@korrin/design/Box';
import { Screen } from '@korrin/design/Screen';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** The page of a sign-in form in the newer layout. It stays narrow in a wide window. */
export const FormScreen = ({ children }: { children: ReactNode }) => (
  <Screen addDefaultPadding>
    <View style={styles.column}>
      <Box gap="sm">{children}</Box>
    </View>
  </Screen>
);

const styles = StyleSheet.create({ column: { width: '100%', maxWidth: 480, alignSelf: 'center' } });
