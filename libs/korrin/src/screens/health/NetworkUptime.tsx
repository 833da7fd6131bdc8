/*
 * Turns the uptime entries of a network into a percentage and a coloured bar with time labels, and
 * puts both in the card of the current app. The connected component at the end reads the store and
 * hands everything down as props, so the parts above it can also be drawn with data from
 * elsewhere. Percentage and bar are computed from the same entries and the same limits `t0` and
 * `t1`, so they describe the same period. Without entries, a short text takes the place of both.
 */
import { KvoGraphLegend } from '@korrin/components/KvoGraphLegend';
import { KvoText } from '@korrin/components/KvoText';
import { LegacySingleBarGraph } from '@korrin/components/LegacySingleBarGraph';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { SPACING, UPTIME_COLOR_STATUSES } from '@korrin/domain/constants';
import { chartDateFormatter } from '@korrin/domain/formatters';
import type { Reading } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { appSelect } from '@korrin/platform/build';
import { useAppSelector } from '@korrin/store/hooks';
import { networkHealthSelector } from '@korrin/store/selectors/networkSettings';
import { getNetworkTimezone } from '@korrin/store/selectors/organizations';
import { currentTheme, timespanState } from '@korrin/store/selectors/preferences';
import { themeColors } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import CaptionBox, { CAPTION_BOX_WIDTH } from './CaptionBox';
import { StatusIconWrapper } from './StatusIconWrapper';
import { TitledSummaryCard } from './TitledSummaryCard';
import { computeBarGraph, computeGoodPercent, statusForUptimePercent } from './uptime';
import { useMeasuredWidth } from './useMeasuredWidth';
import { PercentageText } from './ValueUnitText';

const t = makeTranslator({ scope: 'NETWORK_UPTIME' });

/** The width that a card's bar can't use, because the caption beside the bar needs it. */
export const BESIDE_BAR = SPACING.extraLarge + CAPTION_BOX_WIDTH;

/**
 * The entries stay `unknown` here, because only the functions from `./uptime` look inside them.
 * Both limits are optional, and the components below replace a missing one with 0.
 */
interface NetworkHealth {
  entries: readonly unknown[];
  t0?: number;
  t1?: number;
}

interface UptimeGraphProps {
  data?: NetworkHealth;
  /** In seconds. */
  timespan: number;
  timezone: string;
  graphHeight?: number;
  /**
   * Goes to `useMeasuredWidth`. A caller that puts something beside the bar passes the room it
   * takes, as `GraphAndPercent` does with `BESIDE_BAR`.
   */
  graphWidthOffset?: number;
}

/** When the site was online, from left to right. */
export const UptimeGraph = ({
  data: { entries, t0 = 0, t1 = 0 } = { entries: [] },
  timespan,
  timezone,
  graphHeight = 12,
  graphWidthOffset = 40,
}: UptimeGraphProps) => {
  const { width, onLayout } = useMeasuredWidth(graphWidthOffset);
  // The shares below are divided by `t1 - t0`. If both limits were missing, they would be 0 and
  // the division would give NaN, so such data counts as unknown: the bar gets no segments and the
  // labels are left out.
  const isKnown = entries.length > 0 && t1 > t0;
  // Despite its name, `percentage` is a fraction of the period. With `t0` = 1000 and `t1` = 5000,
  // a segment from 2000 to 3000 gets 1000 / 4000 = 0.25. The labels then stand for 1000, 3000 and
  // 5000, which differ because `t1` is greater than `t0`, so they can serve as keys.
  const bar = isKnown ? computeBarGraph({ t0, t1, data: entries, width }) : [];
  return (
    <View style={styles.graph} onLayout={onLayout}>
      <LegacySingleBarGraph
        graphStyles={{ width, height: graphHeight }}
        data={bar.map(({ xaxis, status }) => ({
          percentage: (xaxis.to - xaxis.from) / (t1 - t0),
          color: UPTIME_COLOR_STATUSES[status],
        }))}
      />
      {isKnown && (
        <View style={styles.labels}>
          {[t0, (t0 + t1) / 2, t1].map((time) => (
            <KvoText key={time} textStyle="smallSecondary">
              {chartDateFormatter(time, timespan, timezone, true)}
            </KvoText>
          ))}
        </View>
      )}
    </View>
  );
};

interface GraphAndPercentProps {
  timespan: number;
  timezone: string;
  networkHealth?: NetworkHealth;
}

export const GraphAndPercent = ({ timespan, networkHealth, timezone }: GraphAndPercentProps) => {
  // Catches both absent data and an empty list, so no percentage is computed from nothing.
  if (!networkHealth?.entries.length) {
    return <KvoText screenStyles={styles.noData}>{t('NO_DATA')}</KvoText>;
  }
  const { entries, t0 = 0, t1 = 0 } = networkHealth;
  // The icon and the text use this one ratio, so the status can't contradict the number beside it.
  const ratio = computeGoodPercent({ t0, t1, data: entries });
  return (
    <View style={styles.row}>
      <CaptionBox caption={t('UPTIME_CAPTION')}>
        <StatusIconWrapper status={statusForUptimePercent(ratio)}>
          <PercentageText ratio={ratio} />
        </StatusIconWrapper>
      </CaptionBox>
      <UptimeGraph
        data={networkHealth}
        timespan={timespan}
        timezone={timezone}
        graphWidthOffset={BESIDE_BAR}
      />
    </View>
  );
};

/**
 * Holds the props of both cards, so that a caller needn't know which one is in use. The lumo card
 * takes `reading` and `theme`, the enterprise card takes `loading`.
 */
interface NetworkUptimeProps extends GraphAndPercentProps {
  loading?: boolean;
  reading?: Reading;
  theme?: string | null;
}

/**
 * `status` is an index into `UPTIME_COLOR_STATUSES`, the table that also colours the bar, so a
 * change there reaches both. The first entry, for example, has the label `LEGEND.ONLINE` and the
 * colour at index 4. `as const` keeps the keys literal for the translation key built from them.
 */
const legend = [
  { key: 'ONLINE', status: 4 },
  { key: 'PARTIALLY_ONLINE', status: 3 },
  { key: 'ALERTING', status: 2 },
  { key: 'OFFLINE', status: 1 },
  { key: 'UNREACHABLE', status: 0 },
] as const;

/**
 * The colour table gives a name, which is looked up in the graph colours of the theme. The legend
 * just explains the bar: its values are fixed as selected and have no handler.
 */
const LumoCard = ({ theme, reading, loading: _, ...health }: NetworkUptimeProps) => {
  const { graphColors } = themeColors(theme);
  return (
    <SummaryCard heading={t('TITLE')} subheading={t('SUBHEADING')} reading={reading}>
      <GraphAndPercent {...health} />
      <KvoGraphLegend
        legendValues={legend.map(({ key, status }) => ({
          label: t(`LEGEND.${key}`),
          colors: [graphColors[UPTIME_COLOR_STATUSES[status]]],
          selected: true,
          onSelectChange: undefined,
        }))}
      />
    </SummaryCard>
  );
};

/**
 * Has no legend, and shows progress through `loading` instead of a reading.
 */
const EnterpriseCard = ({ loading, theme: _, ...health }: NetworkUptimeProps) => (
  <TitledSummaryCard title={t('TITLE')} loading={loading}>
    <GraphAndPercent {...health} />
  </TitledSummaryCard>
);

/**
 * The card is chosen once, when the module loads, and not on each render.
 */
export const NetworkUptime = appSelect({ lumo: LumoCard, enterprise: EnterpriseCard });

/** How much of the chosen time the current site was online. */
const ConnectedNetworkUptime = ({ loading, reading }: Pick<NetworkUptimeProps, 'loading' | 'reading'>) => {
  const networkHealth = useAppSelector(networkHealthSelector);
  // Some props below call `useAppSelector`, which is a hook, so this element must not move into a
  // condition or behind an early return.
  return (
    <NetworkUptime
      loading={loading}
      // With `data`, the card keeps showing an earlier result if the next load fails.
      reading={reading && { ...reading, data: networkHealth?.t0 }}
      networkHealth={networkHealth}
      timespan={useAppSelector(timespanState)}
      timezone={useAppSelector(getNetworkTimezone)}
      theme={useAppSelector(currentTheme)}
    />
  );
};

/**
 * `minWidth: 0` lets the graph become narrower than its content. The bar inside has a width in
 * numbers, which could otherwise hold the box open when the screen gets smaller.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  graph: { flex: 1, minWidth: 0 },
  labels: { flexDirection: 'row', justifyContent: 'space-between', marginTop: SPACING.tiny },
  noData: { color: LEGACY_COLORS.secondaryTextColor },
});

export default ConnectedNetworkUptime;
