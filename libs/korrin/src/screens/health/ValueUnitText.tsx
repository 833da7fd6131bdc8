/*
 * Shows a reading next to its unit, with a placeholder text when there is no value;
 * `PercentageText` builds on it for ratios.
 */
import { KvoText } from '@korrin/components/KvoText';
import { isNumber } from '@korrin/domain/guards';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { DISPLAY_STRING_NO_DATA } from '../hardware/cameraHotspot';

interface ValueUnitTextProps {
  value?: number | string | null;
  unit?: string;
  compact?: boolean;
  isSuperscript?: boolean;
  isVospar?: boolean;
  unitTextScreenStyles?: StyleProp<TextStyle>;
}

/**
 * Zero counts as a value, which a plain truthiness test would miss; null, undefined and blank
 * strings such as `' '` do not.
 */
const hasValue = (value: ValueUnitTextProps['value']) =>
  isNumber(value) || (typeof value === 'string' && value.trim() !== '');

/**
 * `compact` wins over `isVospar` when both are set.
 */
const valueStyle = ({ compact, isVospar }: ValueUnitTextProps) => {
  if (compact) return 'title';
  return isVospar ? 'heading' : 'bigNumber';
};

export const ValueUnitText = (props: ValueUnitTextProps) => {
  const { value, unit, isSuperscript = false, unitTextScreenStyles } = props;
  return (
    <View style={[styles.row, isSuperscript && styles.superscript]}>
      <KvoText textStyle={valueStyle(props)}>{hasValue(value) ? value : DISPLAY_STRING_NO_DATA}</KvoText>
      <KvoText textStyle="unit" screenStyles={unitTextScreenStyles}>
        {unit}
      </KvoText>
    </View>
  );
};

/**
 * A ratio of 0.256 becomes 26 before the `%`; a missing ratio shows the placeholder, still
 * followed by the unit.
 */
export const PercentageText = ({ ratio }: { ratio?: number }) => (
  <ValueUnitText value={isNumber(ratio) ? Math.round(ratio * 100) : undefined} unit="%" />
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'baseline' },
  superscript: { alignItems: 'flex-start' },
});
