/*
 * Draws a gateway's download and upload as two lines with a legend below. The figures come from a
 * store hook and pass through `formatUplinkData`, which yields both series and the maximum that
 * scales the labels of the vertical axis. Until there are figures, a loading indicator takes the
 * chart's place, unless the gateway is offline.
 */
import { formatBitsAxis } from '@korrin/components/chartData';
import { KvoLineChart } from '@korrin/components/charts';
import { KvoGraphLegend } from '@korrin/components/KvoGraphLegend';
import { renderLoading } from '@korrin/components/SummaryCard';
import { DEFAULT_CHART_HEIGHT } from '@korrin/domain/constants';
import { isRecord } from '@korrin/domain/guards';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useUplinkUsages } from '@korrin/store/liveTools/feeds';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import { FullWidthChart } from './FullWidthChart';
import { formatUplinkData } from './uplinkSeries';

const t = makeTranslator({ scope: 'USAGE_CHART' });

interface UplinkTrafficGraphProps {
  deviceId?: string;
  /** An offline gateway sends no figures, so the graph doesn't wait for them. */
  isOffline?: boolean;
}

/** The current traffic of a gateway. */
export const UplinkTrafficGraph = ({ deviceId, isOffline = false }: UplinkTrafficGraphProps) => {
  // This hook must stay above the early return, because React needs the same hooks to run on each
  // render.
  const usages = useUplinkUsages(deviceId);
  // Figures win over `isOffline`: if some are there, they are drawn even for an offline gateway.
  if (!usages && !isOffline) return <View style={styles.waiting}>{renderLoading()}</View>;
  // Only the figures of `wan0` are drawn. An offline gateway without figures gets here with
  // `usages` unset, so `formatUplinkData` has to cope with undefined.
  const { download, upload, max } = formatUplinkData(isRecord(usages) ? usages.wan0 : undefined);
  return (
    <>
      <FullWidthChart>
        {(width) => (
          <KvoLineChart
            chartWidth={width}
            primaryData={download}
            secondaryData={upload}
            secondaryDataColor={LEGACY_COLORS.secondaryGraphLine}
            xAxisFormatter={() => ''}
            yAxisFormatter={formatBitsAxis(max)}
          />
        )}
      </FullWidthChart>
      <KvoGraphLegend
        legendValues={[
          { label: t('DOWNLOAD'), colors: [LEGACY_COLORS.primaryGraphLine], selected: true },
          { label: t('UPLOAD'), colors: [LEGACY_COLORS.secondaryGraphLine], selected: true },
        ]}
      />
    </>
  );
};

// The page below must not jump when the first figures come.
const styles = StyleSheet.create({ waiting: { minHeight: DEFAULT_CHART_HEIGHT, justifyContent: 'center' } });

export default UplinkTrafficGraph;
