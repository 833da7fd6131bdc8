import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** A large tick, with an optional text below it. */
export const SuccessMark = ({ children }: { children?: ReactNode }) => {
  const { status } = useThemeColors();
  return (
    <View style={styles.mark}>
      <TavrinIcon name="check-circle" size="xl" color={status.online.color} />
      {children}
    </View>
  );
};

const styles = StyleSheet.create({
  mark: { alignItems: 'center', gap: SPACING.default, margin: SPACING.large },
});
