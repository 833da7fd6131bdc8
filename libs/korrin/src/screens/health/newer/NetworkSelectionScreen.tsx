import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { useNewerNavigation } from '@korrin/components/navigation';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentOrganizationId } from '@korrin/store/session';

const t = makeTranslator({ scope: 'ALERT_SETTINGS' });

/** The network whose alerts are to be set. */
const NetworkSelectionScreen = () => {
  const { navigate } = useNewerNavigation();
  const { data, isLoading } = useOrgNetworks({ organizationId: useCurrentOrganizationId() });
  return (
    <Screen.View>
      <List.FlashList
        label={t('SELECT_NETWORK')}
        data={data}
        loading={isLoading}
        getItemData={({ id, name }) => ({
          title: name,
          onPress: () => navigate('AlertsSettings', { networkId: id }),
        })}
        emptyState={{ title: t('EMPTY') }}
      />
    </Screen.View>
  );
};

export default NetworkSelectionScreen;
