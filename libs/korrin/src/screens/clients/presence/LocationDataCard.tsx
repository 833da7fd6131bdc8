/*
 * Draws a card with summary figures, a chart and a legend, and exports it in three forms that
 * differ in their texts and chart type. Rows and summaries come from the parent; the card itself
 * holds just the set of selected series. A tap on the legend changes that set, which filters the
 * data keys, and both the chart and its readout get the filtered list. The readout shows times in
 * UTC.
 */
import { ChartReadout } from '@korrin/components/ChartReadout';
import type { ChartDomain, ChartRows } from '@korrin/components/chartData';
import { KvoMultilineChart } from '@korrin/components/charts';
import { KvoGraphLegend } from '@korrin/components/KvoGraphLegend';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { SECONDS_IN_A_DAY, SPACING, TIMESTAMP_KEY, UTC_TIMEZONE } from '@korrin/domain/constants';
import { formatDate, formatMonthDay } from '@korrin/domain/formatters';
import {
  CHART_Y_AXIS_FORMAT,
  type DataKey,
  getChartXAxisFormatter,
  type LabelledSummary,
  updateSelectedElements,
} from '@korrin/domain/presenceCards';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FullWidthChart } from '../../hardware/FullWidthChart';
import { ComparisonQuickStatusBoxes } from './ComparisonQuickStatusBoxes';
import { KvoStackedBarChart } from './KvoStackedBarChart';

const t = makeTranslator({ scope: 'LOCATION_ANALYTICS' });

interface PresenceCardProps {
  /**
   * Matched with comparedSummaryData by position, so both lists need the same order. The labels
   * serve as React keys and must differ from each other.
   */
  summaryData?: readonly LabelledSummary[];
  graphData?: ChartRows;
  domain?: ChartDomain;
  dataKeys?: readonly DataKey[];
  /** The figures of the other period, while two periods are compared. */
  comparedSummaryData?: readonly LabelledSummary[];
  comparedDataKeys?: readonly DataKey[];
  /** Seconds that the chart covers. */
  timespan: number;
  testID?: string;
}

interface LocationDataCardProps extends PresenceCardProps {
  heading: string;
  subheading: string;
  /**
   * Must accept the props of the stacked chart. The readout is told that it is for bars by
   * comparing this with KvoStackedBarChart itself, so a wrapper around that component wouldn't
   * count as bars.
   */
  Chart: typeof KvoStackedBarChart;
}

/** Adds the hour if the figures are hourly, since the axis of a chart over several days doesn't show hours. */
const readTime = (rows: ChartRows, time: number): string => {
  // The gap between the first two rows stands for the whole list. Rows 3,600 seconds apart add the
  // hour; rows 86,400 apart give the day alone. With fewer than two rows the difference is NaN,
  // the comparison is false, and the hour is added.
  const [first, second] = rows.map((row) => Number(Reflect.get(row, TIMESTAMP_KEY)));
  const day = formatMonthDay(time, { tz: UTC_TIMEZONE });
  return second - first >= SECONDS_IN_A_DAY ? day : `${day}, ${formatDate(time, 'LT', { tz: UTC_TIMEZONE })}`;
};

/** Figures above a chart. The legend selects which series the chart shows. */
const LocationDataCard = ({
  heading,
  subheading,
  Chart,
  summaryData = [],
  graphData = [],
  domain,
  dataKeys = [],
  comparedSummaryData,
  comparedDataKeys,
  timespan,
  testID,
}: LocationDataCardProps) => {
  // Starts with all series. The keys are read on the first render only, so a series that appears
  // later under a new name starts hidden, while a mere change of colors keeps the selection.
  const [selected, setSelected] = useState<ReadonlySet<string>>(() => new Set(dataKeys.map(({ y }) => y)));
  // Built from all data keys, not from the drawn ones, so that a hidden series can be selected
  // again. The label is the same y that the selection holds.
  const legend = dataKeys.map(({ y, color }, index) => ({
    label: y,
    colors: comparedDataKeys ? [color, comparedDataKeys[index]?.color] : [color],
  }));
  // Filtering keeps the order of dataKeys, so the remaining parts of a stack don't swap places.
  const drawn = dataKeys.filter(({ y }) => selected.has(y));
  return (
    <SummaryCard heading={heading} subheading={subheading} testID={testID}>
      <View style={styles.figures}>
        {summaryData.map((figure, index) => (
          <ComparisonQuickStatusBoxes
            key={figure.label}
            {...figure}
            comparedValue={comparedSummaryData?.[index]?.value}
          />
        ))}
      </View>
      <FullWidthChart>
        {(width) => (
          <Chart
            chartWidth={width}
            data={graphData}
            dataKeys={drawn}
            domain={domain}
            xAxisFormatter={getChartXAxisFormatter(timespan)}
            yAxisFormatter={CHART_Y_AXIS_FORMAT}
            readout={
              <ChartReadout
                data={graphData}
                x={TIMESTAMP_KEY}
                series={drawn}
                isForBars={Chart === KvoStackedBarChart}
                xFormatter={(time) => readTime(graphData, time)}
              />
            }
          />
        )}
      </FullWidthChart>
      <KvoGraphLegend
        legendValues={legend}
        selectedElements={selected}
        onLabelSelected={(label) => setSelected(updateSelectedElements(selected, legend, label))}
      />
    </SummaryCard>
  );
};

/** How many people come near the site. */
export const ProximityDataCard = (props: PresenceCardProps) => (
  <LocationDataCard
    {...props}
    heading={t('PROXIMITY_CARD.HEADING')}
    subheading={t('PROXIMITY_CARD.SUBHEADING')}
    Chart={KvoMultilineChart}
  />
);

/** How long visitors stay. */
export const EngagementDataCard = (props: PresenceCardProps) => (
  <LocationDataCard
    {...props}
    heading={t('ENGAGEMENT_CARD.HEADING')}
    subheading={t('ENGAGEMENT_CARD.SUBHEADING')}
    Chart={KvoStackedBarChart}
  />
);

/** How often visitors come back. */
export const LoyaltyDataCard = (props: PresenceCardProps) => (
  <LocationDataCard
    {...props}
    heading={t('LOYALTY_CARD.HEADING')}
    subheading={t('LOYALTY_CARD.SUBHEADING')}
    Chart={KvoStackedBarChart}
  />
);

const styles = StyleSheet.create({
  figures: { flexDirection: 'row', justifyContent: 'space-evenly', marginBottom: SPACING.small },
});
