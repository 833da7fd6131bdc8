import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { I18n } from '@korrin/i18n/translator';
import { openAtNetwork } from '@korrin/store/actions/openRoute';
import { useAppDispatch } from '@korrin/store/hooks';
import { useCurrentOrganizationId } from '@korrin/store/session';

/** Screens that are told which network they are about, and leave the current one as it is. */
const told = { AlertsSettings: 'ALERT_SETTINGS', FirmwareUpgrade: 'FIRMWARE_UPDATES' } as const;

const isTold = (opens: string): opens is keyof typeof told => opens in told;

export interface NetworkSelectionParams {
  /** The screen that the network is chosen for. Any other but those above shows the current one, which it becomes. */
  opens:
    | keyof typeof told
    | 'MonitorTab'
    | 'LimitedBlockedClients'
    | 'ApplicationUsageList'
    | 'DevicesList'
    | 'OlderScreens';
  params?: object;
}

/** Chooses one of the company's networks. */
const NetworkSelectionScreen = () => {
  const { opens, params } = useScreenParams<'NetworkSelection'>();
  const { navigate } = useNewerNavigation();
  const dispatch = useAppDispatch();
  const reading = useOrgNetworks({ organizationId: useCurrentOrganizationId() });
  const scope = isTold(opens) ? told[opens] : 'ALERT_SETTINGS';
  const open = (networkId: string) => {
    if (isTold(opens)) navigate(opens, { networkId });
    else dispatch(openAtNetwork(networkId, opens, params));
  };
  return (
    <Screen.View>
      <List.FlashList
        reading={reading}
        label={I18n.t(`${scope}.SELECT_NETWORK`)}
        data={reading.data}
        loading={reading.isLoading}
        getItemData={({ id, name }) => ({ title: name, onPress: () => open(id) })}
        emptyState={{ title: I18n.t(`${scope}.EMPTY`) }}
      />
    </Screen.View>
  );
};

export default NetworkSelectionScreen;
