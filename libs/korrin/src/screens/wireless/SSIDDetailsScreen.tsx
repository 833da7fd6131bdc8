/*
 * Shows one Wi-Fi network with its password, clients, access points, applications and visitors,
 * and lets the user delete it. `useSsidData` requests everything into the store, and the cards
 * read their parts from there through selectors instead of receiving loaded data. The period is
 * shared through the store as well: the picker sets it, which triggers a new load and changes what
 * the visitors card selects. The function that `useSsidData` returns also serves as the
 * pull-to-refresh handler. Deleting runs through `useDeletion`, whose `isDeleting` keeps the page
 * in place until it has finished.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { HiddenPWText } from '@korrin/components/HiddenPWText';
import { SettingsButton } from '@korrin/components/headerButtons';
import { ShowHidePasswordButton } from '@korrin/components/inputButtons';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { LocationAnalyticsSummaryCard } from '@korrin/components/LocationAnalyticsSummaryCard';
import { useScreenNavigation } from '@korrin/components/navigation';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { RefreshControlScrollView } from '@korrin/components/refresh';
import { renderLoading } from '@korrin/components/SummaryCard';
import { TopItemsList } from '@korrin/components/SummaryList';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { TimePicker } from '@korrin/components/TimePicker';
import { Touchable } from '@korrin/components/Touchable';
import { UsageRow } from '@korrin/components/UsageRow';
import { useCancelablePromise } from '@korrin/components/useCancelablePromise';
import { useDeletion } from '@korrin/components/useDeletion';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { centredContent } from '@korrin/design/centred';
import { CLIENTS, SPACING } from '@korrin/domain/constants';
import { calculateTimespanForPresence } from '@korrin/domain/dates';
import { showActionSheet, showNetworkErrorWithRetry } from '@korrin/domain/dialogs';
import { isSessionEnd } from '@korrin/domain/failures';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { getLocationAnalyticsProps } from '@korrin/domain/presenceCards';
import { sharedPassword } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { encryptedNetworkIdSelector } from '@korrin/store/selectors/organizations';
import { isLocationAnalyticsEnabled, timespanState } from '@korrin/store/selectors/preferences';
import { locationAnalyticsSummaryCardDataSelector } from '@korrin/store/selectors/presence';
import { clientsLoadingState, ssidUseblocksLoadingState } from '@korrin/store/selectors/root';
import { slimSsidsByIdSelector } from '@korrin/store/selectors/ssids';
import { applicationUsageSelector } from '@korrin/store/selectors/usage';
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SsidClientUsageSummary } from '../clients/SsidClientUsageSummary';
import { BroadcastingAccessPointsCard } from './BroadcastingAccessPointsCard';
import { DeletedNetwork } from './DeletedNetwork';
import { IconSectionHeader } from './IconSectionHeader';
import { ShareSSIDNameHeader } from './ShareSSIDNameHeader';
import { useHeldSsid } from './useHeldSsid';

const t = makeTranslator({ scope: 'SSID_DETAILS' });
const applications = makeTranslator({ scope: 'HOME.APPLICATIONS' });
const visitors = makeTranslator({ scope: 'LOCATION_ANALYTICS.SUMMARY_CARD' });

/**
 * The cap for the card; `onPressSeeAll` leads to the full list.
 */
const APPLICATIONS_SHOWN = 3;

interface SsidProps {
  ssidNumber: number;
  /**
   * Missing until the network is in the store. The cards hand it on to the screens they open,
   * while the applications are selected by `ssidNumber`.
   */
  ssidName?: string;
}

/** The applications with the highest usage on the Wi-Fi network. */
const ApplicationsCard = ({ ssidNumber, ssidName }: SsidProps) => {
  const { navigate } = useScreenNavigation();
  const rows = useAppSelector((state) => applicationUsageSelector(state, { ssidNumber }));
  const isLoading = useAppSelector(ssidUseblocksLoadingState);
  // Checked before the empty case, so that a list which is empty because it is still loading shows
  // a placeholder and the card doesn't vanish. A later reload also replaces the rows with the
  // placeholder.
  if (isLoading) return renderLoading();
  if (rows.length === 0) return null;
  return (
    <View style={styles.section}>
      <IconSectionHeader
        icon="applications"
        header={applications('TITLE')}
        subtitle={applications('SUBTITLE')}
      />
      <TopItemsList
        items={rows}
        maxItemsToDisplay={APPLICATIONS_SHOWN}
        onPressSeeAll={() => navigate('ApplicationUsageList', { ssidNumber, ssidName })}
        customRenderRow={({ id, children, usage, percent }) => (
          <UsageRow
            usage={usage}
            percent={percent}
            onPress={() => navigate('ApplicationUsageDetails', { applicationId: id, ssidName, ssidNumber })}
          >
            {children}
          </UsageRow>
        )}
      />
    </View>
  );
};

/** The visitors of the whole site, since the cloud doesn't count them for each Wi-Fi network. */
const VisitorsCard = ({ ssidName }: Pick<SsidProps, 'ssidName'>) => {
  const { navigate } = useScreenNavigation();
  const timespan = useAppSelector(timespanState);
  // The figures are selected for the same period that the card receives as `timespan`, so the two
  // have to come from one value.
  const presence = useAppSelector((state) => locationAnalyticsSummaryCardDataSelector(state, timespan));
  const isWanted = useAppSelector(isLocationAnalyticsEnabled);
  // Two separate reasons hide the card: location analytics is switched off in the preferences, or
  // the store holds no figures for this period.
  if (!isWanted || !presence) return null;
  return (
    <View style={styles.section}>
      <LocationAnalyticsSummaryCard
        {...getLocationAnalyticsProps({ name: ssidName }, presence)}
        timespan={timespan}
        onPress={() => navigate('LocationAnalytics', { ssidName })}
        header={
          <IconSectionHeader
            icon="people"
            header={visitors('HEADING')}
            subtitle={visitors('SUBHEADING')}
            context="visitorInfo"
          />
        }
      />
    </View>
  );
};

const PasswordRow = ({ psk }: { psk?: string | null }) => {
  // The password starts hidden whenever this row is mounted. The button receives the setter
  // itself, so the value it passes to `onPress` becomes the new state.
  const [isShown, setIsShown] = useState(false);
  return (
    <View style={styles.password}>
      <TavrinIcon name="lock" size="s" />
      <View style={styles.passwordText}>
        <HiddenPWText psk={psk} showPassword={isShown} />
      </View>
      <ShowHidePasswordButton onPress={setIsShown} />
    </View>
  );
};

/** Loads the screen's data, at first and whenever the period changes. Returns a function that loads it again. */
const useSsidData = (ssidNumber: number, networkId: string) => {
  const actions = useActions();
  const { cancelablePromise } = useCancelablePromise();
  const eid = useAppSelector(encryptedNetworkIdSelector);
  const timespan = useAppSelector(timespanState);
  // Reported from an effect that depends on `eid`, so a missing ID is reported when the value
  // changes and not on each render.
  useEffect(() => {
    notifyNonOptional("param 'encryptedId' undefined for SSIDDetails", eid);
  }, [eid]);

  // A failed request ends in a resolved `{ error }`, not in a rejection. The refresh control can
  // therefore see the failure from the result, and `void load()` leaves no unhandled rejection
  // behind.
  const getData = async () => {
    // Calculated anew on each call, so a refresh or a retry doesn't reuse the limits of an earlier
    // load.
    const { t0, t1 } = calculateTimespanForPresence(timespan);
    // All five requests start while this array is built, before anything is awaited, so they run
    // side by side. A missing `eid` is sent as an empty string and doesn't hold back the other
    // four.
    const work = [
      actions.getClients(ssidNumber),
      actions.getSsids(networkId),
      actions.getSsidUseblocks(networkId, eid ?? '', ssidNumber, timespan),
      actions.getPresenceData(t0, t1, timespan),
      actions.getWirelessSettings(networkId),
    ];
    // `Promise.all` rejects with the first failure, so several failing requests lead to one
    // dialog. The remaining requests aren't stopped by it. When the session has ended no retry is
    // offered, but the error is still returned to the caller.
    try {
      await cancelablePromise(Promise.all<unknown>(work));
      return undefined;
    } catch (error) {
      // `load` always uses the current period, which the user may have changed before pressing "Retry".
      if (!isSessionEnd(error)) showNetworkErrorWithRetry(() => void load());
      return { error };
    }
  };
  // `getData` is a new function on each render, so naming it as a dependency would reload the data
  // after each render. The effect event can be left out of the list and still reads the latest
  // values when it is called.
  const load = useEffectEvent(getData);
  // Loads on mount and again when the period, the network number or the site changes.
  useEffect(() => void load(), [timespan, ssidNumber, networkId]);
  return getData;
};

/** One Wi-Fi network: its password, its clients, and the applications that they use. */
const SSIDDetailsScreen = ({ ssidNumber }: { ssidNumber: number }) => {
  const navigation = useScreenNavigation();
  const { navigate } = navigation;
  const { deleteSsid, setTimespan } = useActions();
  const networkId = useRequiredNetworkId('SSIDDetails');
  const ssid = useAppSelector(slimSsidsByIdSelector)[ssidNumber];
  const { name, enabled, encryptionMode } = ssid ?? {};
  // Used twice below: for the password row and as the `passphrase` handed to the share screen.
  const passphrase = sharedPassword(ssid);
  // Undefined means that nothing is known yet, so just an explicit `false` counts as deleted.
  const isGone = useHeldSsid(ssidNumber)?.configured === false;
  const timespan = useAppSelector(timespanState);
  const isLoadingClients = useAppSelector(clientsLoadingState);
  // `remove` is what the confirmation runs. `isDeleting` locks the button, shows the spinner and
  // holds back the `DeletedNetwork` page.
  const { isDeleting, remove } = useDeletion(() => deleteSsid(networkId, ssidNumber));
  const refresh = useSsidData(ssidNumber, networkId);

  // The header belongs to the navigator, so its button has to be set through options. Depending on
  // `isGone` removes the settings button once the network is deleted, since `headerRight` then
  // returns false, which React draws as nothing.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () =>
        !isGone && <SettingsButton onPress={() => navigation.navigate('SSIDConfigure', { ssidNumber })} />,
    });
  }, [navigation, ssidNumber, isGone]);

  // The sheet has a single action, so index 0 marks "delete" as the destructive one. Nothing is
  // deleted until the user chooses it there.
  const showDeleteConfirmation = () =>
    showActionSheet([t('DELETE_NETWORK')], remove, {
      title: t('DELETE_CONFIRMATION'),
      destructiveButtonIndex: 0,
    });

  // The network can count as deleted in the store while the deletion started here is still
  // running. Without the check of `isDeleting`, the page and its spinner would be replaced by the
  // notice in the middle of that.
  if (isGone && !isDeleting) return <DeletedNetwork />;
  // Pressing the header does nothing until the network is loaded, because the share screen is
  // given `ssid`. The password row appears just for the authentication mode 'psk'. The picker's
  // value is ignored if it is zero or missing, so the stored period stays as it was. The refresh
  // indicator follows the loading of the clients alone, so it can disappear while other requests
  // are still running.
  return (
    <FullScreenContainerView>
      <RefreshControlScrollView
        onRefresh={refresh}
        refreshing={isLoadingClients}
        contentContainerStyle={[centredContent, styles.content]}
      >
        <Touchable onPress={() => ssid && navigate('SSIDShare', { name, encryptionMode, passphrase, ssid })}>
          <View>
            <ShareSSIDNameHeader name={name} enabled={enabled} />
          </View>
        </Touchable>
        {ssid?.authMode === 'psk' && <PasswordRow psk={passphrase} />}
        <TimePicker timespan={timespan} setTimespan={(seconds) => seconds && setTimespan(seconds)} />
        <View style={styles.section}>
          <IconSectionHeader
            icon="mobile"
            header={capitalizeFirstLetter(I18n.t(CLIENTS))}
            subtitle={I18n.t('HOME.DEVICES.SUBTITLE')}
            context="deviceInfo"
          />
          <SsidClientUsageSummary
            filter={CUSTOM_FILTERS.SSID_CLIENTS(ssidNumber)}
            ssidNumber={ssidNumber}
            navigate={navigate}
          />
        </View>
        <View style={styles.section}>
          <BroadcastingAccessPointsCard
            ssidNumber={ssidNumber}
            onPress={() => navigate('AccessPointAvailability', { ssidNumber })}
          />
        </View>
        <ApplicationsCard ssidNumber={ssidNumber} ssidName={name} />
        <VisitorsCard ssidName={name} />
        <View style={styles.delete}>
          <RoundedButton
            buttonType={ButtonType.destructive}
            disabled={isDeleting}
            onPress={showDeleteConfirmation}
          >
            {t('DELETE_NETWORK')}
          </RoundedButton>
        </View>
      </RefreshControlScrollView>
      <LoadingSpinner visible={isDeleting} />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  content: { paddingBottom: SPACING.extraLarge },
  password: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: SPACING.default },
  passwordText: { flex: 1, alignItems: 'flex-start', marginHorizontal: SPACING.small },
  section: { marginTop: SPACING.large, marginHorizontal: SPACING.default },
  delete: { marginTop: SPACING.extraLarge, marginHorizontal: SPACING.default },
});

export default SSIDDetailsScreen;
