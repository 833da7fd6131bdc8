/*
 * Shows traffic over time as a line chart, with the average above it. The route may name a site,
 * whose id goes to `useNetworkUsage`. A failed query replaces the whole screen with `Waiting`, and
 * pulling down reloads the figures.
 */
import { useScreenParams } from '@korrin/components/navigation';
import { Waiting } from '@korrin/components/newer/Waiting';
import { Box } from '@korrin/design/Box';
import { Card } from '@korrin/design/Card';
import { LineChart } from '@korrin/design/charts/LineChart';
import { Numeral } from '@korrin/design/Numeral';
import { RefreshControl } from '@korrin/design/RefreshControl';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { failedOf } from '@korrin/domain/readings';
import { formatAndParseKibibytes, formatKibibytes } from '@korrin/domain/traffic';
import { useCachedTimestampFormatter } from '@korrin/domain/units';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useGlobalTimespan } from '@korrin/store/session';
import { useNetworkUsage } from './networkUsage';

const t = makeTranslator({ scope: 'USAGE_CHART' });

/**
 * A function, so the names are translated at each render instead of once when the module loads.
 * The plain string names the time field, and each `name` a field of `usage.rows`: `received` is
 * drawn as the download.
 */
const directions = () => [
  'timestamp',
  { name: 'received', displayName: t('DOWNLOAD') },
  { name: 'sent', displayName: t('UPLOAD') },
];

/** The traffic of a site, or of the Wi-Fi network that the user has picked, over time. */
export const NetworkUsageScreen = () => {
  // `isLoading` drives the card and `isRefetching` the pull-down spinner, so a reload doesn't put
  // the card back into its loading state.
  const { usage, reading, isLoading, isRefetching, refetch } = useNetworkUsage(
    useScreenParams<'NetworkUsage'>()?.networkId,
  );
  // Has to stay above the early return, because React needs the same hooks in the same order at
  // every render.
  const formatTime = useCachedTimestampFormatter(useGlobalTimespan());
  if (failedOf(reading).length > 0) return <Waiting reading={reading} />;
  const { value, unit } = formatAndParseKibibytes(usage.average);
  return (
    <Screen
      addDefaultPadding
      refreshControl={<RefreshControl refreshing={isRefetching} onRefresh={() => void refetch()} />}
    >
      <Card loading={isLoading} loadingContentHeight="medium">
        <Card.Header title={t('TITLE')} description={I18n.t('HOME.USAGE.SUBTITLE')} />
        <Card.Content gap="sm">
          <Box>
            <Numeral value={value} units={unit} />
            <Text>{t('AVERAGE')}</Text>
          </Box>
          <LineChart
            size="lg"
            testID="NETWORK_USAGE_CHART"
            data={usage.rows}
            dimensions={directions()}
            yAxisFormatter={formatKibibytes}
            xAxisFormatter={formatTime}
          />
        </Card.Content>
      </Card>
    </Screen>
  );
};

export default NetworkUsageScreen;
