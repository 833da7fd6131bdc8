import { useNewerNavigation } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { SearchBar } from '@korrin/design/SearchBar';
import { TabView, type TabViewMethods } from '@korrin/design/TabView';
import { makeTranslator } from '@korrin/i18n/scoped';
import { createContext, useRef, useState } from 'react';

const t = makeTranslator({ scope: 'HELP' });
const browse = makeTranslator({ scope: 'HELP.BROWSE_TAB' });

type HelpTab = 'details' | 'insight' | 'support';

export const HelpContext = createContext<{ goToTab: (key: HelpTab) => void }>({ goToTab: () => {} });

// Rows without a target show what will come.

const BrowseTab = () => {
  const { navigate } = useNewerNavigation();
  return (
    <Screen addDefaultPadding>
      <List label={browse('NETWORK_RESOURCES')}>
        <List.Item title={browse('DEVICES')} onPress={() => navigate('DevicesList')} />
        <List.Item title={browse('CLIENTS')} onPress={() => navigate('ClientList')} />
        <List.Item title={browse('USERS')} />
        <List.Item title={browse('NETWORKS')} />
        <List.Item title={browse('APPS')} />
        <List.Item title={browse('PORTS')} />
      </List>
      <List label={browse('DOCUMENTATION')}>
        <List.Item title={browse('TROUBLESHOOT')} />
        <List.Item title={browse('PRODUCT_DATASHEETS')} />
        <List.Item title={browse('FAQ')} />
      </List>
    </Screen>
  );
};

const CommunityTab = () => (
  <Screen addDefaultPadding>
    <Button text="Community tab" />
  </Screen>
);

const SupportTab = () => {
  const { navigate } = useNewerNavigation();
  return (
    <Screen addDefaultPadding>
      <Button text="support tab" onPress={() => navigate('SupportCasesList')} />
    </Screen>
  );
};

const tabs = () =>
  ({
    details: { title: t('BROWSE'), view: <BrowseTab /> },
    insight: { title: t('COMMUNITY'), view: <CommunityTab /> },
    support: { title: t('SUPPORT'), view: <SupportTab /> },
  }) satisfies Record<HelpTab, object>;

/** The first screen of the help tab. */
export const HelpScreen = () => {
  const [searchText, setSearchText] = useState('');
  const tabView = useRef<TabViewMethods>(null);
  return (
    <HelpContext value={{ goToTab: (key) => tabView.current?.goToTab(key) }}>
      <Screen.View>
        <Box flexDirection="row" alignItems="center" gap="xs" padding="sm">
          <Box flex={1}>
            <SearchBar placeholder={t('SEARCH')} value={searchText} onChangeText={setSearchText} />
          </Box>
          <Button.Icon icon="Barcode" aria-label="Barcode" />
        </Box>
        <TabView ref={tabView} tabs={tabs()} />
      </Screen.View>
    </HelpContext>
  );
};

export default HelpScreen;
