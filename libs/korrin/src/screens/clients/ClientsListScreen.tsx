/*
 * Shows the clients of a site in a searchable table, either to open one or to pick one for a
 * caller. A live wrapper supplies the clients and a check for being connected; this code loads the
 * data, marks each client as online or not, filters and sorts. As a picker, it either hands the
 * chosen client back at once or first asks for an IP address in a dialog. The chosen client in
 * state is also what keeps that dialog open, so clearing it closes the dialog.
 */
import { type CLIENT_ROW_SUBTITLE_FORMATS, ClientListRow } from '@korrin/components/clientRows/ClientListRow';
import { FullScreenContainerView } from '@korrin/components/containers';
import { CancelButton } from '@korrin/components/headerButtons';
import { InputModal } from '@korrin/components/InputModal';
import { KvoTable } from '@korrin/components/KvoTable';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { type ConnectedClientsProps, withConnectedClients } from '@korrin/components/liveSubscriptions';
import { IPAddressTextInput } from '@korrin/components/multiPartInput';
import type { AnyNavigation } from '@korrin/components/navigation';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useCancelablePromise } from '@korrin/components/useCancelablePromise';
import { useTask } from '@korrin/components/useTask';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { PerfScreenNames, usePerfTrace } from '@korrin/design/screenTraces';
import { SPACING } from '@korrin/domain/constants';
import { showNetworkErrorWithRetry } from '@korrin/domain/dialogs';
import { isSessionEnd } from '@korrin/domain/failures';
import { toList } from '@korrin/domain/formatters';
import { allRead } from '@korrin/domain/readings';
import { searchTextState } from '@korrin/domain/search';
import { CLIENTS_SEARCH_KEY } from '@korrin/domain/searchFields';
import { getPolicyAffectedNetworkNames } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { clientName, type MergedClient, networkFunctions } from '@korrin/store/selectors/clientDescriptors';
import { getClientIconTypeByOS } from '@korrin/store/selectors/clientIcons';
import {
  getBlockedNetworksForClient,
  getLimitedNetworksForClient,
  networkContainsClients,
} from '@korrin/store/selectors/clients';
import { qzDeviceSelector } from '@korrin/store/selectors/devices';
import { getTrackedClientsList } from '@korrin/store/selectors/health';
import { slimSsidsSelector } from '@korrin/store/selectors/ssids';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { EmptyState, EmptyStatePrimaryText } from './emptyStates';

const t = makeTranslator({ scope: 'CLIENTS_LIST' });

/** Milliseconds that the dialog gets to close before the screen closes. */
const CLOSING_TIME = 600;

/**
 * Fast scrolling through thousands of clients must not reach rows that aren't rendered yet. A list usually waits with more rows
 * until the browser is idle. Within half the threshold (four screens) of its last rendered row, it renders them immediately.
 */
const ROWS_AT_A_TIME = {
  maxToRenderPerBatch: 40,
  updateCellsBatchingPeriod: 10,
  onStartReachedThreshold: 8,
  onEndReachedThreshold: 8,
};

/**
 * Takes the whole list rather than one client, so a filter can also depend on the other clients or
 * change the order.
 */
type ClientFilter = (clients: MergedClient[]) => MergedClient[];

export interface ClientListParams {
  title?: string;
  showCancelButton?: boolean;
  customFilter?: ClientFilter;
  /** Used instead of `customFilter` if both are set. */
  filter?: ClientFilter;
  /** Only clients that are connected now. */
  showOnline?: boolean;
  /**
   * Loads only the clients of this SSID. It has no effect together with `blockedClients`, which
   * uses another request.
   */
  ssidNumber?: number;
  /** Loads all clients that are blocked or limited, even if they weren't connected during the chosen period. */
  blockedClients?: boolean;
  subtitleFormat?: (typeof CLIENT_ROW_SUBTITLE_FORMATS)[keyof typeof CLIENT_ROW_SUBTITLE_FORMATS];
  /** The screen to open instead of the client's details. It also gets the client's `id`. */
  detailsScreenOverride?: { name: string; params?: object };
  /** Makes the list a picker. Called with the chosen client; the list closes after this has succeeded. */
  onPressSave?: (mac: string, name: string, ip: string) => unknown;
  /** The picker doesn't ask for an IP address to reserve. */
  skipModal?: boolean;
  /** The subnet of the address to reserve, such as "192.168.10.0/24". */
  subnet?: string;
}

/**
 * `isOnline` and `isTracked` are passed in because they come from the list's live data and alert
 * settings. The row reads policies from the store itself.
 */
interface ClientRowProps {
  client: MergedClient;
  isOnline: boolean;
  isTracked: boolean;
  subtitleFormat?: ClientListParams['subtitleFormat'];
  onPress: () => void;
}

/** The row of a client, which also says where the client is blocked or limited. */
const ClientRow = ({ client, isOnline, isTracked, subtitleFormat, onPress }: ClientRowProps) => {
  const { text } = useThemeColors();
  const ssids = useAppSelector(slimSsidsSelector);
  const gateway = useAppSelector(qzDeviceSelector);
  const blocked = useAppSelector((state) => getBlockedNetworksForClient(state, { client }));
  const limited = useAppSelector((state) => getLimitedNetworksForClient(state, { client }));
  // The message below is only built if this text isn't empty, so a client without blocks gets no
  // "blocked on" line.
  const blocked_names = toList(getPolicyAffectedNetworkNames(ssids, gateway, blocked));
  // Turns each policy into a flag, since an entry can exist with the value `undefined`. `{ 1:
  // undefined, 2: policy }` becomes `{ 1: false, 2: true }`, which limits the client on SSID 2
  // only.
  const limitedOn = Object.fromEntries(
    Object.entries(limited.ssids).map(([number, policy]) => [number, policy !== undefined]),
  );
  const limited_names = toList(getPolicyAffectedNetworkNames(ssids, gateway, { ssids: limitedOn }));
  const name = clientName(client);
  return (
    <ClientListRow
      isOnline={isOnline}
      type={getClientIconTypeByOS(client.os)}
      usage={client.totalUsage}
      ip={client.ip ?? undefined}
      subtitleFormat={subtitleFormat}
      blockedMessage={blocked_names && t('BLOCKED_ON', { blocked_names })}
      limitedMessage={limited_names && t('LIMITED_ON', { limited_names })}
      onPress={onPress}
    >
      {isTracked ? (
        <View style={styles.tracked}>
          <KvoText screenStyles={styles.trackedName}>{name}</KvoText>
          <TavrinIcon name="tracked" size="s" color={text.heading.color} />
        </View>
      ) : (
        name
      )}
    </ClientListRow>
  );
};

/** The site's clients, to look at or to pick one from. */
const ClientsList = ({
  clients,
  isClientConnected,
  title,
  showCancelButton = false,
  showOnline = false,
  ssidNumber,
  blockedClients = false,
  subtitleFormat,
  detailsScreenOverride,
  onPressSave,
  skipModal = false,
  subnet,
}: ClientListParams & ConnectedClientsProps) => {
  const navigation = useNavigation<AnyNavigation>();
  const actions = useActions();
  const { cancelablePromise } = useCancelablePromise();
  const [, stopTrace] = usePerfTrace(PerfScreenNames.clientsListScreen);
  const searchText = useAppSelector((state) => searchTextState(state)(CLIENTS_SEARCH_KEY));
  // A set, because each rendered row looks up its MAC here. A client without a MAC is never marked
  // as tracked.
  const tracked = new Set(useAppSelector(getTrackedClientsList).map(({ mac }) => mac));
  const gateway = useAppSelector(qzDeviceSelector);
  // The effect depends on this flag and not on the gateway itself, so it runs again when a gateway
  // appears or disappears, but not each time its record is updated.
  const hasGateway = gateway !== undefined;
  // As an effect event, it reads the current gateway without making it a dependency.
  const report = useEffectEvent(() =>
    notifyNonOptional("param 'gateway' undefined for ClientsListScreen", gateway),
  );
  useEffect(() => void report(), [hasGateway]);

  // True from the start, since loading only begins in an effect after the first render. Otherwise
  // that render would pass for a finished load, and the table could show its empty state.
  const [reqPending, setReqPending] = useState(true);
  const [error, setError] = useState<unknown>(null);
  const isAnyKnown = useAppSelector(networkContainsClients);
  // The client whose address is being asked for. It is set only while the dialog is open, as the
  // dialog's visibility is derived from it.
  const [selectedDevice, setSelectedDevice] = useState<MergedClient>();
  const [selectedDeviceIp, setSelectedDeviceIp] = useState('');

  // Spreading `false` adds nothing, so a title or cancel button that wasn't asked for leaves the
  // screen's own options alone. A layout effect sets them before the screen is painted.
  useLayoutEffect(() => {
    navigation.setOptions({
      ...(title !== undefined && { title }),
      ...(showCancelButton && { headerLeft: () => <CancelButton onPress={navigation.goBack} /> }),
    });
  }, [navigation, title, showCancelButton]);

  // Serves the first load, pulling to refresh, and the retry in the error dialog. It returns the
  // outcome, error included, instead of throwing.
  const getData = async () => {
    setReqPending(true);
    // The request starts here, before the alert settings are asked for, so the two run side by
    // side. Only this one is awaited and decides when the loading state ends.
    const reading = blockedClients ? actions.getBlockedClients() : actions.getClients(ssidNumber);
    // These settings contain the tracked clients. If the request fails, only the icons of tracked clients are missing.
    actions.fetchAlertSettings().catch(() => {});
    const outcome = await cancelablePromise(allRead(reading));
    setReqPending(false);
    setError(outcome.error);
    // The trace ends only with a successful load, so a failed one doesn't count as the time the
    // screen took. At the end of a session there is no dialog, but the error is still kept for the
    // table.
    if (!outcome.error) void stopTrace();
    else if (!isSessionEnd(outcome.error)) showNetworkErrorWithRetry(getData);
    return outcome;
  };
  const start = useEffectEvent(getData);
  // Runs once per mount. A later change of `ssidNumber` or `blockedClients` doesn't load again by
  // itself.
  useEffect(() => void start(), []);

  // The order matters. The caller's work must succeed first: if it fails, the following steps are
  // skipped, so the dialog stays open with the chosen client. Then the dialog is closed, gets its
  // time to disappear, and the screen closes last. During that wait the full-screen spinner shows
  // instead of the dialog's own.
  const handingBack = useTask(async (client: MergedClient, ip: string) => {
    // The caller gets an empty string for a client without a MAC. `Promise.resolve` lets
    // `onPressSave` return either a plain value or a promise.
    await cancelablePromise(Promise.resolve(onPressSave?.(client.mac ?? '', clientName(client), ip)));
    setSelectedDevice(undefined);
    await cancelablePromise(new Promise((resolve) => setTimeout(resolve, CLOSING_TIME)));
    // The user may have left during the wait. Going back without this check would then close a
    // different screen.
    if (navigation.isFocused()) navigation.goBack();
  });

  // Chooses between three outcomes: hand back at once with an empty address, open the dialog, or
  // navigate. `skipModal` has no effect without `onPressSave`.
  const onPressRow = (client: MergedClient) => {
    if (onPressSave && skipModal) void handingBack.run(client, '');
    else if (onPressSave) {
      // Cleared before the dialog opens, so that an address entered for an earlier client isn't
      // handed back for this one.
      setSelectedDeviceIp('');
      setSelectedDevice(client);
    } else {
      // `params` is spread last, so an `id` in the override would replace the client's own.
      // Without an override, the client's details open.
      const { name = 'ClientDetails', params } = detailsScreenOverride ?? {};
      navigation.navigate(name, { id: client.id, ...params });
    }
  };

  // `isOnline` is added first because the filter and the row need it. If two of five clients are
  // connected, `showOnline` leaves those two; otherwise all five stay. `map` makes a new array, so
  // sorting in place doesn't reorder the `clients` prop.
  const rows = clients
    .map((client) => ({ ...client, isOnline: isClientConnected(client) }))
    .filter(({ isOnline }) => isOnline || !showOnline)
    .sort(networkFunctions.sortBy);
  return (
    <FullScreenContainerView>
      <KvoTable
        testID="CLIENTS_LIST"
        data={rows}
        hasSeparators
        {...ROWS_AT_A_TIME}
        keyExtractor={({ id }) => id}
        searchPlaceholder={t('SEARCH_PLACEHOLDER')}
        searchPrefill={searchText}
        onSearchChange={(text) => actions.setSearchText(CLIENTS_SEARCH_KEY, text)}
        onRefresh={getData}
        refreshing={reqPending}
        reading={{
          isSuccess: !reqPending && !error,
          isFetching: reqPending,
          error,
          refetch: getData,
          // During a search, the earlier list doesn't count as data: it may lack the client that the user searches for.
          data: (isAnyKnown && !searchText) || undefined,
        }}
        onPress={onPressRow}
        emptyComponent={
          <EmptyState>
            <EmptyStatePrimaryText>{t('EMPTY')}</EmptyStatePrimaryText>
          </EmptyState>
        }
        renderRow={({ onPress, ...client }) => (
          <ClientRow
            client={client}
            isOnline={client.isOnline ?? false}
            isTracked={client.mac !== undefined && tracked.has(client.mac)}
            subtitleFormat={subtitleFormat}
            onPress={onPress}
          />
        )}
      />
      <InputModal
        visible={selectedDevice !== undefined}
        title={`${t('RESERVE_IP_MODAL_TITLE')} ${selectedDevice ? clientName(selectedDevice) : ''}`}
        customInputComponent={
          <IPAddressTextInput
            cidrAddress={subnet}
            onAddressChange={(address) => setSelectedDeviceIp(address)}
          />
        }
        loading={handingBack.isPending}
        onPrimaryPress={() => selectedDevice && void handingBack.run(selectedDevice, selectedDeviceIp)}
        onExit={() => setSelectedDevice(undefined)}
      />
      <LoadingSpinner visible={handingBack.isPending && !selectedDevice} />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  tracked: { flexDirection: 'row', alignItems: 'center', columnGap: SPACING.small },
  trackedName: { flexShrink: 1 },
});

/**
 * The wrapper provides `clients` and `isClientConnected`, so whoever opens the screen passes only
 * `ClientListParams`.
 */
export const ClientsListScreen = withConnectedClients<ClientListParams>(ClientsList);

export default ClientsListScreen;
