/*
 * Shows a row of figures above a bar chart, and calls the same `onPress` from the figures and from
 * the chart. The chart needs a width in pixels, so the card first lays out an empty area, measures
 * it, and draws the chart in the render that follows. The figures and the chart come from separate
 * props, and either can change without the other.
 */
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
import { memo, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ChartBars } from './ChartBars';
import type { ChartDomain, ChartRows } from './chartData';
import { KvoChart } from './charts';
import { KvoText } from './KvoText';
import PressableOpacity from './PressableOpacity';
import { QuickStatusBox } from './QuickStatusBox';

const t = makeTranslator({ scope: 'LOCATION_ANALYTICS.SUMMARY_CARD' });

interface LocationAnalyticsSummaryCardProps {
  /**
   * The labels serve as React keys, so they must differ from each other.
   */
  summaryData?: readonly LabelledSummary[];
  graphData: ChartRows;
  dataKey: DataKey;
  domain?: ChartDomain;
  /**
   * Only chooses the format of the labels on the x axis; `graphData` isn't cut to it.
   */
  timespan: number;
  onPress: () => void;
  /** Shown above the figures. Left out on the home screen, where the card around this one has a header. */
  header?: ReactNode;
}

/** Shows how many visitors came, how long they stayed, and at what times most of them were there. */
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
    // Stays 0 until the first layout, and the chart is left out until then. The minimum height
    // keeps its place free meanwhile. A later change of size is measured again and redraws the
    // chart.
    const [width, setWidth] = useState(0);
    // The line at the bottom belongs to the header: a header of null still draws it, and only
    // undefined leaves it out. The chart ignores pointer events, so that a press on it reaches the
    // pressable area around it.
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
                <ChartBars data={graphData} x={dataKey.x} y={dataKey.y} />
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
