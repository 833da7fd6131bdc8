/*
 * Shows the Wi-Fi networks and the VLANs of the current site in one table, and offers to add more.
 * `useNetworkReadings` starts the loads and returns their readings, which decide about the footer
 * for failed parts, the refresh state and the badge on the tab. The Wi-Fi rows come from the
 * store, the VLAN rows from a query. The hardware decides what can be added: access points allow
 * Wi-Fi networks, a gateway allows VLANs, and with both an action sheet asks.
 */
import { useVlans } from '@korrin/api/resources/vlans';
import { FullScreenContainerView } from '@korrin/components/containers';
import { AddButton, ExportButton, HeaderButtonGroup } from '@korrin/components/headerButtons';
import { KvoTable } from '@korrin/components/KvoTable';
import { NextStepsMessage } from '@korrin/components/NextStepsMessage';
import { useScreenNavigation } from '@korrin/components/navigation';
import { useReading } from '@korrin/components/useReading';
import { Waiting } from '@korrin/components/Waiting';
import { showActionSheet, showAlert } from '@korrin/domain/dialogs';
import { allRead, failedOf } from '@korrin/domain/readings';
import { getSSIDtoAdd, listedSsids, maxSsidsMessage } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { areDevicesRead, hasQWDevices, hasQZDevices } from '@korrin/store/selectors/devices';
import { slimSsidsSelector } from '@korrin/store/selectors/ssids';
import { setBottomBarTab, useCurrentNetworkId } from '@korrin/store/session';
import { useHasAlphaFeatures } from '@korrin/store/useNFOs';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useEffect, useLayoutEffect, useState } from 'react';
import type { ClientCounts } from './clientCounts';
import { NoSite } from './EmptyHome';
import { WiredNetworkRow, WirelessNetworkRow } from './NetworkRows';
import { readTemplate } from './templates/templateFile';
import { useHomeContent } from './useHomeContent';
import { withClientCounts } from './withClientCounts';

const t = makeTranslator({ scope: 'NETWORK_CREATION' });

const TAB = 'NetworksStack';
const badgeStyle = { backgroundColor: LEGACY_COLORS.badStatus };

/** Reads the hardware, the Wi-Fi networks and the VLANs. Also loads schedules and VPN settings, but ignores their failures. */
const useNetworkReadings = () => {
  const networkId = useCurrentNetworkId();
  const actions = useActions();
  const hasGateway = useAppSelector(hasQZDevices);
  const hardware = useReading(
    () => actions.loadNodesAndStatuses(networkId ?? ''),
    networkId,
    useAppSelector(areDevicesRead),
  );
  const ssids = useReading(async () => {
    // Awaited on its own, so that a failure here fails the reading. The loads below start only
    // afterwards, and the reading counts as fetching until all three have settled.
    await actions.getSsids(networkId ?? '');
    await Promise.allSettled([
      actions.getSSIDSchedulesForCurrentNetwork(),
      actions.fetchIpsecVPNSettings(),
      actions.fetchAllSiteToSiteVPNSettings(),
    ]);
  }, networkId);
  const vlans = useVlans({ networkId }, { enabled: hasGateway });
  // Without a gateway the VLAN query is disabled and wouldn't succeed, so including it would keep
  // `isKnown` false for good. Its data is left out too, so VLANs from the cache don't appear.
  return {
    vlans: hasGateway ? vlans.data : undefined,
    readings: [hardware, ssids, ...(hasGateway ? [vlans] : [])],
  };
};

/** The Wi-Fi networks and the VLANs of the site. */
const NetworksList = ({ clientCounts }: { clientCounts?: ClientCounts }) => {
  const navigation = useScreenNavigation();
  const dispatch = useAppDispatch();
  const ssids = useAppSelector(slimSsidsSelector);
  const hasAccessPoints = useAppSelector(hasQWDevices);
  const hasGateway = useAppSelector(hasQZDevices);
  const hasAlphaFeatures = useHasAlphaFeatures();
  const { vlans = [], readings } = useNetworkReadings();

  // Each row has either `ssid` or `vlan`, and `renderRow` picks the component by that. The
  // prefixes keep the keys unique: network 1 and VLAN 1 become `wireless1` and `wired1`.
  const rows = [
    ...listedSsids(ssids).map((ssid) => ({ key: `wireless${ssid.number}`, ssid, vlan: undefined })),
    ...vlans.map((vlan) => ({ key: `wired${vlan.id}`, ssid: undefined, vlan })),
  ];
  const isEmpty = rows.length === 0;
  const content = useHomeContent(readings.some(({ isFetching }) => isFetching));
  const canHaveNetworks = hasAccessPoints || hasGateway;
  const unread = failedOf(readings);
  // Also false during a refresh, so nothing is concluded from a list that is still changing.
  const isKnown = readings.every(({ isSuccess, isFetching }) => isSuccess && !isFetching);
  const [isComplete, setIsComplete] = useState(false);
  // Setting state while rendering is fine here because the condition is false on the next pass.
  // The flag never returns to false while the screen is mounted.
  if (isKnown && !isComplete) setIsComplete(true);

  useEffect(() => {
    // The tab keeps its present badge while the readings are incomplete, and also if the list is
    // empty but there is no hardware to add a network to.
    if (!isKnown || (isEmpty && !canHaveNetworks)) return;
    dispatch(isEmpty ? setBottomBarTab(TAB, '!', badgeStyle) : setBottomBarTab(TAB));
  }, [dispatch, isKnown, isEmpty, canHaveNetworks]);

  const addWireless = () => {
    // A result of 0 or more is a place for a new network, so 0 must not be treated as "none". A
    // negative result means that the maximum is reached.
    if (getSSIDtoAdd(ssids) >= 0) navigation.navigate('CreateSSID');
    else showAlert(I18n.t('MAX_SSIDS_ERROR.TITLE'), maxSsidsMessage());
  };
  const addWired = () => navigation.navigate('ConfigureVlan');
  const addFromFile = async () => {
    const importedNetworks = await readTemplate();
    // Without a result from the file the user simply stays on the list.
    if (importedNetworks) navigation.navigate('ImportTemplate', { importedNetworks });
  };
  const add = () => {
    // With only one kind of hardware there is nothing to ask. Importing from a file is therefore
    // offered only if the site has both kinds.
    if (!hasGateway) return addWireless();
    if (!hasAccessPoints) return addWired();
    // Text and action stay paired because the sheet reports just an index: 0 adds a Wi-Fi network,
    // 1 a VLAN and 2, if present, imports a file.
    const choices: [string, () => unknown][] = [
      [t('WIRELESS'), addWireless],
      [t('WIRED'), addWired],
    ];
    if (hasAlphaFeatures) choices.push([t('IMPORT'), addFromFile]);
    showActionSheet(
      choices.map(([text]) => text),
      (index) => choices[index][1](),
      { title: t('CHOOSE') },
    );
  };

  useLayoutEffect(() => {
    const buttons = () => (
      <HeaderButtonGroup>
        {hasAlphaFeatures && <ExportButton onPress={() => navigation.navigate('ExportTemplate')} />}
        <AddButton onPress={add} />
      </HeaderButtonGroup>
    );
    // The buttons hold on to the `add` they were given, which sees the networks and hardware of
    // its render. That's why `add` is a dependency: an old one would check the maximum against an
    // outdated list.
    navigation.setOptions({ headerRight: canHaveNetworks ? buttons : undefined });
  }, [navigation, canHaveNetworks, hasAlphaFeatures, add]);

  const emptyState = () => {
    // Checked before the hardware, since a company without a site would otherwise get the message
    // about hardware.
    if (content === 'noSite') return <NoSite />;
    if (!canHaveNetworks) return <NextStepsMessage message={I18n.t('SSID_EMPTY_STATE_NO_QW.MESSAGE')} />;
    return (
      <NextStepsMessage
        message={I18n.t('SSID_EMPTY_STATE.MESSAGE')}
        buttonText={I18n.t('SSID_EMPTY_STATE.BUTTON')}
        onPress={add}
      />
    );
  };
  return (
    <FullScreenContainerView>
      <KvoTable
        testID="NETWORKS_LIST.TABLE"
        data={rows}
        keyExtractor={({ key }) => key}
        reading={readings}
        ListEmptyComponent={emptyState()}
        // Shows that some rows couldn't be loaded. After the first complete load, the table itself reports a failed refresh.
        ListFooterComponent={unread.length > 0 && !isComplete ? <Waiting reading={unread} /> : null}
        onRefresh={() => allRead(...readings.map(({ refetch }) => refetch()))}
        refreshing={readings.some(({ isFetching }) => isFetching)}
        renderRow={({ ssid, vlan }, index) =>
          ssid ? (
            <WirelessNetworkRow ssid={ssid} idx={index} clientCounts={clientCounts} />
          ) : (
            <WiredNetworkRow vlan={vlan} />
          )
        }
      />
    </FullScreenContainerView>
  );
};

export default withClientCounts(NetworksList);
