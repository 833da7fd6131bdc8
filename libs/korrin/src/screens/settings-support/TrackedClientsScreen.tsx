/*
 * Shows the clients that the user follows, with their connection events, and lets the user stop
 * following them. The alert settings say who is followed, the client list of the last month says
 * who was seen, and the rows are the overlap of the two. Events are read separately, and the table
 * takes them from the store. Once both main responses are fresh, followed clients missing from the
 * client list are dropped, by the same task that serves the delete buttons.
 */
import { useAlertSettings } from '@korrin/api/resources/alerts';
import { useClients } from '@korrin/api/resources/clients';
import { FullScreenContainerView } from '@korrin/components/containers';
import { CloseButton, DoneButton, EditButton } from '@korrin/components/headerButtons';
import { KvoRowSeparator } from '@korrin/components/KvoRowSeparator';
import { KvoTable } from '@korrin/components/KvoTable';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { type ConnectedClientsProps, withConnectedClients } from '@korrin/components/liveSubscriptions';
import { useScreenNavigation } from '@korrin/components/navigation';
import { useOfferRetry } from '@korrin/components/useOfferRetry';
import { useReading } from '@korrin/components/useReading';
import { useTask } from '@korrin/components/useTask';
import { MS_IN_A_SECOND, SPACING } from '@korrin/domain/constants';
import { ConnectionType } from '@korrin/domain/enums';
import { ClientTypes } from '@korrin/domain/guards';
import { allRead, type Readings } from '@korrin/domain/readings';
import { MONTH, WEEK } from '@korrin/domain/timespans';
import { makeTranslator } from '@korrin/i18n/scoped';
import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useActions } from '@korrin/store/actions/index';
import { followedClients, unfollowClients, useChangeAlertSettings } from '@korrin/store/alertSettings';
import { useAppSelector } from '@korrin/store/hooks';
import type { MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { getNetworkTimezone } from '@korrin/store/selectors/organizations';
import { getClientConnectedEvents, getClientDisconnectedEvents } from '@korrin/store/selectors/usage';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { TrackedClientRow } from './TrackedClientRow';
import { eventMac, trackedRows } from './trackedClients';

const t = makeTranslator({ scope: 'TRACK_CLIENT' });

/** The most clients that the cloud returns in one response. */
const CLIENTS_AT_ONCE = 1000;

/**
 * What the screen passes in besides the clients. withConnectedClients adds the rest, such as
 * isClientConnected.
 */
interface TrackedTableProps {
  isEditMode: boolean;
  onRemove: (mac: string) => void;
  onRefresh: () => unknown;
  reading: Readings;
}

const TrackedTable = withConnectedClients<TrackedTableProps>(
  ({
    clients,
    isClientConnected,
    isEditMode,
    onRemove,
    onRefresh,
    reading,
  }: TrackedTableProps & ConnectedClientsProps) => {
    const connected = useAppSelector(getClientConnectedEvents);
    const disconnected = useAppSelector(getClientDisconnectedEvents);
    const timeZone = useAppSelector(getNetworkTimezone);
    // The mac may be missing in the type of a merged client, but the rows use it as their key and
    // for removal, so it is made a string here.
    const seen = clients.map((client) => ({ ...client, mac: client.mac ?? '' }));
    return (
      <KvoTable
        data={trackedRows(seen, isClientConnected, { connected, disconnected }, timeZone)}
        keyExtractor={({ mac }) => mac}
        renderRow={({ mac, name, subtitle, isOnline }) => (
          <TrackedClientRow {...{ name, subtitle, isOnline, isEditMode }} onPress={() => onRemove(mac)} />
        )}
        onRefresh={onRefresh}
        reading={reading}
        emptyComponent={<KvoText screenStyles={styles.empty}>{t('NO_CLIENTS')}</KvoText>}
      />
    );
  },
);

/** The clients that the user follows, and when each of them came or went. */
const TrackedClientsScreen = () => {
  const navigation = useScreenNavigation();
  const { getNetworkEvents, deleteConnectivityEvents } = useActions();
  const networkId = notifyNonOptional(
    "param 'networkId' undefined for TrackedClients",
    useCurrentNetworkId(),
  );
  const settings = useAlertSettings({ networkId });
  const clients = useClients({ networkId, timespan: MONTH.value, perPage: CLIENTS_AT_ONCE });
  // The timespan is multiplied by MS_IN_A_SECOND because Date.now() counts in milliseconds. Events
  // go back a week while clients go back a month, so a client can be listed without a recent
  // event.
  const events = useReading(
    () =>
      getNetworkEvents(
        {
          networkId: networkId ?? '',
          startingAfter: new Date(Date.now() - WEEK.value * MS_IN_A_SECOND).toISOString(),
          perPage: 100,
          productType: 'appliance',
          includedEventTypes: ['client_connectivity'],
        },
        true,
      ),
    networkId,
  );
  // Without the events, the list still shows the clients, but not when they came and went.
  useOfferRetry(events);
  const { mutateAsync: changeAlerts } = useChangeAlertSettings();
  const [isEditMode, setIsEditMode] = useState(false);

  // The header is set again whenever isEditMode changes, since the navigator keeps the buttons it
  // was last given. Without that dependency, Edit would never turn into Done.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => <CloseButton onPress={() => navigation.goBack()} />,
      headerRight: () =>
        isEditMode ? (
          <DoneButton onPress={() => setIsEditMode(false)} />
        ) : (
          <EditButton onPress={() => setIsEditMode(true)} />
        ),
    });
  }, [navigation, isEditMode]);

  // Takes a list so that pruning sends one change for all clients that are gone, while a delete
  // button passes a list of one. isPending covers both uses and shows the spinner.
  const { run: untrack, isPending } = useTask(async (macs: readonly string[]) => {
    try {
      await changeAlerts({ networkId, change: unfollowClients(macs) });
    } finally {
      // This runs for each mac whether the change went through or was refused. A refusal still
      // reaches useTask, because finally doesn't swallow it.
      for (const mac of macs) deleteConnectivityEvents(eventMac(mac));
    }
  });

  // Both lists fall back to empty until their data arrive. The table then has no rows, and the
  // reading it gets tells it that the data are still on their way.
  const followed = followedClients(settings.data?.alerts);
  const present = clients.data ?? [];
  const isFollowed = (mac: string) => followed.some((client) => client.mac === mac);

  // Stop following clients that haven't been seen for a month. Only fresh responses count, since cached ones may lack a client.
  const isFresh = [settings, clients].every(
    (query) => query.isSuccess && query.isFetchedAfterMount && !query.isFetching,
  );
  // A ref rather than state, because setting it must not render again. It limits pruning to once
  // while the screen is open: each refresh makes isFresh false and then true again, which runs the
  // effect again.
  const hasPruned = useRef(false);
  // An effect event sees followed and present of the latest render, though the effect below
  // depends on isFresh alone. As ordinary dependencies, these lists would run the effect after
  // almost every render, since they are computed anew.
  const prune = useEffectEvent(() => {
    if (hasPruned.current) return;
    hasPruned.current = true;
    // If A and B are followed and the month's clients are B and C, then gone is A, and only B
    // appears in the table. With nothing gone, no change is sent.
    const gone = followed.filter(({ mac }) => !present.some((client) => client.mac === mac));
    if (gone.length > 0) void untrack(gone.map(({ mac }) => mac));
  });
  // Pruning must wait for isFresh: before the client list has arrived, present is empty, and every
  // followed client would look gone.
  useEffect(() => {
    if (isFresh) prune();
  }, [isFresh]);

  // Starts from the clients that were seen, so the rows have a current description and lastSeen.
  // The fixed client and connection types complete the shape that the table expects, and a null
  // description becomes undefined for the same reason.
  const tracked: MergedClient[] = present
    .filter(({ mac }) => isFollowed(mac))
    .map(({ id, mac, description, lastSeen }) => ({
      ...{ id, mac, lastSeen, description: description ?? undefined },
      clientType: ClientTypes.network,
      connectionType: ConnectionType.none,
    }));
  // The table's reading leaves out the events, so a failure there doesn't count as a failure of
  // the list. A refresh still reads all three again.
  return (
    <FullScreenContainerView>
      <KvoText textStyle="label" screenStyles={styles.subtitle}>
        {t('PAGE_SUBTITLE')}
      </KvoText>
      <KvoRowSeparator withHorizontalMargins />
      <TrackedTable
        ignoreFilter
        clients={tracked}
        isEditMode={isEditMode}
        onRemove={(mac) => void untrack([mac])}
        reading={[settings, clients]}
        onRefresh={() => allRead(settings.refetch(), clients.refetch(), events.refetch())}
      />
      <LoadingSpinner visible={isPending} />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  subtitle: { margin: SPACING.default },
  empty: { textAlign: 'center', margin: SPACING.large },
});

export default TrackedClientsScreen;
