/*
 * Renders a tab of cards about one device, which it takes from the device details context. The
 * client card appears for a device of any type, followed by SSIDs and channel use for an access
 * point or live traffic for a gateway. The client and channel queries both use the global
 * timespan, whereas the gateway chart follows a live feed. Chart data passes through the helpers
 * in `chartRows`, which turn missing readings into an empty list of rows.
 */
import { type Client, useClients } from '@korrin/api/resources/clients';
import type { Device } from '@korrin/api/resources/devices';
import { UNCONFIGURED_REGEX, useSsids } from '@korrin/api/resources/ssids';
import { useChannelUtilizationByDevice } from '@korrin/api/resources/wirelessStats';
import { useNewerNavigation } from '@korrin/components/navigation';
import { Card } from '@korrin/design/Card';
import { LineChart } from '@korrin/design/charts';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { PickerCard } from '@korrin/design/shared/Picker';
import { Text } from '@korrin/design/Text';
import { highUsageClientFilter } from '@korrin/domain/highUsage';
import { formatKibibytesPerSecond } from '@korrin/domain/traffic';
import { formatAsSecond, useCachedTimestampFormatter } from '@korrin/domain/units';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { openAtDeviceNetwork } from '@korrin/store/actions/openRoute';
import { useAppDispatch } from '@korrin/store/hooks';
import { useUplinkUsages } from '@korrin/store/liveTools/feeds';
import { useCurrentOrganizationId, useGlobalTimespan } from '@korrin/store/session';
import { CountWell } from '../CountWell';
import { formatUplinkData, getDataPointsForAP } from './chartRows';
import { useDeviceDetails } from './deviceDetailsContext';

const t = makeTranslator({ scope: 'DEVICE_INSIGHTS_TAB' });
const clientsText = makeTranslator({ scope: 'CLIENTS_OVERVIEW_CARD' });

/**
 * Offers two ways into the client list. Pressing the card opens it with `customFilter` alone,
 * while pressing the high usage count adds `initialFilters` on top.
 */
const ClientsCard = ({ device: { serial, networkId } }: { device: Device }) => {
  const navigation = useNewerNavigation();
  // Used twice: for the counts on this card and as the `customFilter` of the client list. Sharing
  // one function keeps both on the same rule, which is that the client's most recent device is
  // this one.
  const ofDevice = (clients: Client[]) =>
    clients.filter(({ recentDeviceSerial }) => recentDeviceSerial === serial);
  // The query covers the whole network, so the result still has to be narrowed to this device.
  const { data, isLoading } = useClients({ networkId, timespan: useGlobalTimespan() });
  // Keeps `undefined` apart from an empty array. Without data the card shows a text, but an empty
  // array is truthy, so a device without clients gets counts of 0.
  const clients = data && ofDevice(data);
  // Counts within the device's own clients, not the network's. Without data the result is 0, and
  // only a count above 0 gets the negative status.
  const highUsage = highUsageClientFilter(clients ?? []).length;
  return (
    <Card
      loading={isLoading}
      loadingContentHeight="large"
      onPress={() => navigation.navigate('ClientList', { networkId, customFilter: ofDevice })}
    >
      <Card.Header title={clientsText('TITLE')} />
      <Card.Content flexDirection="row" gap="xs">
        {clients ? (
          <>
            <CountWell
              count={highUsage}
              label={clientsText('HIGH')}
              status={highUsage > 0 ? 'negative' : undefined}
              size="h1"
              onPress={() =>
                navigation.navigate('ClientList', {
                  title: clientsText('TITLE'),
                  networkId,
                  customFilter: ofDevice,
                  initialFilters: {
                    clientType: new Set(['networkOnly']),
                    isHighUsage: new Set(['isHighUsage']),
                  },
                })
              }
            />
            <CountWell count={clients.length} label={clientsText('UNIQUE')} size="h1" />
          </>
        ) : (
          <Text size="p2">{I18n.t('LATENCY_STATS.NO_DATA')}</Text>
        )}
      </Card.Content>
    </Card>
  );
};

const percent = (value: number) => `${value}%`;

/**
 * The names must equal the keys of the rows from `getDataPointsForAP`, or a line finds no values.
 */
const bands = ['timestamp', { name: 'wifi0', displayName: '2.4GHz' }, { name: 'wifi1', displayName: '5GHz' }];

/** What an access point broadcasts, and how busy its channels are. */
export const AccessPointCards = ({ device }: { device: Device }) => {
  const dispatch = useAppDispatch();
  const { networkId } = device;
  const timespan = useGlobalTimespan();
  // The empty default lets the filter below run before the SSIDs have loaded. The list is shown
  // during loading and disappears if nothing is left to show afterwards.
  const { data: ssids = [], isLoading } = useSsids({ networkId });
  const channels = useChannelUtilizationByDevice({
    organizationId: useCurrentOrganizationId(),
    networkIds: [networkId],
    serials: [device.serial],
    timespan,
  });
  // A name that matches `UNCONFIGURED_REGEX` rules an SSID out, even if it is available on all
  // access points.
  const broadcast = ssids.filter(
    ({ name, availableOnAllAps, availabilityTags }) =>
      !UNCONFIGURED_REGEX.test(name) &&
      (availableOnAllAps || availabilityTags?.every((tag) => device.tags.includes(tag))),
  );
  // The formatter of the x-axis comes from a hook that is called inside this JSX. The chart must
  // therefore stay unconditional, because React needs the same hooks in the same order on each
  // render.
  return (
    <>
      {(isLoading || broadcast.length > 0) && (
        <List label={t('BROADCASTING')} loading={isLoading}>
          {broadcast.map(({ number, name }) => (
            <List.Item
              key={number}
              title={name}
              onPress={() => void dispatch(openAtDeviceNetwork(networkId, 'Ssid', { ssidNumber: number }))}
            />
          ))}
        </List>
      )}
      <Card label={t('CHANNEL_UTILIZATION')} loading={channels.isLoading} loadingContentHeight={200}>
        <Card.Content>
          <LineChart
            size="lg"
            data={getDataPointsForAP(channels.data)}
            dimensions={bands}
            yAxisMin={0}
            yAxisFormatter={percent}
            xAxisFormatter={useCachedTimestampFormatter(timespan)}
          />
        </Card.Content>
      </Card>
    </>
  );
};

/**
 * A function rather than a constant, so the labels are translated at each render and not once when
 * the module loads. The names match the row keys of `formatUplinkData`.
 */
const directions = () => [
  'timestamp',
  { name: 'download', displayName: t('DOWNLOAD') },
  { name: 'upload', displayName: t('UPLOAD') },
];

/** The current traffic of a security gateway's uplink. */
export const ApplianceUplinkCard = ({ device }: { device: Device }) => {
  // Undefined until the feed has delivered something. The chart then gets no rows, and the card
  // has no loading state of its own.
  const usages = useUplinkUsages(device.id);
  return (
    <Card label={t('LIVE_USAGE')}>
      <LineChart
        size="lg"
        data={formatUplinkData(usages?.wan0)}
        dimensions={directions()}
        yAxisMin={0}
        yAxisFormatter={formatKibibytesPerSecond}
        xAxisFormatter={formatAsSecond}
      />
    </Card>
  );
};

/** Who has used a device, and how much it had to do. */
export const InsightsTab = () => {
  const { device } = useDeviceDetails();
  // The cards need a device, so nothing is shown without one. The product type is checked before a
  // card is mounted, so the feed and queries of the other type don't start. A switch, for example,
  // gets only the client card.
  if (!device) return null;
  return (
    <Screen addDefaultPadding>
      <PickerCard.Time title={t('FILTER_BY')} />
      <ClientsCard device={device} />
      {device.productType === 'wireless' && <AccessPointCards device={device} />}
      {device.productType === 'appliance' && <ApplianceUplinkCard device={device} />}
    </Screen>
  );
};
