/*
 * Shows one port of a gateway, as two tabs or, for the uplink port, as the details alone. The
 * screen finds the device by its serial, then PortTabs reads the ports of the device's network and
 * merges the live statuses into them. The merged port goes into a context together with the
 * device, and the tabs take both from there. The work is split over two components because the
 * hooks of the second need the loaded device.
 */
import { useAllAppliancePorts } from '@korrin/api/resources/appliance';
import type { Device } from '@korrin/api/resources/devices';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { Screen } from '@korrin/design/Screen';
import { TabView, type TabViewMethods } from '@korrin/design/TabView';
import { isUplinkPort } from '@korrin/domain/appliancePorts';
import { portTitle } from '@korrin/domain/portHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { usePortStatuses } from '@korrin/store/liveTools/feeds';
import { useLayoutEffect, useRef } from 'react';
import { NotThere } from '../NotThere';
import { useSiteDevice } from '../useSiteDevice';
import { AppliancePortDetailsTab } from './AppliancePortDetailsTab';
import { AppliancePortSettingsTab } from './AppliancePortSettingsTab';
import { AppliancePortDetailsContext, type PortTab } from './appliancePortDetailsContext';
import { combineAppliancePorts } from './portStatuses';

const t = makeTranslator({ scope: 'TAB_TITLES' });

/**
 * These elements can be created once for the module, because they take no props and read the
 * context when they render.
 */
const tabs = {
  details: { title: t('DETAILS'), testID: 'DETAILS_TABVIEW_TAB', view: <AppliancePortDetailsTab /> },
  settings: { title: t('SETTINGS'), testID: 'SETTINGS_TABVIEW_TAB', view: <AppliancePortSettingsTab /> },
} satisfies Record<PortTab, object>;

/** Receives the live status of the gateway's ports while mounted. */
const PortTabs = ({ device, portNumber }: { device: Device; portNumber: number }) => {
  const reading = useAllAppliancePorts({ networkId: device.networkId });
  const livePorts = usePortStatuses(device.id);
  // Stays null for the uplink port, which has no TabView, so goToTab does nothing there.
  const tabView = useRef<TabViewMethods>(null);
  const appliancePort = combineAppliancePorts(reading.data, livePorts).find(
    ({ number }) => number === portNumber,
  );
  // Also reached when the ports have loaded but none has this number.
  if (!reading.data || !appliancePort) return <NotThere reading={[reading]} />;
  return (
    <AppliancePortDetailsContext
      value={{ device, appliancePort, goToTab: (tab) => tabView.current?.goToTab(tab) }}
    >
      {/* The uplink port has no settings. */}
      {isUplinkPort(appliancePort) ? (
        <AppliancePortDetailsTab />
      ) : (
        <Screen.View>
          <TabView ref={tabView} tabs={tabs} />
        </Screen.View>
      )}
    </AppliancePortDetailsContext>
  );
};

/** One port of a security gateway. */
export const AppliancePortDetailsScreen = () => {
  const { serial, portNumber } = useScreenParams<'AppliancePortDetails'>();
  const navigation = useNewerNavigation();
  const reading = useSiteDevice(serial);
  // Needs only the port number, so the header has its title before the device has loaded.
  const title = portTitle(isUplinkPort({ number: portNumber }), portNumber);
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);
  if (!reading.data) return <NotThere reading={[reading]} />;
  return <PortTabs device={reading.data} portNumber={portNumber} />;
};

export default AppliancePortDetailsScreen;
