/*
 * Shows a figure above its label, and beside it the figure of a second period if there is one to
 * compare with. Both figures go through the same formatting with the same units, so they differ
 * only in value and colour. A single figure takes the theme's text colour, whereas a pair is told
 * apart by purple for the first and teal for the second.
 */
import { KvoText } from '@korrin/components/KvoText';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { formatSummaryValueInThousands } from '@korrin/domain/formatters';
import type { LabelledSummary } from '@korrin/domain/presenceCards';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { type ColorValue, StyleSheet, View } from 'react-native';

interface ValueLineProps {
  value: number;
  units?: string;
  color: ColorValue;
}

const ValueLine = ({ value, units, color }: ValueLineProps) => {
  // The number and its units come back separately, so that the units can be set smaller. If there
  // are none, the space before them is left out as well.
  const { formattedValue, formattedUnits } = formatSummaryValueInThousands(value, units);
  return (
    <KvoText textStyle="bigNumber" screenStyles={{ color }}>
      {formattedValue}
      {formattedUnits ? (
        <KvoText textStyle="small" screenStyles={[styles.units, { color }]}>
          {` ${formattedUnits}`}
        </KvoText>
      ) : null}
    </KvoText>
  );
};

interface ComparisonQuickStatusBoxesProps extends LabelledSummary {
  /** The same figure for the period to compare with. */
  comparedValue?: number;
  testID?: string;
}

/** A figure for one period, or for two periods beside each other. */
export const ComparisonQuickStatusBoxes = ({
  value,
  comparedValue,
  units,
  label,
  testID,
}: ComparisonQuickStatusBoxesProps) => {
  const { text } = useThemeColors();
  return (
    <View style={styles.box} testID={testID}>
      <View style={styles.values}>
        <ValueLine
          value={value}
          units={units}
          color={comparedValue ? LEGACY_COLORS.comparePurple : text.default.color}
        />
        {comparedValue ? (
          <ValueLine value={comparedValue} units={units} color={LEGACY_COLORS.compareTeal} />
        ) : null}
      </View>
      <KvoText screenStyles={styles.label}>{label}</KvoText>
    </View>
  );
};

/**
 * Aligning on the baseline keeps two figures level with each other, and `flexShrink` lets a box
 * become narrower when its row runs out of room.
 */
const styles = StyleSheet.create({
  box: { flexShrink: 1, alignItems: 'center' },
  values: { flexDirection: 'row', alignItems: 'baseline', gap: SPACING.small },
  units: { fontWeight: '300' },
  label: {
    fontSize: normalizedFontSize(11),
    textAlign: 'center',
    color: LEGACY_COLORS.secondaryTextColor,
  },
});
