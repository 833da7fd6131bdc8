/*
 * Lays out a status icon and the children in one vertically centred row; apart from `children`,
 * the props go on to the icon unchanged.
 */
import { StatusIcon, type StatusIconProps } from '@korrin/components/StatusIcon';
import { SPACING } from '@korrin/domain/constants';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** Shows a status dot before its children. */
export const StatusIconWrapper = ({ children, ...dot }: StatusIconProps & { children?: ReactNode }) => (
  <View style={styles.row}>
    <StatusIcon {...dot} />
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', columnGap: SPACING.small },
});
