import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { I18n } from '@korrin/i18n/translator';
import { openAtNetwork } from '@korrin/store/actions/openRoute';
import { useAppDispatch } from '@korrin/store/hooks';
import { useCurrentOrganizationId } from '@korrin/store/session';

/** Screens that get the chosen site as a param. The current site stays the same. */
const told = { AlertsSettings: 'ALERT_SETTINGS', FirmwareUpgrade: 'FIRMWARE_UPDATES' } as const;

const isTold = (opens: string): opens is keyof typeof told => opens in told;

export interface NetworkSelectionParams {
  /** The screen to open next. The chosen site becomes the current one, except for the screens in `told`. */
  opens:
    | keyof typeof told
    | 'MonitorTab'
    | 'LimitedBlockedClients'
    | 'ApplicationUsageList'
    | 'DevicesList'
    | 'OlderScreens';
  params?: object;
}

/** Lets the user choose one of the company's sites. */
const NetworkSelectionScreen = () => {
  const { opens, params } = useScreenParams<'NetworkSelection'>();
  const { navigate, goBack } = useNewerNavigation();
  const dispatch = useAppDispatch();
  const reading = useOrgNetworks({ organizationId: useCurrentOrganizationId() });
  const scope = isTold(opens) ? told[opens] : 'ALERT_SETTINGS';
  const open = (networkId: string) => {
    if (isTold(opens)) return navigate(opens, { networkId });
    // Older screens open above the tabs. Go back first, so that this list isn't shown again when they close.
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
