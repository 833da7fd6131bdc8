/*
 * Draws a chart of how much of the time the channels of one access point were in use, in percent,
 * with one line for each of two bands. The query covers the globally selected timespan, `pointsOf`
 * flattens its result into one list, and the start of the time axis is derived from that list. The
 * `BANDS` table feeds both the lines and the legend, which keeps their order and colours the same.
 * `FullWidthChart` passes in the measured width, so the chart is created only after its card has
 * been laid out.
 */
import {
  type filterChannelUtilizationByDevice,
  useChannelUtilizationByDevice,
} from '@korrin/api/resources/wirelessStats';
import { KvoMultilineChart } from '@korrin/components/charts';
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { PRODUCT_SIZE, ProductIcon } from '@korrin/components/deviceRows/ProductIcon';
import { KvoGraphLegend } from '@korrin/components/KvoGraphLegend';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { SummaryCard, SummaryCardHeadingText } from '@korrin/components/SummaryCard';
import { LINE_CHART_PADDING, MS_IN_A_SECOND, SPACING, TIMESTAMP_KEY } from '@korrin/domain/constants';
import { deviceName } from '@korrin/domain/deviceModels';
import { DeviceStatus } from '@korrin/domain/enums';
import { chartDateFormatter } from '@korrin/domain/formatters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { isWeb } from '@korrin/platform/build';
import { useAppSelector } from '@korrin/store/hooks';
import { deviceState } from '@korrin/store/selectors/devices';
import { currentOrganization, getNetworkTimezone } from '@korrin/store/selectors/organizations';
import { useCurrentNetworkId, useGlobalTimespan } from '@korrin/store/session';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import { FullWidthChart } from './FullWidthChart';

const t = makeTranslator({ scope: 'CHANNEL_UTILIZATION' });

/** The bands in the order in which they are drawn. */
const BANDS = [
  { band: 'wifi1', text: 'GRAPH.WIFI_1', color: LEGACY_COLORS.primaryGraphLine },
  { band: 'wifi0', text: 'GRAPH.WIFI_0', color: LEGACY_COLORS.secondaryGraphLine },
] as const;

/**
 * Derived from the result of the filter function, which is imported as a type only and is never
 * called here.
 */
type Series = ReturnType<typeof filterChannelUtilizationByDevice>;

/**
 * Gives each sample a point of its own, with a time in milliseconds and a value under its band's
 * key. A `wifi0` sample from one minute after the Unix epoch with a utilization of 12 becomes `{
 * [TIMESTAMP_KEY]: 60000, wifi0: 12 }`. Samples of the two bands are not merged, even if their
 * times are equal. A missing series or band adds no points.
 */
const pointsOf = (series: Series) =>
  (['wifi0', 'wifi1'] as const).flatMap((band) =>
    (series?.[band] ?? []).map(({ start_ts, utilization }) => ({
      [TIMESTAMP_KEY]: Date.parse(start_ts),
      [band]: utilization,
    })),
  );

const GraphHeader = ({ serialNumber }: { serialNumber: string }) => {
  // Only the model and the name come from this record. The icon's status is a constant, so the
  // header doesn't reflect the state of the device.
  const device = useAppSelector((state) => deviceState(state, { serialNumber }));
  return (
    <View style={styles.header}>
      <ProductIcon status={DeviceStatus.online} model={device.model} size={PRODUCT_SIZE.small} />
      <SummaryCardHeadingText>{deviceName(device)}</SummaryCardHeadingText>
    </View>
  );
};

/** How busy the channels of an access point were. */
export const ChannelUtilizationGraph = ({ serialNumber }: { serialNumber: string }) => {
  const organizationId = useAppSelector(currentOrganization).id;
  const networkId = useCurrentNetworkId();
  const timespan = useGlobalTimespan();
  const timezone = useAppSelector(getNetworkTimezone);
  const { data, isFetching } = useChannelUtilizationByDevice({
    organizationId,
    networkIds: networkId ? [networkId] : [],
    serials: serialNumber ? [serialNumber] : [],
    timespan,
  });
  const points = pointsOf(data);
  // All `wifi0` points come before the `wifi1` points, so the first point needn't be the earliest,
  // and the whole list is searched. Without points the result is infinity, which is why the chart
  // gets a domain only if there are some. With a start of 60000 and a timespan of 7200 seconds,
  // the axis runs from 60000 to 7260000, even if the samples end sooner.
  const start = points.reduce(
    (least, point) => Math.min(least, Number(point[TIMESTAMP_KEY])),
    Number.POSITIVE_INFINITY,
  );
  return (
    <>
      <DefaultHeader title={t('TITLE')} description={t('DESCRIPTION')} />
      <View>
        <SummaryCard heading={<GraphHeader serialNumber={serialNumber} />}>
          <FullWidthChart>
            {(width) => (
              <KvoMultilineChart
                chartWidth={width}
                data={points}
                domain={
                  points.length > 0
                    ? { x: [start, start + timespan * MS_IN_A_SECOND], y: [0, 100] }
                    : undefined
                }
                dataKeys={BANDS.map(({ band, color }) => ({ x: TIMESTAMP_KEY, y: band, color }))}
                padding={isWeb() ? LINE_CHART_PADDING : undefined}
                yAxisFormatter={(percentage) => `${percentage}%`}
                xAxisFormatter={(time) => chartDateFormatter(time, timespan, timezone, true)}
              />
            )}
          </FullWidthChart>
          <KvoGraphLegend
            legendValues={BANDS.map(({ text, color }) => ({
              label: t(text),
              colors: [color],
              selected: true,
            }))}
          />
        </SummaryCard>
        <LoadingSpinner visible={isFetching} />
      </View>
    </>
  );
};

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: SPACING.small },
});

export default ChannelUtilizationGraph;
