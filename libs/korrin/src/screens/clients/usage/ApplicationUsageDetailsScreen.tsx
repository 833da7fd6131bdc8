/*
 * Shows how much traffic one application causes and which clients use it, for the whole site or
 * for one Wi-Fi network. `useApplication` reads the clients, the overall traffic and the
 * application's own traffic from the store, and requests them when the screen opens or the user
 * refreshes. The responses reach the screen through the store's selectors, while `load` itself
 * returns just the error. Each opening has its own `visit` object, which lets a late response be
 * recognised as no longer wanted. The components above the screen turn the results into a header,
 * a chart card and a client list.
 */
import { workFor } from '@korrin/api/belonging';
import { FullScreenContainerView } from '@korrin/components/containers';
import { DetailsHeader } from '@korrin/components/DetailsHeader';
import { SetUsageButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { RefreshControlScrollView } from '@korrin/components/refresh';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { SummaryList } from '@korrin/components/SummaryList';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { Touchable } from '@korrin/components/Touchable';
import { UsageRow } from '@korrin/components/UsageRow';
import { useCancelablePromise } from '@korrin/components/useCancelablePromise';
import { centredContent } from '@korrin/design/centred';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { PerfScreenNames, usePerfTrace } from '@korrin/design/screenTraces';
import { CLIENTS, SPACING } from '@korrin/domain/constants';
import { showNetworkErrorWithRetry } from '@korrin/domain/dialogs';
import { isSessionEnd } from '@korrin/domain/failures';
import { ALL_SSIDS } from '@korrin/domain/homeSsid';
import { allRead } from '@korrin/domain/readings';
import { ApplicationTypes, RUSAGE_KEY } from '@korrin/domain/rusage';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import {
  type ApplicationClient,
  counterSetsState,
  makeClientsByApplicationForSSIDSelector,
  makeClientsByApplicationSelector,
} from '@korrin/store/selectors/clients';
import { networkUseblocksSelector } from '@korrin/store/selectors/networkSettings';
import { getNetworkTimezone } from '@korrin/store/selectors/organizations';
import {
  applicationUseblocksLoadingState,
  networkUseblocksLoadingState,
  ssidUseblocksLoadingState,
} from '@korrin/store/selectors/root';
import { applicationUseblocksSelector, ssidUseblocksState } from '@korrin/store/selectors/usage';
import { useEffect, useEffectEvent, useLayoutEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { ApplicationUsageCard } from './ApplicationUsageCard';
import { useUsageSource } from './useUsageSource';

/**
 * Covers the texts of the client card. The header and the usage card take theirs from other
 * scopes.
 */
const t = makeTranslator({ scope: 'TOP_CLIENTS' });

/**
 * Names this screen both to `useUsageSource` and in the report about the timezone.
 */
const SCREEN = 'ApplicationUsageDetailsScreen';
/**
 * The upper limit for rows in the client card. Of 25 clients, the first 10 in the selector's order
 * are shown; of 4, all 4.
 */
const CLIENTS_SHOWN = 10;

export interface ApplicationUsageDetailsParams {
  /** The id of the rule by which the cloud counts the application's traffic. */
  applicationId?: string;
  /**
   * Left out for the whole site. A network may have the number 0, so the code compares with
   * `undefined` or uses `Number.isInteger` instead of testing for a truthy value.
   */
  ssidNumber?: number;
  ssidName?: string;
}

/** Returns the application's name, or the app's own text for traffic that the cloud can't assign to an application. */
const titleOf = (name: string | undefined): string => {
  // These two names are constants to compare with, not texts to display, so they are swapped for
  // translated ones.
  if (name === ApplicationTypes.miscSecWeb) return I18n.t('APPLICATION_NAME_SWAPS.MISC_SEC_WEB');
  if (name === ApplicationTypes.miscWeb) return I18n.t('APPLICATION_NAME_SWAPS.MISC_WEB');
  // An empty name is treated like a missing one. This also covers the time before the counter sets
  // are in the store.
  return name || I18n.t('APPLICATION_USAGE.UNKNOWN');
};

/**
 * The link to the Wi-Fi network needs both the name, which it displays, and the number, which it
 * passes on to `SSIDDetails`. If either is missing, `CustomHeader` is `undefined` and the header
 * has just the title.
 */
const ApplicationHeader = ({
  title,
  ssidName,
  ssidNumber,
}: { title: string } & ApplicationUsageDetailsParams) => {
  const { navigate } = useScreenNavigation();
  const { primary } = useThemeColors().navigation;
  return (
    <DetailsHeader
      testID="APPLICATION_DETAILS.HEADER"
      description={title}
      CustomHeader={
        ssidName && ssidNumber !== undefined ? (
          <Touchable transparentBackground onPress={() => navigate('SSIDDetails', { ssidNumber })}>
            <View style={styles.ssid}>
              <TavrinIcon name="wifi" size="xs" color={primary} />
              <KvoText textStyle="small" screenStyles={{ color: primary }}>
                {ssidName}
              </KvoText>
            </View>
          </Touchable>
        ) : undefined
      }
    />
  );
};

const TopClients = ({ clients, loading }: { clients: readonly ApplicationClient[]; loading: boolean }) => {
  const { navigate } = useScreenNavigation();
  const words = { client_word: I18n.t(CLIENTS) };
  // The empty card gets `loading` as well, because an empty list may simply mean that the clients
  // haven't arrived yet.
  if (clients.length === 0) {
    return (
      <SummaryCard testID="TOP_CLIENTS.NONE" heading={t('TITLE', words)} loading={loading}>
        <KvoText textStyle="secondary">{t('NO_CLIENTS', words)}</KvoText>
      </SummaryCard>
    );
  }
  // The list keeps the order in which it receives the clients, so `slice` takes the top ones only
  // if the selector has sorted them by usage.
  return (
    <SummaryList
      heading={t('TITLE', words)}
      contentRows={clients.slice(0, CLIENTS_SHOWN)}
      loading={loading}
      disableBottomBorder
      customRenderRow={({ id, children, usage, percent }) => (
        <UsageRow
          usage={usage}
          percent={percent}
          color="applicationDetailsClientBar"
          onPress={() => navigate('ClientDetails', { id })}
        >
          {children}
        </UsageRow>
      )}
    />
  );
};

/** Returns what the store contains about the application, and loads what is missing. */
const useApplication = ({ applicationId = '', ssidNumber }: ApplicationUsageDetailsParams) => {
  const actions = useActions();
  const { cancelablePromise } = useCancelablePromise();
  const { networkId, eid, timespan } = useUsageSource(SCREEN);
  // Decides which traffic the application is compared with, and which request loads it. The
  // selectors for both cases run in each render, as hooks can't be called conditionally.
  const isWholeSite = !Number.isInteger(ssidNumber);
  // A missing number becomes `ALL_SSIDS`. A filter of 0 or more selects the clients of that
  // network, and a negative one selects the clients without regard to the network.
  const filter = ssidNumber ?? ALL_SSIDS;
  // Kept between renders, since a selector caches its last result.
  const selectClients = useMemo(
    () =>
      filter >= 0 ? makeClientsByApplicationForSSIDSelector(filter) : makeClientsByApplicationSelector(),
    [filter],
  );
  const clients = useAppSelector((state) => selectClients(state, { applicationId }));
  const ofNetwork = useAppSelector(networkUseblocksSelector);
  const ofSsid = useAppSelector((state) => ssidUseblocksState(state, { ssidNumber }));
  const whole = isWholeSite ? ofNetwork : ofSsid;
  const application = useAppSelector((state) => applicationUseblocksSelector(state, { applicationId }));
  const [, stopTrace] = usePerfTrace(PerfScreenNames.applicationUsageDetailsScreen);

  // Identifies the current opening of the screen for one network, application and SSID. A ref is
  // used so that replacing the object doesn't cause a render.
  const visit = useRef({ isOver: false });
  const load = async (isForced: boolean) => {
    // The store contains the traffic of one application. A late response must not replace that of the application opened next.
    const { isWanted, ...period } = workFor('period');
    // Taken before the first `await`. The effect may put a new object into the ref while the
    // requests run, and this load must go on asking about the visit that started it.
    const own = visit.current;
    // A response counts only while this visit lasts and the `isWanted` from `workFor` agrees. The
    // other fields of `period` are passed on unchanged.
    const belongsTo = { ...period, isWanted: () => !own.isOver && isWanted() };
    const source = whole?.rusage_src?.[RUSAGE_KEY]?.[applicationId] ?? '';
    // An entry is `false` where the store already has the data and nothing forces a reload. With
    // clients and overall traffic present, `load(false)` yields `[false, false, request]`, while
    // `load(true)` yields three requests.
    const work = [
      (isForced || clients.length === 0) && actions.getClientsAndUseblocks(timespan, filter),
      (isForced || !whole) &&
        (isWholeSite
          ? actions.getNetworkUseblocks(networkId, eid, timespan)
          : actions.getSsidUseblocks(networkId, eid, filter, timespan)),
      // Always loaded, since the store doesn't say to which Wi-Fi network the application's traffic belongs.
      actions.getRuleUseblocks(eid, networkId, [applicationId], [source], timespan, filter, belongsTo),
    ];
    // The requests run side by side, and a failure comes back as `error` in the result.
    const { error } = await cancelablePromise(allRead(...work));
    // The end of the session gets no retry dialog here. A retry forces all three requests,
    // including those that were skipped or succeeded the first time.
    if (error && !isSessionEnd(error)) showNetworkErrorWithRetry(() => void load(true));
    // Reached after a reported failure too, so that the trace doesn't stay open.
    void stopTrace();
    return { error };
  };
  // An effect event sees the latest props and store values without being a dependency. Otherwise
  // each change of `whole` or `clients`, which the load itself brings about, could start another
  // load.
  const open = useEffectEvent(() => load(false));
  // The new visit must be in the ref before `open` runs, since `load` reads it from there. The
  // cleanup marks the old visit as over when the network, application or SSID changes or the
  // screen closes, and from then on its `isWanted` returns false.
  useEffect(() => {
    const own = { isOver: false };
    visit.current = own;
    void open();
    return () => {
      own.isOver = true;
    };
  }, [networkId, applicationId, ssidNumber]);
  // Pulling to refresh forces all requests, unlike opening the screen.
  return { clients, whole, application, timespan, refresh: () => load(true) };
};

/** The clients that use an application, and its share of all traffic. */
const ApplicationUsageDetailsScreen = (params: ApplicationUsageDetailsParams) => {
  const { applicationId = '', ssidName } = params;
  const navigation = useScreenNavigation();
  const { clients, whole, application, timespan, refresh } = useApplication(params);
  // The name comes from the counter sets and not from the route, so each step is optional: until
  // they are loaded, `titleOf` gets `undefined`.
  const name = useAppSelector(counterSetsState)[RUSAGE_KEY]?.rules?.[applicationId]?.name;
  const timezone = useAppSelector(getNetworkTimezone);
  // One running request of the three is enough to show the card as loading, whichever of the two
  // overall figures it displays.
  const isLoadingUsage = useAppSelector((state) =>
    [networkUseblocksLoadingState, ssidUseblocksLoadingState, applicationUseblocksLoadingState].some(
      (isLoading) => isLoading(state),
    ),
  );
  // Kept apart from the usage flags, so the client card can finish while the chart is still
  // loading, and the other way round.
  const isLoadingClients = useAppSelector(({ loading }) => loading.clientsAndUseBlocksFetching);
  // As an effect that depends on `timezone`, the check isn't repeated by renders that leave the
  // timezone as it was.
  useEffect(() => {
    notifyNonOptional(`param 'timezone' undefined for ${SCREEN}`, timezone);
  }, [timezone]);
  // A layout effect puts the button into the header before the screen is painted.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => <SetUsageButton onPress={() => navigation.navigate('SetUsage')} />,
    });
  }, [navigation]);

  const title = titleOf(name);
  // The usage card needs `whole` and is left out until the store has it. The header and the client
  // card are shown regardless.
  return (
    <FullScreenContainerView>
      <RefreshControlScrollView
        testID="APPLICATION_DETAIL_SCROLL_VIEW"
        contentContainerStyle={[centredContent, styles.content]}
        onRefresh={refresh}
      >
        <ApplicationHeader title={title} {...params} />
        {whole && (
          <ApplicationUsageCard
            applicationName={title}
            application={application}
            whole={whole}
            loading={isLoadingUsage}
            {...{ ssidName, timespan, timezone }}
          />
        )}
        <TopClients clients={clients} loading={isLoadingClients} />
      </RefreshControlScrollView>
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  content: { paddingVertical: SPACING.default, rowGap: SPACING.small },
  ssid: { flexDirection: 'row', alignItems: 'center', columnGap: SPACING.meager },
});

export default ApplicationUsageDetailsScreen;
