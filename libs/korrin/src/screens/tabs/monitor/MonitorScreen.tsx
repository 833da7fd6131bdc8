import { Screen } from '@korrin/design/Screen';
import { useCurrentNetworkId } from '@korrin/store/session';
import { DeviceOverviewCard } from '../../devices/DeviceOverviewCard';
import { NetworkMonitorScreen } from './NetworkMonitorScreen';

/** The hardware of the whole organisation. */
export const MonitorScreen = () => (
  <Screen addDefaultPadding testID="MONITOR_SCREEN">
    <DeviceOverviewCard />
  </Screen>
);

/** The first screen of the tab: the current network, or all of them while none is chosen. */
const MonitorRoot = () => (useCurrentNetworkId() ? <NetworkMonitorScreen /> : <MonitorScreen />);

export default MonitorRoot;
