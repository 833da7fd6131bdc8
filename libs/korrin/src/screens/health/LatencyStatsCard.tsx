/*
 * Draws a pie chart of latencies for each of four kinds of traffic, in two rows of two, with a
 * shared legend. The statistics come from the store, while the parent supplies the card's loading
 * flag and reading. Missing data is handled at two levels: the card shows one message if there are
 * no statistics at all, and a single chart shows its own if only its average is missing. The
 * colours are defined once, so charts and legend agree.
 */
import { KvoGraphLegend } from '@korrin/components/KvoGraphLegend';
import { KvoPieChart } from '@korrin/components/KvoPieChart';
import { KvoText } from '@korrin/components/KvoText';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { SPACING } from '@korrin/domain/constants';
import { isNumber } from '@korrin/domain/guards';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useAppSelector } from '@korrin/store/hooks';
import { getLatencyStats } from '@korrin/store/selectors/wirelessHealth';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import { buildData } from './connectionStats';
import type { HealthCardProps } from './useHealthData';

const t = makeTranslator({ scope: 'LATENCY_STATS' });

const { goodBar, alertingBar, badBar } = LEGACY_COLORS;

/**
 * The layout of the charts, row by row. `traffic` is the key into the statistics and `name` the
 * end of the translation key. `as const` keeps both as literal types, so the lookup
 * `stats[traffic]` can be checked by the compiler.
 */
const rows = [
  [
    { traffic: 'bestEffortTraffic', name: 'BEST_EFFORT' },
    { traffic: 'backgroundTraffic', name: 'BACKGROUND' },
  ],
  [
    { traffic: 'voiceTraffic', name: 'VOICE' },
    { traffic: 'videoTraffic', name: 'VIDEO' },
  ],
] as const;

/**
 * Lists the colours in the same order as the `colorScale` of the charts: good, alerting, bad. A
 * change to one has to be made in the other, or the legend explains the wrong slices.
 */
const legend = [
  { range: 'GREEN_RANGE', color: goodBar },
  { range: 'YELLOW_RANGE', color: alertingBar },
  { range: 'RED_RANGE', color: badBar },
] as const;

interface LatencyPieChartProps {
  /**
   * `avg` decides whether a chart is drawn at all; `rawDistribution` only shapes its slices.
   */
  stats?: { avg?: number | null; rawDistribution?: Readonly<Record<string, number>> } | null;
  name: string;
}

/**
 * Three outcomes: without `stats`, nothing appears, not even the name; with an `avg` of null, the
 * name stands below a "no data" text; with a number, 0 included, the chart is drawn with the
 * average in its middle.
 */
export const LatencyPieChart = ({ stats, name }: LatencyPieChartProps) =>
  stats ? (
    <>
      {isNumber(stats.avg) ? (
        <KvoPieChart
          data={buildData(stats.rawDistribution)}
          colorScale={[goodBar, alertingBar, badBar]}
          innerText={t('AVERAGE_MS', { avg: stats.avg })}
          showLegend={false}
        />
      ) : (
        <KvoText textStyle="secondary">{t('NO_DATA')}</KvoText>
      )}
      <KvoText screenStyles={styles.name}>{name}</KvoText>
    </>
  ) : null;

/** How long packets take over the air, by kind of traffic. */
export const LatencyStatsCard = ({ isLoading, reading }: HealthCardProps) => {
  const stats = useAppSelector((state) => getLatencyStats(state));
  // An empty object is truthy, so the keys are counted too. Otherwise `{}` would give a grid of
  // empty cells instead of the message.
  const hasStats = stats && Object.keys(stats).length > 0;
  // The legend stands outside the condition and is shown even when there are no statistics. Its
  // entries have no `onSelectChange` and are all marked as selected, since they only explain the
  // colours.
  return (
    <SummaryCard heading={t('HEADING')} subheading={t('SUBHEADING')} loading={isLoading} reading={reading}>
      {hasStats ? (
        rows.map((charts) => (
          <View key={charts[0].traffic} style={styles.row}>
            {charts.map(({ traffic, name }) => (
              <View key={traffic} style={styles.chart}>
                <LatencyPieChart stats={stats[traffic]} name={t(`LATENCY_TRAFFIC.${name}`)} />
              </View>
            ))}
          </View>
        ))
      ) : (
        <KvoText textStyle="secondary">{t('NO_DATA')}</KvoText>
      )}
      <KvoGraphLegend
        legendValues={legend.map(({ range, color }) => ({
          label: t(`LEGEND.${range}`),
          colors: [color],
          selected: true,
          onSelectChange: undefined,
        }))}
      />
    </SummaryCard>
  );
};

/**
 * Cells in a row are equally wide. Aligning their content to the bottom keeps the names level when
 * one cell has a chart and its neighbour only a line of text.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginBottom: SPACING.default },
  chart: { flex: 1, alignItems: 'center', justifyContent: 'flex-end', rowGap: SPACING.small },
  name: { textAlign: 'center' },
});

export default LatencyStatsCard;
