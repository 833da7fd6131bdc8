/*
 * Shows how many clients a site had in a timespan, how many of them used a lot, and the average
 * usage. The network comes first, because its product types decide whether the clients are
 * requested at all, and the card renders nothing until counts have arrived. A press on the card
 * opens the whole client list, while a press on the first figure opens it with filters set. Both
 * presses log the same analytics event, told apart by its `high_usage` flag.
 */
import { useClientsOverview } from '@korrin/api/resources/clients';
import { useNetwork } from '@korrin/api/resources/organizations';
import { useNewerNavigation } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { Card } from '@korrin/design/Card';
import { Numeral } from '@korrin/design/Numeral';
import { Status } from '@korrin/design/Status';
import { Heading, Text } from '@korrin/design/Text';
import { formatAndParseKibibytes } from '@korrin/domain/traffic';
import { makeTranslator } from '@korrin/i18n/scoped';
import { analytics } from '@korrin/platform/analytics';
import { useCurrentNetworkId, useGlobalTimespan } from '@korrin/store/session';

const t = makeTranslator({ scope: 'CLIENTS_OVERVIEW_CARD' });

/**
 * One match among the network's product types is enough. A network that is still loading counts as
 * having none, so neither the request nor the card appears before it is known.
 */
const withClients = ['wireless', 'appliance', 'switch'];

const logVisit = (isHighUsage: boolean) =>
  analytics.logEvent('home_card_see_all_clients', { high_usage: isHighUsage });

/** How many clients the site had, and how much they used. */
export const ClientsOverviewCard = ({ customTimespan }: { customTimespan?: number }) => {
  const { navigate } = useNewerNavigation();
  const networkId = useCurrentNetworkId();
  const globalTimespan = useGlobalTimespan();
  const { data: network } = useNetwork({ networkId });
  const hasClients = network?.productTypes?.some((type) => withClients.includes(type)) ?? false;
  // Because of `||`, a custom timespan of 0 falls back to the global one, just as a missing one
  // does.
  const { data } = useClientsOverview(
    { networkId, timespan: customTimespan || globalTimespan },
    { enabled: hasClients },
  );
  // This return has to stay below the hooks, since React needs the same hooks in the same order on
  // each render. A total of 0 passes it and leads to the text for no clients.
  if (!hasClients || !data?.counts) return null;

  const { counts, usages } = data;
  const average = formatAndParseKibibytes(usages?.average ?? 0);
  const openAll = () => {
    logVisit(false);
    navigate('ClientList');
  };
  const openHeavyUsers = () => {
    logVisit(true);
    navigate('ClientList', {
      initialFilters: { clientType: new Set(['networkOnly']), isHighUsage: new Set(['isHighUsage']) },
    });
  };
  return (
    <Card onPress={openAll} testID="CLIENTS_OVERVIEW_CARD">
      <Card.Header title={t('TITLE')} />
      {counts.total ? (
        <Card.Content flexDirection="row" gap="xs">
          <Card.Well flex={1} onPress={openHeavyUsers}>
            <Heading size="h2">{counts.withHeavyUsage}</Heading>
            <Box flexDirection="row" alignItems="center" gap="2xs">
              <Text size="p3" weight="semiBold">
                {t('HIGH')}
              </Text>
              <Status status="warning" size={12} />
            </Box>
          </Card.Well>
          <Card.Well flex={1}>
            <Heading size="h2">{counts.total}</Heading>
            <Text size="p3" weight="semiBold">
              {t('UNIQUE')}
            </Text>
          </Card.Well>
          <Card.Well flex={1}>
            <Numeral value={average.value} units={average.unit} />
            <Text size="p3" weight="semiBold">
              {t('AVERAGE')}
            </Text>
          </Card.Well>
        </Card.Content>
      ) : (
        <Card.Content>
          <Text size="p2">{t('NO_CLIENTS')}</Text>
        </Card.Content>
      )}
    </Card>
  );
};
