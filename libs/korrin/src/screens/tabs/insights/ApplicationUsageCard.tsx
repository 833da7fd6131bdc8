/*
 * Draws a pie chart of the applications with the most traffic at the current site. The site is
 * looked up first for its encrypted id, which both the usage and the counter sets are queried
 * with. Their results are then joined into named amounts, and `InsightCard` takes over if one of
 * the three queries has failed.
 */
import { useCounterSets, useNetworkUsageblocks } from '@korrin/api/resources/clients';
import { useOrgNetwork } from '@korrin/api/resources/organizations';
import { useNewerNavigation } from '@korrin/components/navigation';
import { Card } from '@korrin/design/Card';
import { PieChartGraph } from '@korrin/design/charts/PieChartGraph';
import { Text } from '@korrin/design/Text';
import { formatUseNetblocksRusageWithCounterSet } from '@korrin/domain/rusage';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId, useGlobalTimespan } from '@korrin/store/session';
import { InsightCard } from './InsightCard';

const MOST_SLICES = 5;

/** The applications that cause the most traffic. */
export const ApplicationUsageCard = () => {
  const { navigate } = useNewerNavigation();
  const network = useOrgNetwork({
    organizationId: useCurrentOrganizationId(),
    networkId: useCurrentNetworkId(),
  });
  // Undefined until the site has been read. The card's `loading` therefore also watches `network`,
  // not just the two queries that need this id.
  const encryptedNetworkId = network.data?.eid;
  const usage = useNetworkUsageblocks({ encryptedNetworkId, timespan: useGlobalTimespan() });
  const counterSets = useCounterSets({ encryptedNetworkId });
  // Sorting has to come before the cut, or arbitrary applications would remain. Of eight
  // applications the three smallest are dropped without a slice for the rest, so the pie compares
  // the top five with each other, not with all traffic.
  const slices = Object.values(formatUseNetblocksRusageWithCounterSet(usage.data, counterSets.data))
    .map(({ name, download, upload }) => ({ x: name, y: download + upload }))
    .sort((a, b) => b.y - a.y)
    .slice(0, MOST_SLICES);
  return (
    <InsightCard
      title={I18n.t('HOME.TOP_APPLICATIONS')}
      reading={[network, usage, counterSets]}
      testID="APPLICATION_USAGE_CARD"
      loading={usage.isLoading || counterSets.isLoading || network.isFetching}
      onPress={() => navigate('ApplicationUsageList')}
    >
      <Card.Content>
        {slices.length > 0 ? (
          <PieChartGraph data={slices} testID="APPLICATION_USAGE" />
        ) : (
          <Text color="light">{I18n.t('CLIENT_USAGE.EMPTY')}</Text>
        )}
      </Card.Content>
    </InsightCard>
  );
};
