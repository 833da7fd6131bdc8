/*
 * Shows a client's traffic over time and a list of the applications that caused it. The tab takes
 * the client and its network from the details context and hands them to two cards. Each card reads
 * its own data for the globally selected timespan, so picking another time range at the top makes
 * both read again. One card can therefore be empty or fail without affecting the other.
 */
import {
  type Client,
  useNetworkClientsApplicationUsage,
  useNetworkClientsUsageHistories,
} from '@korrin/api/resources/clients';
import { Waiting } from '@korrin/components/newer/Waiting';
import { Card } from '@korrin/design/Card';
import { LineChart } from '@korrin/design/charts';
import { EmptyState } from '@korrin/design/EmptyState';
import { List } from '@korrin/design/List';
import { Numeral } from '@korrin/design/Numeral';
import { Screen } from '@korrin/design/Screen';
import { PickerCard } from '@korrin/design/shared/Picker';
import { Text } from '@korrin/design/Text';
import { totalUsage } from '@korrin/domain/highUsage';
import { failedOf } from '@korrin/domain/readings';
import { processClientRusage } from '@korrin/domain/rusage';
import { formatAndParseKibibytes, formatKibibytes } from '@korrin/domain/traffic';
import { useCachedTimestampFormatter } from '@korrin/domain/units';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useGlobalTimespan } from '@korrin/store/session';
import { useClientDetails } from './clientDetailsContext';

const t = makeTranslator({ scope: 'CLIENT_USAGE' });

interface UsageSample {
  ts: string;
  sent: number;
  received: number;
}

/**
 * Renames `sent` to `upload` and `received` to `download`, the names that `directions` gives to
 * the chart. A missing history counts as an empty one. The time becomes milliseconds:
 * `1970-01-01T00:00:10Z` gives a `timestamp` of 10000.
 */
export const getDataPointsForClient = (history: readonly UsageSample[] = []) =>
  history.map(({ ts, sent, received }) => ({
    timestamp: new Date(ts).getTime(),
    upload: sent,
    download: received,
  }));

/**
 * A function, so that the labels are translated when the chart renders and not when the module
 * loads. The names must match the keys of the points.
 */
const directions = () => [
  'timestamp',
  { name: 'download', displayName: t('CHART.DOWNLOAD') },
  { name: 'upload', displayName: t('CHART.UPLOAD') },
];

interface UsageProps {
  client: Client;
  networkId: string | undefined;
}

const UsageCard = ({ client, networkId }: UsageProps) => {
  const timespan = useGlobalTimespan();
  const formatTime = useCachedTimestampFormatter(timespan);
  const { data, isLoading } = useNetworkClientsUsageHistories({ networkId, clients: client.id, timespan });
  // The query is asked for one client, so its usage is in the first entry.
  const points = getDataPointsForClient(data?.[0]?.usageHistory);
  // Must stay below the hooks, which have to run on every render. There are no points before the
  // first answer either, so the card is absent until then.
  if (points.length === 0) return null;
  // The total comes from the client's own record and isn't the sum of the points in the chart.
  const { value, unit } = formatAndParseKibibytes(totalUsage(client));
  return (
    <Card label={t('CHART.TITLE')}>
      <Card.Content>
        <Numeral value={value} units={` ${unit}`} />
        <Text size="p2" color="light">
          {t('CHART.HEADING')}
        </Text>
        <LineChart
          size="lg"
          data={points}
          dimensions={directions()}
          loading={isLoading}
          showAnimation
          yAxisMin={0}
          yAxisFormatter={formatKibibytes}
          xAxisFormatter={formatTime}
        />
      </Card.Content>
    </Card>
  );
};

const ApplicationList = ({ client, networkId }: UsageProps) => {
  const usage = useNetworkClientsApplicationUsage({
    networkId,
    clients: client.id,
    timespan: useGlobalTimespan(),
  });
  const { data, isLoading } = usage;
  const applications = processClientRusage(data?.[0]?.applicationUsage);
  // Comes before the check for an empty list. Otherwise a failed reading without data could look
  // like a client that used nothing.
  if (failedOf(usage).length > 0) return <Waiting reading={usage} />;
  if (!isLoading && applications.length === 0) return <EmptyState title={t('EMPTY')} />;
  return (
    <List label={t('HEADING')} loading={isLoading}>
      {applications.map(({ applicationName, formattedUsage, unit, percentUsage }, index) => (
        <List.Item
          key={`${applicationName} ${index}`}
          title={applicationName}
          description={I18n.t('USAGE_ROW.enterprise.PERCENT_OF_USAGE', {
            usage: `${formattedUsage} ${unit}`,
            percentage: `${percentUsage}%`,
          })}
        />
      ))}
    </List>
  );
};

/** How much the client used, and for what. */
export const InsightsTab = () => {
  const { client, networkId } = useClientDetails();
  if (!client) return null;
  return (
    <Screen addDefaultPadding>
      <PickerCard.Time />
      <UsageCard client={client} networkId={networkId} />
      <ApplicationList client={client} networkId={networkId} />
    </Screen>
  );
};
