/*
 * Shows a search field above either the search results or three tabs. Typed text and scanned
 * serials end up in the same state, and any text in it replaces the tabs with `HelpSearch`;
 * clearing it brings them back. The rows of the browse tab lead to other screens. Where a row
 * needs a site and none is known, it goes to the site selection first, handing over the name of
 * the screen that was wanted.
 */
import { useNewerNavigation } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { SearchBar } from '@korrin/design/SearchBar';
import { TabView, type TabViewMethods } from '@korrin/design/TabView';
import { documentationQueryUrl, documentationUrl } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import { openAtDeviceNetwork } from '@korrin/store/actions/openRoute';
import { useAppDispatch } from '@korrin/store/hooks';
import { useCurrentNetworkId } from '@korrin/store/session';
import { createContext, useRef, useState } from 'react';
import { SerialScanner } from '../../onboarding/scanner/SerialScanner';
import { HelpSearch, useHardware } from './HelpSearch';
import { useOpenCase } from './useOpenCase';

const t = makeTranslator({ scope: 'HELP' });
const browse = makeTranslator({ scope: 'HELP.BROWSE_TAB' });

/**
 * These keys name the tabs in `tabs` and are also what `goToTab` accepts.
 */
type HelpTab = 'details' | 'insight' | 'support';

/**
 * The default does nothing, so a component rendered outside `HelpScreen` can call `goToTab`
 * without a check.
 */
export const HelpContext = createContext<{ goToTab: (key: HelpTab) => void }>({ goToTab: () => {} });

const BrowseTab = () => {
  const { navigate } = useNewerNavigation();
  const dispatch = useAppDispatch();
  const networkId = useCurrentNetworkId();
  // Empty until the hardware has loaded, which leaves `device` undefined; troubleshooting then
  // starts without a device.
  const { data: devices = [] } = useHardware();
  // Help is most likely wanted for a device that isn't online.
  const device = devices.find(({ status }) => status !== 'online') ?? devices[0];
  // Troubleshooting can lead to a support case. Its form lists the hardware of the current site, so a site has to be chosen.
  const troubleshoot = () => {
    // The device's own site comes before the current one, because with no site chosen the hardware
    // is that of the whole company. With no current site and an offline device at site A, for
    // instance, the form opens for A. The selection screen is needed just when there is neither a
    // device with a site nor a current site.
    const site = device?.networkId ?? networkId;
    // Both branches below pass the same parameters, so the chosen device isn't lost on the detour
    // through the site selection.
    const params = { screen: 'Troubleshooting', params: { device, presentedModally: true } };
    if (site) void dispatch(openAtDeviceNetwork(site, 'OlderScreens', params));
    else navigate('NetworkSelection', { opens: 'OlderScreens', params });
  };
  // Unlike the row for networks, which goes to the site selection even if a site is chosen, this
  // one skips it when there is a current site.
  const openApps = () =>
    networkId
      ? navigate('ApplicationUsageList')
      : navigate('NetworkSelection', { opens: 'ApplicationUsageList' });
  return (
    <Screen addDefaultPadding>
      <List label={browse('NETWORK_RESOURCES')}>
        <List.Item title={browse('DEVICES')} onPress={() => navigate('DevicesList')} />
        <List.Item title={browse('CLIENTS')} onPress={() => navigate('ClientList')} />
        <List.Item title={browse('USERS')} onPress={() => navigate('Administrators')} />
        <List.Item
          title={browse('NETWORKS')}
          onPress={() =>
            navigate('NetworkSelection', { opens: 'MonitorTab', params: { screen: 'Monitor', pop: true } })
          }
        />
        <List.Item title={browse('APPS')} onPress={openApps} />
        <List.Item
          title={browse('PORTS')}
          onPress={() => navigate('DevicesList', { productTypeFilters: ['appliance', 'switch'] })}
        />
      </List>
      <List label={browse('DOCUMENTATION')}>
        <List.Item title={browse('TROUBLESHOOT')} onPress={troubleshoot} />
        <List.Item
          title={browse('PRODUCT_DATASHEETS')}
          onPress={() => documentationQueryUrl(browse('PRODUCT_DATASHEETS'))}
        />
        <List.Item title={browse('FAQ')} onPress={documentationUrl} />
      </List>
    </Screen>
  );
};

/**
 * `useOpenCase` is a hook, so it has to be called while rendering, and its result is the press
 * handler. Wrapping the call in an arrow function would run the hook on press, which React
 * forbids.
 */
const CommunityTab = () => (
  <Screen addDefaultPadding>
    <Button text="Community tab" onPress={useOpenCase()} />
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

/**
 * A function, so that the titles are translated on rendering and not once when the module loads.
 * `satisfies` makes a missing or misspelt tab a type error, yet keeps the exact type of the
 * object.
 */
const tabs = () =>
  ({
    details: { title: t('BROWSE'), view: <BrowseTab /> },
    insight: { title: t('COMMUNITY'), view: <CommunityTab /> },
    support: { title: t('SUPPORT'), view: <SupportTab /> },
  }) satisfies Record<HelpTab, object>;

/** The first screen of the app's help tab. */
export const HelpScreen = () => {
  const [searchText, setSearchText] = useState('');
  const [isScanning, setIsScanning] = useState(false);
  const tabView = useRef<TabViewMethods>(null);
  // A scan closes the scanner and replaces whatever was typed. The serial then counts as search
  // text, so the results appear without another press.
  const searchSerial = (serial: string) => {
    setIsScanning(false);
    setSearchText(serial);
  };
  // The ref is read when `goToTab` is called, not when the value is built. While search results
  // are shown there is no `TabView`, and the call does nothing.
  return (
    <HelpContext value={{ goToTab: (key) => tabView.current?.goToTab(key) }}>
      <Screen.View>
        <Box flexDirection="row" alignItems="center" gap="xs" padding="sm">
          <Box flex={1}>
            <SearchBar placeholder={t('SEARCH')} value={searchText} onChangeText={setSearchText} />
          </Box>
          <Button.Icon icon="Barcode" aria-label="Barcode" onPress={() => setIsScanning(!isScanning)} />
        </Box>
        {isScanning && (
          <Box height={240}>
            <SerialScanner onSerialScan={searchSerial} isProcessingSerial={false} />
          </Box>
        )}
        {searchText ? <HelpSearch text={searchText} /> : <TabView ref={tabView} tabs={tabs()} />}
      </Screen.View>
    </HelpContext>
  );
};

export default HelpScreen;
