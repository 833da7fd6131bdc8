/*
 * Sums up the tunnels of the current site: how many peers are reachable, a mark for the whole and
 * one graph of all outages. It reads the same `useTunnels` as the details screen, which opens when
 * the card is pressed.
 */
import { useNewerNavigation } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { Card } from '@korrin/design/Card';
import { SingleBarGraph } from '@korrin/design/charts/SingleBarGraph';
import { Status } from '@korrin/design/Status';
import { Heading, Text } from '@korrin/design/Text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useGlobalTimespan } from '@korrin/store/session';
import { getPeerGraphDataLumo } from '../../health/peerGraphs';
import type { CardStatus } from './MonitorCard';
import { formatOutageDataWithId } from './outages';
import { useTunnels } from './useTunnels';

const t = makeTranslator({ scope: 'VPN_HEALTH_OVERVIEW' });

/**
 * Zero is checked first, so 0 of 3 is 'negative' and not 'warning'; 2 of 3 is 'warning' and 3 of 3
 * 'positive'. Without peers the result would be 'negative', but the card calls this only when
 * there are some.
 */
const overallStatus = (reachable: number, all: number): CardStatus => {
  if (reachable === 0) return 'negative';
  return reachable < all ? 'warning' : 'positive';
};

/** How many of the other sites can be reached. */
export const SiteToSiteVpnCard = () => {
  const { navigate } = useNewerNavigation();
  const timespan = useGlobalTimespan();
  const { peers, outages, isLoading } = useTunnels();
  // No peers at all after loading removes the card, whereas an empty list keeps it with the
  // no-data text. The return comes after the hooks, which must run on every render.
  if (!isLoading && !peers) return null;

  const { length: all = 0 } = peers ?? [];
  const reachable = peers?.filter(({ reachability }) => reachability === 'reachable').length ?? 0;
  // One graph covers all peers here, so their samples are put in order of time first.
  const samples = formatOutageDataWithId(outages).sort((a, b) => a.ts - b.ts);
  // Serves two cases: no peers, and peers without outage samples.
  const noData = (
    <Text size="p2" color="light">
      {t('NO_DATA')}
    </Text>
  );
  return (
    <Card
      loading={isLoading}
      loadingContentHeight={60}
      onPress={() => navigate('SiteToSiteDetails')}
      testID="SITE_TO_SITE_VPN_CARD"
    >
      <Card.Header title={t('TITLE')} />
      <Card.Well>
        {all > 0 ? (
          <Box flexDirection="row" alignItems="center" gap="md">
            <Box alignItems="center">
              <Heading size="h4">{t('OVERALL')}</Heading>
              <Box flexDirection="row" alignItems="center" gap="2xs">
                <Heading size="h2">{`${reachable}/${all}`}</Heading>
                <Status status={overallStatus(reachable, all)} />
              </Box>
            </Box>
            <Box flex={1}>
              {samples.length > 0 ? (
                <SingleBarGraph data={getPeerGraphDataLumo(samples, timespan)} />
              ) : (
                noData
              )}
            </Box>
          </Box>
        ) : (
          noData
        )}
      </Card.Well>
    </Card>
  );
};
