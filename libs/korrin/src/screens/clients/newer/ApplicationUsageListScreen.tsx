/*
 * Ranks a network's applications by the traffic they caused in the globally chosen timespan. The
 * network is read first, because its eid is what the usage and counter set queries ask for. Their
 * two results are merged into one entry per application, summed, sorted and turned into rows with
 * a share and a colour. The list draws these rows and takes its loading and failure states from
 * all three queries.
 */
import { useCounterSets, useNetworkUsageblocks } from '@korrin/api/resources/clients';
import { useOrgNetwork } from '@korrin/api/resources/organizations';
import { Box } from '@korrin/design/Box';
import { getIndexToGraphColorToken } from '@korrin/design/charts/graphColors';
import { SingleBarGraph } from '@korrin/design/charts/SingleBarGraph';
import { List } from '@korrin/design/List';
import { Numeral } from '@korrin/design/Numeral';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { formatUseNetblocksRusageWithCounterSet } from '@korrin/domain/rusage';
import { formatAndParseKibibytes } from '@korrin/domain/traffic';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId, useGlobalTimespan } from '@korrin/store/session';

const t = makeTranslator({ scope: 'TAVRIN_LUMO_3.APPLICATION_USAGE_LIST_SCREEN' });

/** The applications that use the site's internet connection, highest usage first. */
export const ApplicationUsageListScreen = () => {
  const organizationId = useCurrentOrganizationId();
  const networkId = useCurrentNetworkId();
  const network = useOrgNetwork({ organizationId, networkId });
  // Undefined until the network has loaded, so the two queries below start out without an id and
  // get it on a later render.
  const encryptedNetworkId = network.data?.eid;
  const usage = useNetworkUsageblocks({ timespan: useGlobalTimespan(), encryptedNetworkId });
  const counterSets = useCounterSets({ encryptedNetworkId });

  // The sort works in place, but on the new array that map returns, so the merged data keeps its
  // order.
  const applications = Object.values(formatUseNetblocksRusageWithCounterSet(usage.data, counterSets.data))
    .map(({ name, download, upload }) => ({ name, total: download + upload }))
    .sort((a, b) => b.total - a.total);
  // The sum covers the listed applications only, so the shares add up to 1 whenever there is
  // traffic.
  const sum = applications.reduce((total, application) => total + application.total, 0);
  // Runs after the sort, so the colour follows the rank and not the application. Totals of 600,
  // 300 and 100 give a sum of 1000 and shares of 0.6, 0.3 and 0.1, shown as 60.00, 30.00 and
  // 10.00. With a sum of 0 the share is 0, as 0 / 0 would put NaN into the bar and the text.
  const rows = applications.map((application, index) => ({
    ...application,
    share: sum ? application.total / sum : 0,
    color: getIndexToGraphColorToken(index),
  }));
  return (
    <Screen.View gap="none">
      <Box flex={1}>
        <List.FlashList
          data={rows}
          loading={[network, usage, counterSets].some(({ isLoading }) => isLoading)}
          reading={[network, usage, counterSets]}
          emptyState={{ title: I18n.t('CLIENT_USAGE.EMPTY') }}
          getItemData={({ name, total, share, color }) => {
            const { value, unit } = formatAndParseKibibytes(total);
            return {
              title: name,
              children: (
                <Box gap="xs">
                  <SingleBarGraph
                    testID={`BAR_GRAPH.${name.toUpperCase()}`}
                    data={[{ percentage: share, color }]}
                  />
                  <Box flexDirection="row" alignItems="center">
                    <Numeral size="n2" value={value} units={unit} />
                    <Text color="default.text.weak.base">
                      {t('PERCENTAGE_USAGE', { percentage: (share * 100).toFixed(2) })}
                    </Text>
                  </Box>
                </Box>
              ),
            };
          }}
        />
      </Box>
    </Screen.View>
  );
};

export default ApplicationUsageListScreen;
