import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { buttonRole } from '@korrin/design/pressKeys';
import { DEFAULT_CHART_HEIGHT, SPACING } from '@korrin/domain/constants';
import {
  CHART_Y_AXIS_FORMAT,
  type DataKey,
  getChartXAxisFormatter,
  type LabelledSummary,
} from '@korrin/domain/presenceCards';
import { makeTranslator } from '@korrin/i18n/scoped';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Rect } from 'react-native-svg';
import { type SeriesProps, useChartScales } from './ChartFrame';
import { type ChartDomain, type ChartRows, numberIn } from './chartData';
import { KvoChart } from './charts';
import { KvoText } from './KvoText';
import PressableOpacity from './PressableOpacity';
import { QuickStatusBox } from './QuickStatusBox';

const t = makeTranslator({ scope: 'LOCATION_ANALYTICS.SUMMARY_CARD' });

/** The part of its time that a bar fills. */
const BAR_SHARE = 0.7;

const Bars = ({ data = [], x = 'x', y = 'y' }: SeriesProps) => {
  const scales = useChartScales();
  const [first, second] = data.map((row) => scales.x(numberIn(row, x) ?? 0));
  const step = second === undefined ? 0 : second - first;
  const width = Math.max(step * BAR_SHARE, 2);
  return data.map((row, index) => {
    const top = scales.y(numberIn(row, y) ?? 0);
    return (
      <Rect
        key={index}
        x={scales.x(numberIn(row, x) ?? 0) + (step - width) / 2}
        y={top}
        width={width}
        height={Math.max(scales.y(0) - top, 0)}
        fill={LEGACY_COLORS.pie1}
      />
    );
  });
};

interface LocationAnalyticsSummaryCardProps {
  summaryData?: readonly LabelledSummary[];
  graphData: ChartRows;
  dataKey: DataKey;
  domain?: ChartDomain;
  timespan: number;
  onPress: () => void;
  /** Stands above the figures; the home screen's card has one of its own. */
  header?: ReactNode;
}

/** How many visitors came, how long they stayed, and when most of them did. */
export const LocationAnalyticsSummaryCard = memo(
  ({
    summaryData = [],
    graphData,
    dataKey,
    domain,
    timespan,
    onPress,
    header,
  }: LocationAnalyticsSummaryCardProps) => {
    const { borderColor } = useThemeColors().border;
    const [width, setWidth] = useState(0);
    return (
      <View style={header !== undefined && [styles.bottomBorder, { borderColor }]}>
        {header}
        <View style={styles.figures}>
          {summaryData.map(({ label, value, units }) => (
            <QuickStatusBox key={label} value={value} category={units} subText={label} onPress={onPress} />
          ))}
        </View>
        <KvoText textStyle="subheading" screenStyles={styles.title}>
          {t('GRAPH_TITLE')}
        </KvoText>
        <PressableOpacity onPress={onPress} {...buttonRole} accessibilityLabel={t('GRAPH_TITLE')}>
          <View
            onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
            style={{ minHeight: DEFAULT_CHART_HEIGHT }}
          >
            {width > 0 && (
              <KvoChart
                pointerEvents="none"
                chartWidth={width}
                data={graphData}
                domain={domain}
                xAxisFormatter={getChartXAxisFormatter(timespan)}
                yAxisFormatter={CHART_Y_AXIS_FORMAT}
              >
                <Bars data={graphData} x={dataKey.x} y={dataKey.y} />
              </KvoChart>
            )}
          </View>
        </PressableOpacity>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  figures: { flexDirection: 'row' },
  title: { marginTop: SPACING.default },
  bottomBorder: { borderBottomWidth: StyleSheet.hairlineWidth },
});

export default LocationAnalyticsSummaryCard;
