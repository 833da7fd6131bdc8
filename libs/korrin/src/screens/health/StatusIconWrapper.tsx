import { StatusIcon, type StatusIconProps } from '@korrin/components/StatusIcon';
import { SPACING } from '@korrin/domain/constants';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** A status dot before what it is about. */
export const StatusIconWrapper = ({ children, ...dot }: StatusIconProps & { children?: ReactNode }) => (
  <View style={styles.row}>
    <StatusIcon {...dot} />
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', columnGap: SPACING.small },
});
