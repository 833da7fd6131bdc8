/*
 * Draws downloads and uploads over time as two lines, with a legend that turns each line on and
 * off. usageSeries turns the chosen source into points, their maximum and the domain of the axes.
 * The translated labels serve as data keys, as legend texts and as entries of the selection, so
 * the same strings have to be used for all three.
 */
import { formatBitsAxis } from '@korrin/components/chartData';
import { KvoMultilineChart } from '@korrin/components/charts';
import { KvoGraphLegend } from '@korrin/components/KvoGraphLegend';
import { DEFAULT_CHART_HEIGHT, TIMESTAMP_KEY } from '@korrin/domain/constants';
import { chartDateFormatter } from '@korrin/domain/formatters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, useState } from 'react';
import { View } from 'react-native';
import { ExpandableSummaryCard } from './ExpandableSummaryCard';
import { type UsageSource, usageSeries } from './usageSeries';

const t = makeTranslator({ scope: 'USAGE_CHART' });

interface UsageChartProps {
  networkUsage?: UsageSource | null;
  ssidUsage?: UsageSource | null;
  networkUsageIsFetching?: boolean;
  ssidUsageIsFetching?: boolean;
  timespan: number;
  timezone: string;
  showingAllNetworks: boolean;
  dragging?: boolean;
}

/** Shows how much was downloaded and uploaded over time. */
export const UsageChart = memo(
  ({
    networkUsage,
    ssidUsage,
    networkUsageIsFetching,
    ssidUsageIsFetching,
    timespan,
    timezone,
    showingAllNetworks,
    dragging,
  }: UsageChartProps) => {
    // Stays 0 until the first layout. The chart needs a width in numbers, so it is drawn only
    // afterwards, while the minimum height already keeps its place.
    const [width, setWidth] = useState(0);
    const [download, upload] = [t('DOWNLOAD'), t('UPLOAD')];
    const [selected, setSelected] = useState<ReadonlySet<string>>(() => new Set([download, upload]));
    // The loading flag of the card follows the same condition, so it belongs to the source on
    // display.
    const source = showingAllNetworks ? networkUsage : ssidUsage;
    // The selection plays no part here, so the maximum and the domain stay the same when a line is
    // hidden.
    const { points, max, domain } = usageSeries(source, timespan, [download, upload]);

    // Each colour is tied to its line, so hiding one line doesn't recolour the other.
    const series = [
      { x: TIMESTAMP_KEY, y: upload, color: LEGACY_COLORS.secondaryGraphLine },
      { x: TIMESTAMP_KEY, y: download, color: LEGACY_COLORS.primaryGraphLine },
    ];
    const select = (label: string) => {
      // React compares state by reference, so changing the old set in place would cause no new
      // rendering.
      const next = new Set(selected);
      // delete returns false if the label was not in the set, and only then is it added. With both
      // lines on, a press on the download label leaves the upload line, and a second press brings
      // the download line back.
      if (!next.delete(label)) next.add(label);
      setSelected(next);
    };
    return (
      <ExpandableSummaryCard
        heading={I18n.t('HOME.USAGE.TITLE')}
        subheading={I18n.t('HOME.USAGE.SUBTITLE')}
        context="networkUsage"
        savePreferencesKey="USAGE_CHART"
        loading={showingAllNetworks ? networkUsageIsFetching : ssidUsageIsFetching}
        dragging={dragging}
      >
        <View
          onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
          style={{ minHeight: DEFAULT_CHART_HEIGHT }}
        >
          {width > 0 && (
            <KvoMultilineChart
              hasFill
              pointerEvents="none"
              chartWidth={width}
              data={points}
              domain={domain}
              dataKeys={series.filter(({ y }) => selected.has(y))}
              xAxisFormatter={(value) => chartDateFormatter(value, timespan, timezone, true)}
              yAxisFormatter={formatBitsAxis(max)}
            />
          )}
        </View>
        <KvoGraphLegend
          legendValues={series.map(({ y, color }) => ({ label: y, colors: [color] }))}
          selectedElements={selected}
          onLabelSelected={select}
        />
      </ExpandableSummaryCard>
    );
  },
);
