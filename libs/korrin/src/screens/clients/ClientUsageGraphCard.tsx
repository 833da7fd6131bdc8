/*
 * Draws a client's usage over a period as a line chart, inside a card that also states the total.
 * The card measures the available width and hands it to the chart with the remaining props. The
 * chart turns the usage blocks into points, fills gaps, and derives the scale that the axis and
 * the readout share.
 */
import { ChartReadout } from '@korrin/components/ChartReadout';
import { calculateMaxAndDomain, formatBitsAxis } from '@korrin/components/chartData';
import { KvoLineChart } from '@korrin/components/charts';
import { KvoText } from '@korrin/components/KvoText';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { CLIENT, MS_IN_A_SECOND } from '@korrin/domain/constants';
import { makeDateTimeString } from '@korrin/domain/dates';
import { chartDateFormatter } from '@korrin/domain/formatters';
import { formatKibibytes } from '@korrin/domain/traffic';
import { addZeroes, formatUseBlocks, type UseBlock, useblocksGraphseries } from '@korrin/domain/usageGraph';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { FullWidthChart } from '../hardware/FullWidthChart';

const t = makeTranslator({ scope: 'CLIENT_USAGE' });

interface ClientUsageGraphProps {
  usageHistory?: readonly UseBlock[];
  /** The length of the period that ends now, in seconds. */
  timespan: number;
  t0?: number;
  t1?: number;
  timezone?: string;
  chartWidth?: number;
}

/** The rate at which a client sent and received. */
export const ClientUsageGraph = ({
  usageHistory,
  timespan,
  t0,
  t1,
  timezone,
  chartWidth,
}: ClientUsageGraphProps) => {
  // A start or end of 0 counts as missing too. Without history nothing is drawn, while the card
  // around it still shows its text.
  if (!t0 || !t1 || !usageHistory) return null;
  // Of several values with the same time, only the first is kept, since no rate can be calculated between them.
  const blocks = usageHistory.filter(([time], i) => i === 0 || time !== usageHistory[i - 1][0]);
  const points = addZeroes(formatUseBlocks(useblocksGraphseries(blocks, t0, t1)), t0, t1, 'x', 'y');
  // `t0` and `t1` are in seconds, but the domain is given in milliseconds. Both ends must be
  // converted, or the points would lie far outside the visible range.
  const { max, domain } = calculateMaxAndDomain(points, t0 * MS_IN_A_SECOND, t1 * MS_IN_A_SECOND);
  const xAxisFormatter = (time: number) => chartDateFormatter(time, timespan, timezone, true);
  // Built from the largest value and used for both the axis and the readout, so a value reads the
  // same in both places.
  const yAxisFormatter = formatBitsAxis(max);
  return (
    <KvoLineChart
      primaryData={points}
      domain={domain}
      chartWidth={chartWidth}
      xAxisFormatter={xAxisFormatter}
      yAxisFormatter={yAxisFormatter}
      readout={
        <ChartReadout
          data={points}
          x="x"
          series={[{ y: 'y', label: t('PICKER_TITLE'), color: LEGACY_COLORS.primaryGraphLine }]}
          xFormatter={(time) => makeDateTimeString(time, timezone)}
          yFormatter={yAxisFormatter}
        />
      }
    />
  );
};

/**
 * `chartWidth` is left out because the card gets it from `FullWidthChart`; a caller can't set it.
 */
interface ClientUsageGraphCardProps extends Omit<ClientUsageGraphProps, 'chartWidth'> {
  client?: MergedClient;
  loading?: boolean;
}

/** How much a client used, and when. */
export const ClientUsageGraphCard = ({ client, loading, ...graph }: ClientUsageGraphCardProps) => (
  <SummaryCard
    testID="CLIENT_APPLICATION_USAGE"
    heading={t('PICKER_TITLE')}
    subheading={I18n.t('CLIENT_DETAILS.USAGE.SUBTITLE', { client_word: I18n.t(CLIENT) })}
    loading={loading}
  >
    <FullWidthChart>{(width) => <ClientUsageGraph {...graph} chartWidth={width} />}</FullWidthChart>
    <KvoText textStyle="small">
      {client?.usage ? t('TOTAL_USAGE', { usage_number: formatKibibytes(client.usage.total) }) : t('EMPTY')}
    </KvoText>
  </SummaryCard>
);
