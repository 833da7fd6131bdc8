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
  /** The screen that opens next. Those above are told the chosen network; for any other one it becomes the current network. */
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
  const { navigate, goBack } = useNewerNavigation();
  const dispatch = useAppDispatch();
  const reading = useOrgNetworks({ organizationId: useCurrentOrganizationId() });
  const scope = isTold(opens) ? told[opens] : 'ALERT_SETTINGS';
  const open = (networkId: string) => {
    if (isTold(opens)) return navigate(opens, { networkId });
    // These lie over the tabs and close to where the user was before this question.
    if (opens === 'OlderScreens') goBack();
    dispatch(openAtNetwork(networkId, opens, params));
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
