import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentOrganizationId } from '@korrin/store/session';

const scopes = { AlertsSettings: 'ALERT_SETTINGS', FirmwareUpgrade: 'FIRMWARE_UPDATES' } as const;

export interface NetworkSelectionParams {
  /** The screen that sets something for the chosen network. */
  opens: keyof typeof scopes;
}

/** Chooses one of the company's networks, and leaves the current one as it is. */
const NetworkSelectionScreen = () => {
  const { opens } = useScreenParams<'NetworkSelection'>();
  const { navigate } = useNewerNavigation();
  const { data, isLoading } = useOrgNetworks({ organizationId: useCurrentOrganizationId() });
  return (
    <Screen.View>
      <List.FlashList
        label={I18n.t(`${scopes[opens]}.SELECT_NETWORK`)}
        data={data}
        loading={isLoading}
        getItemData={({ id, name }) => ({ title: name, onPress: () => navigate(opens, { networkId: id }) })}
        emptyState={{ title: I18n.t(`${scopes[opens]}.EMPTY`) }}
      />
    </Screen.View>
  );
};

export default NetworkSelectionScreen;
