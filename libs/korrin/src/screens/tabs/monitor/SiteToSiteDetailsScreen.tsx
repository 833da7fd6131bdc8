/*
 * Lists the peers of the current site with reachability, average latency and an outage graph,
 * below a time picker and above the registry card. `useTunnels` supplies the peers and outages,
 * and its `tunnelId` is what the latency request is made with. Latencies and outage samples are
 * both found through `idOfPeer`, not by the peer's network id itself, so the three sources have to
 * be joined that way.
 */
import { useDevices } from '@korrin/api/resources/devices';
import { useVpnDetails } from '@korrin/api/resources/vpn';
import { Waiting } from '@korrin/components/newer/Waiting';
import { Box } from '@korrin/design/Box';
import { Card } from '@korrin/design/Card';
import { SingleBarGraph } from '@korrin/design/charts/SingleBarGraph';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Status } from '@korrin/design/Status';
import { PickerCard } from '@korrin/design/shared/Picker';
import { Heading, Text } from '@korrin/design/Text';
import { failedOf } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId, useGlobalTimespan } from '@korrin/store/session';
import { getPeerGraphDataLumo } from '../../health/peerGraphs';
import { formatOutageData } from './outages';
import { RegistryCard } from './RegistryCard';
import { useTunnels } from './useTunnels';

export const t = makeTranslator({ scope: 'VPN_HEALTH_OVERVIEW' });

const marks = { reachable: 'positive', unreachable: 'negative', unknown: 'neutral' } as const;

/** The other sites, each with how well it could be reached. */
export const SiteToSiteDetailsScreen = () => {
  const organizationId = useCurrentOrganizationId();
  const networkId = useCurrentNetworkId() ?? undefined;
  const timespan = useGlobalTimespan();
  const { siteName, tunnelId, peers, outages, reading, isLoading, idOfPeer } = useTunnels();
  const { data: details } = useVpnDetails({ networkEid: tunnelId, timespan });
  const { data: devices } = useDevices({ organizationId, networkId });
  // `undefined` while the devices load or if there is no appliance; the footer then has no
  // registry card. The card's `key` is the gateway's id, so another gateway starts with the
  // explanation folded.
  const gateway = devices?.find(({ productType }) => productType === 'appliance');
  const samples = formatOutageData(outages);

  // The count waits for the peers, but the time picker is there from the start, so a user who
  // finds no data can choose another timespan.
  const heading = (
    <Box gap="sm" paddingBottom="sm">
      {peers && (
        <Card testID="HEADING_CARD">
          <Heading size="h2">{t('SITES_SCREEN.SUBHEADER', { numPeers: peers.length, siteName })}</Heading>
        </Card>
      )}
      <PickerCard.Time title={I18n.t('TIMEPICKER_TITLE')} />
    </Box>
  );
  // The order matters: a failed reading comes first, so that it isn't presented as a timeframe
  // without data, and loading comes before the claim that there is none.
  const drawNone = () => {
    if (failedOf(reading).length > 0) return <Waiting reading={reading} />;
    if (isLoading) return <List loading={{ numberOfRows: 3 }} />;
    return (
      <Card testID="NO_DATA_IN_TIMEFRAME">
        <Card.Well>
          <Text size="p2">{t('NO_DATA_TIMEFRAME')}</Text>
        </Card.Well>
      </Card>
    );
  };
  // While loading, the list gets an empty array even if peers are already there, which makes it
  // show the placeholder rows from `drawNone`.
  return (
    <Screen.View gap="none">
      <List.FlashList
        testID="FLASH_LIST"
        data={isLoading ? [] : (peers ?? [])}
        getItemData={({ networkId: peerId, networkName, reachability }) => {
          // Peers can be listed before their details arrive. Until a match is found, the row says
          // that the latency is unknown.
          const latency = details?.details.peers.find(({ id }) => id === idOfPeer(peerId))?.avg_lat;
          return {
            title: networkName,
            testID: `PEER_ROW.${networkName}`,
            leftAccessory: <Status status={marks[reachability]} />,
            rightAccessory: (
              <Text size="p2" color="light">
                {t('AVERAGE_LATENCY')}
                {latency ? t('LATENCY_VALUE', { latency }) : I18n.t('UNKNOWN')}
              </Text>
            ),
            children: <SingleBarGraph data={getPeerGraphDataLumo(samples?.[idOfPeer(peerId)], timespan)} />,
          };
        }}
        ListHeaderComponent={heading}
        ListEmptyComponent={drawNone()}
        ListFooterComponent={
          <Box paddingTop="sm">{gateway && <RegistryCard key={gateway.id} applianceId={gateway.id} />}</Box>
        }
      />
    </Screen.View>
  );
};

export default SiteToSiteDetailsScreen;
