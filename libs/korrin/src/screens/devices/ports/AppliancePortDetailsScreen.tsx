import { useAllAppliancePorts } from '@korrin/api/resources/appliance';
import type { Device } from '@korrin/api/resources/devices';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { Waiting } from '@korrin/components/newer/Waiting';
import { Screen } from '@korrin/design/Screen';
import { TabView, type TabViewMethods } from '@korrin/design/TabView';
import { isUplinkPort } from '@korrin/domain/appliancePorts';
import { portTitle } from '@korrin/domain/portHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { usePortStatuses } from '@korrin/store/liveTools/feeds';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useLayoutEffect, useRef } from 'react';
import { AppliancePortDetailsTab } from './AppliancePortDetailsTab';
import { AppliancePortSettingsTab } from './AppliancePortSettingsTab';
import { AppliancePortDetailsContext, type PortTab } from './appliancePortDetailsContext';
import { combineAppliancePorts } from './portStatuses';
import { useSiteDevice } from './useSiteDevice';

const t = makeTranslator({ scope: 'TAB_TITLES' });

const tabs = {
  details: { title: t('DETAILS'), testID: 'DETAILS_TABVIEW_TAB', view: <AppliancePortDetailsTab /> },
  settings: { title: t('SETTINGS'), testID: 'SETTINGS_TABVIEW_TAB', view: <AppliancePortSettingsTab /> },
} satisfies Record<PortTab, object>;

/** Listens to one gateway for as long as it is there. */
const PortTabs = ({ device, portNumber }: { device: Device; portNumber: number }) => {
  const { data: ports, isLoading } = useAllAppliancePorts({ networkId: useCurrentNetworkId() });
  const livePorts = usePortStatuses(device.id);
  const tabView = useRef<TabViewMethods>(null);
  const appliancePort = combineAppliancePorts(ports, livePorts).find(({ number }) => number === portNumber);
  if (isLoading || !appliancePort) return <Waiting />;
  return (
    <AppliancePortDetailsContext
      value={{ device, appliancePort, goToTab: (tab) => tabView.current?.goToTab(tab) }}
    >
      <Screen.View>
        <TabView ref={tabView} tabs={tabs} />
      </Screen.View>
    </AppliancePortDetailsContext>
  );
};

/** One port of a security gateway. */
export const AppliancePortDetailsScreen = () => {
  const { serial, portNumber } = useScreenParams<'AppliancePortDetails'>();
  const navigation = useNewerNavigation();
  const device = useSiteDevice(serial);
  const title = portTitle(isUplinkPort({ number: portNumber }), portNumber);
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);
  return device ? <PortTabs device={device} portNumber={portNumber} /> : <Waiting />;
};

export default AppliancePortDetailsScreen;
