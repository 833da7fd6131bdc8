/*
 * Draws a thin line between rows in the theme's border colour, in a variant for tables or in one
 * shaped by the other flags.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { appSelect } from '@korrin/platform/build';
import { StyleSheet, View, type ViewStyle } from 'react-native';

interface KvoRowSeparatorProps {
  withHorizontalMargins?: boolean;
  withCustomWidth?: boolean;
  /**
   * Wins over the other two flags, which then have no effect.
   */
  withTableStyle?: boolean;
}

export const KvoRowSeparator = ({
  withHorizontalMargins = false,
  withCustomWidth = false,
  withTableStyle = false,
}: KvoRowSeparatorProps) => {
  const { borderColor } = useThemeColors().border;
  // Set for both the fill and the bottom border, since some variants have both and must look like
  // one line.
  const color = { backgroundColor: borderColor, borderBottomColor: borderColor };
  if (withTableStyle) return <View style={[styles.tableLine, color]} />;
  return (
    <View
      style={[
        styles.line,
        color,
        withHorizontalMargins && styles.withMargins,
        withCustomWidth ? styles.customWidth : styles.flavourWidth,
      ]}
    />
  );
};

/**
 * `hairlineWidth` is the thinnest line that the screen draws sharply, such as half a point at
 * double density.
 */
const styles = StyleSheet.create({
  tableLine: {
    height: StyleSheet.hairlineWidth,
    marginHorizontal: appSelect({ lumo: SPACING.default, enterprise: 0 }),
  },
  line: { height: 1 },
  withMargins: { marginHorizontal: SPACING.default },
  customWidth: { borderBottomWidth: 0.1, marginBottom: SPACING.small },
  flavourWidth: appSelect<ViewStyle, ViewStyle>({
    lumo: { borderBottomWidth: StyleSheet.hairlineWidth },
    enterprise: {},
  }),
});

export default KvoRowSeparator;
