import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { Screen } from '@korrin/design/Screen';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { DeviceOverviewCard } from '../../devices/DeviceOverviewCard';
import { NetworkMonitorScreen } from './NetworkMonitorScreen';
import { NoNetworks } from './NoNetworks';

/** The hardware of the whole organisation. */
export const MonitorScreen = () => {
  const { data: networks } = useOrgNetworks({ organizationId: useCurrentOrganizationId() });
  return (
    <Screen addDefaultPadding testID="MONITOR_SCREEN">
      {networks?.length === 0 ? <NoNetworks /> : <DeviceOverviewCard />}
    </Screen>
  );
};

/** The first screen of the tab: the current site, or the whole organisation if no site is chosen. */
const MonitorRoot = () => (useCurrentNetworkId() ? <NetworkMonitorScreen /> : <MonitorScreen />);

export default MonitorRoot;
