import { useVlans } from '@korrin/api/resources/vlans';
import { FullScreenContainerView } from '@korrin/components/containers';
import { AddButton, ExportButton, HeaderButtonGroup } from '@korrin/components/headerButtons';
import { KvoTable } from '@korrin/components/KvoTable';
import { NextStepsMessage } from '@korrin/components/NextStepsMessage';
import { useScreenNavigation } from '@korrin/components/navigation';
import { showActionSheet, showAlert } from '@korrin/domain/dialogs';
import { getSSIDtoAdd, listedSsids } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { hasQWDevices, hasQZDevices } from '@korrin/store/selectors/devices';
import { slimSsidsSelector } from '@korrin/store/selectors/ssids';
import { setBottomBarTab, useCurrentNetworkId } from '@korrin/store/session';
import { useHasAlphaFeatures } from '@korrin/store/useNFOs';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type { ClientCounts } from './clientCounts';
import { WiredNetworkRow, WirelessNetworkRow } from './NetworkRows';
import { pickExportedFile, processFile } from './templates/templateFile';
import { withClientCounts } from './withClientCounts';

const t = makeTranslator({ scope: 'NETWORK_CREATION' });
const importText = makeTranslator({ scope: 'IMPORT_EXPORT_NETWORKS.IMPORT' });

const TAB = 'NetworksStack';
const badgeStyle = { backgroundColor: LEGACY_COLORS.badStatus };

/** Reads what the list and the screens behind it show, each time that the network changes. */
const useNetworkRefresh = () => {
  const networkId = useCurrentNetworkId();
  const actions = useActions();
  const [isLoading, setIsLoading] = useState(true);
  const latest = useRef(0);
  const refresh = async () => {
    latest.current += 1;
    const own = latest.current;
    setIsLoading(true);
    try {
      await actions.getSsids(networkId ?? '');
      await actions.getSSIDSchedulesForCurrentNetwork();
      await actions.fetchIpsecVPNSettings();
      await actions.fetchAllSiteToSiteVPNSettings();
    } catch {
      // The rows show what the store holds.
    }
    if (own === latest.current) setIsLoading(false);
  };
  const start = useEffectEvent(refresh);
  useEffect(() => {
    void start();
  }, [networkId]);
  return { isLoading, refresh };
};

/** Lets the user choose a template; tells what is wrong with a file that is none. */
const readTemplate = async () => {
  const text = await pickExportedFile().catch(() => undefined);
  if (text === null) return undefined;
  const template = text === undefined ? undefined : processFile(text);
  if (!template) showAlert('ERROR', importText(text === undefined ? 'FILE_READ_ERROR' : 'PARSE_ERROR'));
  return template;
};

/** The Wi-Fi networks and the VLANs of the site. */
const NetworksList = ({ clientCounts }: { clientCounts?: ClientCounts }) => {
  const navigation = useScreenNavigation();
  const dispatch = useAppDispatch();
  const ssids = useAppSelector(slimSsidsSelector);
  const hasAccessPoints = useAppSelector(hasQWDevices);
  const hasGateway = useAppSelector(hasQZDevices);
  const hasAlphaFeatures = useHasAlphaFeatures();
  const vlans = useVlans({ networkId: useCurrentNetworkId() });
  const { isLoading, refresh } = useNetworkRefresh();

  const rows = [
    ...listedSsids(ssids).map((ssid) => ({ key: `wireless${ssid.number}`, ssid, vlan: undefined })),
    ...(hasGateway ? (vlans.data ?? []) : []).map((vlan) => ({
      key: `wired${vlan.id}`,
      ssid: undefined,
      vlan,
    })),
  ];
  const isEmpty = rows.length === 0;
  const canHaveNetworks = hasAccessPoints || hasGateway;
  const isKnown = !isLoading && !(isEmpty && hasGateway && vlans.isLoading);

  useEffect(() => {
    if (!isKnown || (isEmpty && !canHaveNetworks)) return;
    dispatch(isEmpty ? setBottomBarTab(TAB, '!', badgeStyle) : setBottomBarTab(TAB));
  }, [dispatch, isKnown, isEmpty, canHaveNetworks]);

  const addWireless = () => {
    if (getSSIDtoAdd(ssids) >= 0) navigation.navigate('CreateSSID');
    else showAlert(I18n.t('MAX_SSIDS_ERROR.TITLE'), I18n.t('MAX_SSIDS_ERROR.MESSAGE'));
  };
  const addWired = () => navigation.navigate('ConfigureVlan');
  const addFromFile = async () => {
    const importedNetworks = await readTemplate();
    if (importedNetworks) navigation.navigate('ImportTemplate', { importedNetworks });
  };
  const add = () => {
    if (!hasGateway) return addWireless();
    if (!hasAccessPoints) return addWired();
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
    navigation.setOptions({ headerRight: canHaveNetworks ? buttons : undefined });
  }, [navigation, canHaveNetworks, hasAlphaFeatures, add]);

  if (isEmpty && isKnown) {
    return (
      <FullScreenContainerView>
        {canHaveNetworks ? (
          <NextStepsMessage
            message={I18n.t('SSID_EMPTY_STATE.MESSAGE')}
            buttonText={I18n.t('SSID_EMPTY_STATE.BUTTON')}
            onPress={add}
          />
        ) : (
          <NextStepsMessage message={I18n.t('SSID_EMPTY_STATE_NO_QW.MESSAGE')} />
        )}
      </FullScreenContainerView>
    );
  }
  return (
    <FullScreenContainerView>
      <KvoTable
        testID="NETWORKS_LIST.TABLE"
        data={rows}
        keyExtractor={({ key }) => key}
        onRefresh={refresh}
        refreshing={isLoading || vlans.isFetching}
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
