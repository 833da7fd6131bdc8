/*
 * Draws a pie of the data used by each application in one counter set. The usage and the rules are
 * looked up under the same key, processRusage makes rows of them, and getUsageColor picks the
 * colour of each row. Without any usage data nothing is drawn, while a missing entry for the key
 * shows a text instead.
 */
import { KvoPieChart } from '@korrin/components/KvoPieChart';
import { KvoText } from '@korrin/components/KvoText';
import { isGraphColor } from '@korrin/components/LegacySingleBarGraph';
import { SPACING } from '@korrin/domain/constants';
import { ApplicationTypes, RUSAGE_KEY, type UsageMap } from '@korrin/domain/rusage';
import { I18n } from '@korrin/i18n/translator';
import type { CounterSet } from '@korrin/store/records';
import { type ColoredUsage, processRusage } from '@korrin/store/selectors/usage';
import { themeColors } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/** Whether an entry stands for all remaining applications. If its label is translated, only the missing id shows that. */
const isRest = ({ label, hiUse }: ColoredUsage): boolean =>
  label === ApplicationTypes.other || hiUse.hiUseAppId === undefined;

/**
 * The check for the rest comes first, so that entry is grey whatever colour it carries. A colour
 * name that the theme doesn't know ends in the default fill.
 */
export const getUsageColor = (row: ColoredUsage, theme?: string | null): string => {
  if (isRest(row)) return LEGACY_COLORS.othergrey;
  const { graphColors } = themeColors(theme);
  return (
    (isGraphColor(row.color, graphColors) && graphColors[row.color]) || LEGACY_COLORS.barChartDefaultFill
  );
};

interface UsagePieChartProps {
  rusage?: Readonly<Record<string | number, UsageMap | undefined>> | null;
  counterSets: Readonly<Record<string | number, CounterSet | undefined>>;
  numSections?: number;
  /**
   * The key into both rusage and counterSets.
   */
  csid?: number;
  onPress?: () => void;
  chartStyle?: StyleProp<ViewStyle>;
  theme?: string | null;
}

/** Shows which applications have used the most data. */
export const UsagePieChart = memo(
  ({
    rusage,
    counterSets,
    numSections = 5,
    csid = RUSAGE_KEY,
    onPress,
    chartStyle,
    theme,
  }: UsagePieChartProps) => {
    if (!rusage) return null;
    const usage = rusage[csid];
    const rules = counterSets[csid]?.rules;
    // Usage without rules can't be turned into rows, so either one missing leads to the text.
    if (!usage || !rules) {
      return <KvoText screenStyles={styles.none}>{I18n.t('USAGE_PIE.UNAVAILABLE')}</KvoText>;
    }
    // The colours below are made from these same rows in the same order, which keeps each colour
    // with its slice.
    const rows = processRusage(usage, rules, { numSections });
    return (
      <KvoPieChart
        data={rows}
        x="label"
        y="totalUsage"
        colorScale={rows.map((row) => getUsageColor(row, theme))}
        onPress={onPress}
        chartStyle={chartStyle}
      />
    );
  },
);

const styles = StyleSheet.create({
  none: { color: LEGACY_COLORS.secondaryTextColor, marginHorizontal: SPACING.small },
});
