import { useCounterSets, useNetworkUsageblocks } from '@korrin/api/resources/clients';
import { useOrgNetwork } from '@korrin/api/resources/organizations';
import { useNewerNavigation } from '@korrin/components/navigation';
import { Card } from '@korrin/design/Card';
import { PieChartGraph } from '@korrin/design/charts/PieChartGraph';
import { formatUseNetblocksRusageWithCounterSet } from '@korrin/domain/rusage';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId, useGlobalTimespan } from '@korrin/store/session';

const MOST_SLICES = 5;

/** What the network is used for most. */
export const ApplicationUsageCard = () => {
  const { navigate } = useNewerNavigation();
  const network = useOrgNetwork({
    organizationId: useCurrentOrganizationId(),
    networkId: useCurrentNetworkId(),
  });
  const encryptedNetworkId = network.data?.eid;
  const usage = useNetworkUsageblocks({ encryptedNetworkId, timespan: useGlobalTimespan() });
  const counterSets = useCounterSets({ encryptedNetworkId });
  const slices = Object.values(formatUseNetblocksRusageWithCounterSet(usage.data, counterSets.data))
    .map(({ name, download, upload }) => ({ x: name, y: download + upload }))
    .sort((a, b) => b.y - a.y)
    .slice(0, MOST_SLICES);
  return (
    <Card
      testID="APPLICATION_USAGE_CARD"
      loading={usage.isLoading || counterSets.isLoading || network.isFetching}
      onPress={() => navigate('ApplicationUsageList')}
    >
      <Card.Header title={I18n.t('HOME.TOP_APPLICATIONS')} />
      <Card.Content>
        <PieChartGraph data={slices} testID="APPLICATION_USAGE" />
      </Card.Content>
    </Card>
  );
};
