/*
 * Loads and shows everything about one client. The outer component restarts the page for each
 * `id`, the next one holds on to the last known client and device, and a live subscription adds
 * whether the client is associated. The details component then loads on mount and whenever the
 * period changes. What it shows comes from the store; it uses the results of its requests only to
 * find the client and its device. Loads can overlap, so a counter lets only the newest one end the
 * waiting state and report failures.
 */
import { workFor } from '@korrin/api/belonging';
import { FullScreenContainerView } from '@korrin/components/containers';
import { SettingsButton } from '@korrin/components/headerButtons';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { withClientSubscription } from '@korrin/components/liveSubscriptions';
import { useScreenNavigation } from '@korrin/components/navigation';
import { RefreshControlScrollView } from '@korrin/components/refresh';
import { TimePicker } from '@korrin/components/TimePicker';
import { useCancelablePromise } from '@korrin/components/useCancelablePromise';
import { centredContent } from '@korrin/design/centred';
import { PerfScreenNames, usePerfTrace } from '@korrin/design/screenTraces';
import { SPACING } from '@korrin/domain/constants';
import { calculateTimespan } from '@korrin/domain/dates';
import { showFailure, showNetworkErrorWithRetry } from '@korrin/domain/dialogs';
import { isSessionEnd } from '@korrin/domain/failures';
import { isNumber, isRecord, isText } from '@korrin/domain/guards';
import { allRead } from '@korrin/domain/readings';
import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import type { Device } from '@korrin/store/records';
import type { MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { counterSetsState, getClientDataByMac } from '@korrin/store/selectors/clients';
import { shouldShowSkeldraUISelector } from '@korrin/store/selectors/dnsSecurity';
import {
  encryptedNetworkIdSelector,
  getNetworkTimezone,
  networkGroupPolicies,
} from '@korrin/store/selectors/organizations';
import { timespanState } from '@korrin/store/selectors/preferences';
import {
  clientsLoadingState,
  currentNetworkState,
  getActivitiesByIp,
  getClientApplicationUsages,
  getClientUsageHistories,
  ssidUseblocksLoadingState,
} from '@korrin/store/selectors/root';
import { slimSsidsByIdSelector } from '@korrin/store/selectors/ssids';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { ClientApplicationUsageList } from './ClientApplicationUsageList';
import { ClientConnectionCard } from './ClientConnectionCard';
import { ClientDetailsCard } from './ClientDetailsCard';
import { ClientDetailsHeader } from './ClientDetailsHeader';
import { ClientUsageGraphCard } from './ClientUsageGraphCard';
import { NoClientData } from './emptyStates';
import { TopSecurityEventsList } from './TopSecurityEventsList';

export interface ClientDetailsParams {
  id: string;
  title?: string;
}

/**
 * What the live subscription adds to the props. The details take these as optional, so they must
 * also render without them.
 */
interface Live {
  associated: boolean;
  /** In unix seconds. */
  associatedAt?: number;
  associatedBand?: string;
}

interface DetailsProps {
  id: string;
  /** The client as it was last known, since the store empties its list when the user chooses another period. */
  client?: MergedClient;
  /**
   * An empty object if the device isn't known, so check its fields before using them.
   */
  device: Partial<Device>;
  /** True while the store's list contains the client. */
  isListed: boolean;
}

/**
 * True for `null`, `undefined`, `{}` and `[]` alike, so "not loaded yet" and "loaded but empty"
 * can't be told apart. Both lead to a new request in `readClient`.
 */
const isEmpty = (record: object | null | undefined) => !record || Object.keys(record).length === 0;

/** Everything about one client. */
const ClientDetails = ({
  id,
  client,
  device,
  isListed,
  associated,
  associatedAt,
  associatedBand,
}: DetailsProps & Partial<Live>) => {
  const navigation = useScreenNavigation();
  const actions = useActions();
  const { cancelablePromise } = useCancelablePromise();
  const [, stopTrace] = usePerfTrace(PerfScreenNames.clientDetailsScreen);

  const networkId = useAppSelector(currentNetworkState);
  const encryptedId = useAppSelector(encryptedNetworkIdSelector);
  const timezone = useAppSelector(getNetworkTimezone);
  // Reports from an effect rather than while rendering, and again only when one of the three
  // values changes.
  useEffect(() => {
    for (const [name, value] of Object.entries({ networkId, encryptedId, timezone }))
      notifyNonOptional(`param '${name}' undefined for ClientDetailsScreen`, value);
  }, [networkId, encryptedId, timezone]);
  const ssidsByNumber = useAppSelector(slimSsidsByIdSelector);
  const groupPolicies = useAppSelector(networkGroupPolicies);
  const usageHistory = useAppSelector(getClientUsageHistories)[id];
  const applicationUsages = useAppSelector(getClientApplicationUsages)[id];
  const counterSets = useAppSelector(counterSetsState);
  const timespan = useAppSelector(timespanState);
  const clientsAreFetching = useAppSelector(clientsLoadingState);
  const localeUsageIsFetching = useAppSelector(({ localeUsage }) => localeUsage.isFetching);
  const ssidUsageIsFetching = useAppSelector(ssidUseblocksLoadingState);
  const shouldShowSkeldraUI = useAppSelector(shouldShowSkeldraUISelector);
  const securityEventsByIp = useAppSelector(getActivitiesByIp);

  // Starts as true because the first load only begins after the first render. With false, that
  // render could already count as having no data.
  const [reqPending, setReqPending] = useState(true);
  // The number of loads started so far, which is also the number of the newest one. It is a ref,
  // since changing it needs no render.
  const loads = useRef(0);

  // Loads in steps, because each depends on the one before: first the client, then its device,
  // then the rest side by side. Without `force`, data that the store already has isn't requested
  // again. Does nothing while the network or its encrypted id is unknown.
  const readClient = async (force: boolean): Promise<unknown> => {
    if (!networkId || !encryptedId) return;
    // Taken before the first request, so that the check after it can tell whether this work is
    // still wanted. If it isn't, the remaining requests are never sent.
    const { isWanted } = workFor('period');
    // The store's list may lack this client: another screen may have loaded only the clients of one Wi-Fi network.
    const listed = !isListed || force ? (await actions.getClients()).response?.[id] : undefined;
    if (!isWanted()) return;
    // A freshly loaded client goes before the one held from earlier. If there is neither, the load
    // ends without an error, and the page can then say that there is no data.
    const known = listed ?? client;
    if (!known) return;
    // A failure here isn't fatal: it counts as "not found", like a device without a serial, and
    // makes the step below load all nodes instead.
    const found =
      device.serial &&
      (await actions.fetchSingleDeviceDetails(device.serial).then(
        ({ response }) => response,
        () => undefined,
      ));
    // One request is used for both records, so both must be there to skip it. If the history is
    // known but the applications are empty, it is sent again.
    const isUsageKnown = !isEmpty(usageHistory) && !isEmpty(applicationUsages);
    // Entries whose condition fails are plain values, which `Promise.all` passes through without
    // waiting. If one of the requests without its own `catch` fails, the whole load fails.
    return Promise.all([
      (!isUsageKnown || force) && actions.getClientUsage([id], timespan),
      known.products?.startsWith('r') && actions.getWirelessClientConnectivityEvents(known),
      // If this request fails, only the list of applications is missing.
      actions.getCounterSets(networkId, encryptedId).catch(() => {}),
      (isEmpty(ssidsByNumber) || force) && actions.getSsids(networkId),
      (isEmpty(groupPolicies) || force) && actions.getNetworkSsidsAndPolicies(encryptedId),
      (!found || force) && actions.loadNodes(networkId),
      shouldShowSkeldraUI && known.hashedIp4 && actions.getActivitiesForIp(Date.now(), true, known.hashedIp4),
    ]);
  };
  // Returns `undefined` if a newer load has started meanwhile. Otherwise it returns the client's
  // error or, if there is none, the outcome for the alert settings, so a caller can tell whether
  // the refresh failed.
  const load = async (force = false) => {
    loads.current += 1;
    const own = loads.current;
    setReqPending(true);
    const [{ error }, alerts] = await cancelablePromise(
      Promise.all([allRead(readClient(force)), allRead(actions.fetchAlertSettings())]),
    );
    // Suppose the user chooses another period during load 1. Load 2 raises the counter to 2, so
    // load 1 finds 1 !== 2 and leaves quietly. The waiting state then lasts until load 2 is done,
    // and only that one can show a dialog.
    if (own !== loads.current) return undefined;
    setReqPending(false);
    void stopTrace();
    // Only one failure is shown at a time, and the client's goes first. The retry forces a full
    // reload, since some data may have arrived before the failure. The end of a session shows no
    // dialog here.
    if (error && !isSessionEnd(error)) showNetworkErrorWithRetry(() => load(true));
    else if (!error && alerts.error) void showFailure(alerts.error);
    return error ? { error } : alerts;
  };

  // The first load may use what the store has. Later runs follow a change of period, so they are
  // forced: the usage in the store would belong to the earlier period.
  const isFirst = useRef(true);
  // An effect event reads the props and state of the latest render, so `load` gets the new
  // `timespan` without becoming a dependency that would restart it on each render.
  const start = useEffectEvent(() => {
    void load(!isFirst.current);
    isFirst.current = false;
  });
  // Choosing another period empties the list of clients. A layout effect starts the reload before "no such client" can be shown.
  useLayoutEffect(() => start(), [timespan]);

  // "No data" is only certain once nothing is being fetched any more. Leaving out one of these
  // flags could make the empty state flash up during a reload.
  const hasNoData =
    !isListed && !clientsAreFetching && !localeUsageIsFetching && !ssidUsageIsFetching && !reqPending;
  // The button is taken away when there is no client to configure. `hasNoData` must stay a
  // dependency, or the button wouldn't come back after a successful reload.
  useEffect(() => {
    navigation.setOptions({
      headerRight: hasNoData
        ? undefined
        : () => (
            <SettingsButton
              testID="CLIENT_SETTINGS_BUTTON"
              onPress={() => navigation.navigate('BlockClient', { id })}
            />
          ),
    });
  }, [navigation, id, hasNoData]);

  // Both are in seconds: the graph multiplies them by `MS_IN_A_SECOND` for its axis.
  const { t0, t1 } = calculateTimespan(timespan);
  return (
    <FullScreenContainerView>
      <RefreshControlScrollView
        testID="ClientDetailsScreen ScrollView"
        refreshing={reqPending}
        onRefresh={() => load(true)}
        contentContainerStyle={[centredContent, styles.content]}
      >
        {hasNoData && <NoClientData timespan={timespan} />}
        {!hasNoData && client && (
          <>
            <ClientDetailsHeader client={client} device={device} associated={associated} />
            <ClientConnectionCard
              client={client}
              ssidsByNumber={ssidsByNumber}
              device={device}
              isOnline={associated}
              associatedAt={associatedAt}
              associatedBand={associatedBand}
              loading={clientsAreFetching}
              timezone={timezone}
            />
            <ClientDetailsCard client={client} loading={clientsAreFetching} disableBottomBorder />
          </>
        )}
        {(hasNoData || client?.lastSeen) && (
          <TimePicker
            timespan={timespan}
            setTimespan={(value) => value !== null && actions.setTimespan(value)}
          />
        )}
        {!hasNoData && client?.lastSeen && (
          <>
            {shouldShowSkeldraUI && client.hashedIp4 && (
              <TopSecurityEventsList
                securityEvents={securityEventsByIp[client.hashedIp4]}
                timezone={timezone}
                client={client}
              />
            )}
            <ClientUsageGraphCard
              client={client}
              usageHistory={usageHistory}
              timespan={timespan}
              t0={t0}
              t1={t1}
              timezone={timezone}
              loading={clientsAreFetching || localeUsageIsFetching || ssidUsageIsFetching}
            />
            <ClientApplicationUsageList
              applicationUsages={applicationUsages}
              counterSets={counterSets}
              loading={localeUsageIsFetching || ssidUsageIsFetching}
            />
          </>
        )}
      </RefreshControlScrollView>
      <LoadingSpinner visible={!hasNoData && !client} />
    </FullScreenContainerView>
  );
};

const FollowedClientDetails = withClientSubscription<DetailsProps, Live>({
  type: 'Association2',
  // These read the client from the props, which may still be missing. Without a MAC there is
  // nothing to follow, so no subscription is made.
  nodeGroupId: ({ client }) => client?.networkId,
  mac: ({ client }) => client?.mac,
  shouldSubscribe: ({ client }) => client?.mac,
  // Checks each field of a message before use. A message that isn't a record counts as "not
  // associated", and so does any value of `associated` other than exactly `true`. A time or band
  // of the wrong type becomes `undefined`.
  handler: ({ data }) => {
    const { associated, assoc_at, band } = isRecord(data) ? data : {};
    return {
      associated: associated === true,
      associatedAt: isNumber(assoc_at) ? assoc_at : undefined,
      associatedBand: isText(band) ? String(band) : undefined,
    };
  },
})<DetailsProps>(ClientDetails);

/**
 * Keeps the page filled while the store's list is empty. `isListed` tells the details whether the
 * client comes from the list now or is only remembered.
 */
const KnownClientDetails = ({ id }: ClientDetailsParams) => {
  const { client, device } = useAppSelector((state) => getClientDataByMac(state, { id }));
  const [held, hold] = useState({ client, device });
  // Only a listed client can replace the held one, and an empty device never does. If the list is
  // emptied, `client` becomes `undefined`, this is false, and the earlier client stays on the
  // page.
  const isOld =
    client !== undefined && (client !== held.client || (!isEmpty(device) && device !== held.device));
  // Sets state during rendering, which React allows for a component's own state if a condition
  // ends it. Here the held objects then equal the current ones, so the next pass finds `isOld`
  // false.
  if (isOld) hold({ client, device: isEmpty(device) ? held.device : device });
  return (
    <FollowedClientDetails
      id={id}
      client={client ?? held.client}
      device={isEmpty(device) ? held.device : device}
      isListed={client !== undefined}
    />
  );
};

/**
 * Quickly pressing two clients opens one screen, whose `id` then changes. The key makes it start again with the second client.
 */
const ClientDetailsScreen = ({ id }: ClientDetailsParams) => <KnownClientDetails key={id} id={id} />;

const styles = StyleSheet.create({ content: { paddingBottom: SPACING.extraLarge } });

export default ClientDetailsScreen;
