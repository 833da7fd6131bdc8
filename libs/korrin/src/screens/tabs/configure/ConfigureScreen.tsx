import { useNewerNavigation } from '@korrin/components/navigation';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { CreateMenu } from './CreateMenu';
import { InternalAlphaFeatures } from './InternalAlphaFeatures';

const t = makeTranslator({ scope: 'CONFIGURE.CREATE' });

/** The settings that all networks of an organisation share. */
export const ConfigureScreen = () => {
  const { navigate } = useNewerNavigation();
  return (
    <Screen addDefaultPadding>
      <InternalAlphaFeatures />
      <List label={`${I18n.t('ACCOUNT.ORGANIZATION')} ${I18n.t('TAB_TITLES.SETTINGS')}`}>
        <List.Item title={I18n.t('SETTINGS.ADMIN.TITLE')} onPress={() => navigate('Administrators')} />
        <List.Item
          title={I18n.t('FIRMWARE_UPDATES.HEADING')}
          onPress={() => navigate('NetworkSelection', { opens: 'FirmwareUpgrade' })}
        />
        <List.Item title={I18n.t('CLIENT_DETAILS_SCREEN.POLICIES')} />
      </List>
      <CreateMenu
        choices={[
          { title: t('NETWORK.TITLE'), onPress: () => navigate('AddSsid') },
          { title: t('NETWORK_IMPORT.TITLE') },
          { title: t('SSID.TITLE') },
          { title: t('VLAN.TITLE') },
        ]}
      />
    </Screen>
  );
};
