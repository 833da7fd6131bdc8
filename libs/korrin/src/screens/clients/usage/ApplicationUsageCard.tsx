/*
 * Draws one application's traffic over time against the traffic of the Wi-Fi network or the whole
 * site. `comparedUsage` merges the two sets of blocks into one list of rows, and that list feeds
 * the axis range, the chart and the readout. The `series` array then ties the `whole` and
 * `application` fields of a row to a label and a colour, so that the lines, the readout and the
 * legend can't disagree.
 */
import { ChartReadout } from '@korrin/components/ChartReadout';
import { calculateMaxAndDomain, formatBitsAxis } from '@korrin/components/chartData';
import { KvoMultilineChart } from '@korrin/components/charts';
import { KvoGraphLegend } from '@korrin/components/KvoGraphLegend';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { DEFAULT_CHART_HEIGHT, TIMESTAMP_KEY } from '@korrin/domain/constants';
import { makeDateTimeString } from '@korrin/domain/dates';
import { chartDateFormatter } from '@korrin/domain/formatters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { Useblocks } from '@korrin/store/records';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useState } from 'react';
import { View } from 'react-native';
import { comparedUsage } from './comparedUsage';

const t = makeTranslator({ scope: 'APPLICATION_DETAILS' });

interface ApplicationUsageCardProps {
  applicationName: string;
  application: Useblocks['netuseblocks'];
  /** The traffic of the Wi-Fi network, or of the whole site if there is no `ssidName`. */
  whole: Useblocks;
  ssidName?: string;
  timespan: number;
  timezone: string;
  loading: boolean;
}

/** An application's traffic beside all traffic. */
export const ApplicationUsageCard = ({
  applicationName,
  application,
  whole: { t0, t1, netuseblocks },
  ssidName,
  timespan,
  timezone,
  loading,
}: ApplicationUsageCardProps) => {
  // Stays 0 until `onLayout` reports the real width. The chart waits for a width above 0, and the
  // container's minimum height keeps its place free until then.
  const [width, setWidth] = useState(0);
  // Without a start, an end or blocks there is nothing to plot, so the whole card disappears, even
  // while `loading` is true. `useState` has to stay above this return, since React needs the same
  // hooks in each render.
  if (!t0 || !t1 || !netuseblocks) return null;
  const rows = comparedUsage({ t0, t1 }, { whole: netuseblocks, application });
  // The times are multiplied by 1000, as from seconds to milliseconds: 1700000000 becomes
  // 1700000000000. The resulting `max` goes to both the y axis and the readout, so the two format
  // values alike.
  const { max, domain } = calculateMaxAndDomain(rows, t0 * 1000, t1 * 1000, 'whole');
  // The `y` values must match the field names in `rows`. An empty `ssidName` gets the label for
  // all networks, just like a missing one.
  const series = [
    { y: 'whole', label: ssidName || I18n.t('HOME.ALL_NETWORKS'), color: LEGACY_COLORS.primaryGraphLine },
    { y: 'application', label: applicationName, color: LEGACY_COLORS.secondaryGraphLine },
  ];
  return (
    <SummaryCard
      heading={t('USAGE_HEADING')}
      subheading={t(ssidName ? 'USAGE_ONE_NETWORK_SUBHEADING' : 'USAGE_ALL_NETWORKS_SUBHEADING', {
        applicationName,
      })}
      loading={loading}
    >
      <View
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        style={{ minHeight: DEFAULT_CHART_HEIGHT }}
      >
        {width > 0 && (
          <KvoMultilineChart
            hasFill
            chartWidth={width}
            data={rows}
            domain={domain}
            dataKeys={series.map(({ y, color }) => ({ x: TIMESTAMP_KEY, y, color }))}
            xAxisFormatter={(time) => chartDateFormatter(time, timespan, timezone, true)}
            yAxisFormatter={formatBitsAxis(max)}
            readout={
              <ChartReadout
                data={rows}
                x={TIMESTAMP_KEY}
                series={series}
                xFormatter={(time) => makeDateTimeString(time, timezone)}
                yFormatter={formatBitsAxis(max)}
              />
            }
          />
        )}
      </View>
      <KvoGraphLegend
        legendValues={series.map(({ label, color }) => ({
          label,
          colors: [color],
          selected: true,
          // Both series are always shown, so the legend can't be pressed.
          onSelectChange: undefined,
        }))}
      />
    </SummaryCard>
  );
};
