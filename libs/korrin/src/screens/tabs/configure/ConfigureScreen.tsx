/*
 * Draws the settings rows that need no current site and gives `CreateMenu` its choices. A row
 * either opens its screen at once or goes to `NetworkSelection`, with `opens` naming the screen
 * for which a site is being chosen. An import takes the same way, but reads a file first and sends
 * what it contained along in `params`.
 */
import { useNewerNavigation } from '@korrin/components/navigation';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { readTemplate } from '../../home/templates/templateFile';
import { CreateMenu } from './CreateMenu';
import { InternalAlphaFeatures } from './InternalAlphaFeatures';

const t = makeTranslator({ scope: 'CONFIGURE.CREATE' });

/** The settings of the organisation, and those for which the user chooses a site first. */
export const ConfigureScreen = () => {
  const { navigate } = useNewerNavigation();
  // The user chooses the file before the site, because browsers open a file dialog only right after a press.
  const importNetworks = async () => {
    const importedNetworks = await readTemplate();
    // Without a file there is nothing to choose a site for, so the user stays on this screen.
    if (!importedNetworks) return;
    // The nesting addresses two levels: `opens` names the outer `OlderScreens`, and these params
    // name the screen inside it and what that screen receives.
    const params = { screen: 'ImportTemplate', params: { importedNetworks } };
    navigate('NetworkSelection', { opens: 'OlderScreens', params });
  };
  return (
    <Screen addDefaultPadding>
      <InternalAlphaFeatures />
      <List label={`${I18n.t('ACCOUNT.ORGANIZATION')} ${I18n.t('TAB_TITLES.SETTINGS')}`}>
        <List.Item title={I18n.t('SETTINGS.ADMIN.TITLE')} onPress={() => navigate('Administrators')} />
        <List.Item
          title={I18n.t('FIRMWARE_UPDATES.HEADING')}
          onPress={() => navigate('NetworkSelection', { opens: 'FirmwareUpgrade' })}
        />
        <List.Item
          title={I18n.t('CLIENT_DETAILS_SCREEN.POLICIES')}
          onPress={() => navigate('NetworkSelection', { opens: 'LimitedBlockedClients' })}
        />
      </List>
      <CreateMenu
        choices={[
          { title: t('NETWORK.TITLE'), onPress: () => navigate('AddSsid') },
          { title: t('NETWORK_IMPORT.TITLE'), onPress: () => void importNetworks() },
          { title: t('SSID.TITLE'), onPress: () => navigate('AddSsid') },
          { title: t('VLAN.TITLE'), onPress: () => navigate('AddVlan') },
        ]}
      />
    </Screen>
  );
};
