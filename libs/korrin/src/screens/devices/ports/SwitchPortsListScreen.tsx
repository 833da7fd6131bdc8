/*
 * Connects the generic `PortsList` to the ports of one switch. The stored ports and the live
 * statuses come from separate sources and are merged into one status per port, keyed by `portId`.
 * Opening a port passes on only the serial and the port ID, and the details screen loads the port
 * again.
 */
import { useSwitchPorts } from '@korrin/api/resources/switchPorts';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { getSwitchPortSearchResults } from '@korrin/domain/searchMatching';
import { useSwitchPortStatuses } from '@korrin/store/liveTools/feeds';
import { PortsList } from './PortsList';
import { deriveSwitchPortStatus } from './portStatuses';
import { switchPortTitle } from './switchPortTitle';

export const SwitchPortsListScreen = () => {
  const { device, statusFilters } = useScreenParams<'SwitchPortsList'>();
  const navigation = useNewerNavigation();
  const reading = useSwitchPorts({ serial: device.serial });
  // Until the ports are loaded, the list is empty, while `reading` still tells `PortsList` that
  // there is no data.
  const { data: ports = [] } = reading;
  // Undefined until there are live statuses, which is what `isLive` is based on.
  const livePorts = useSwitchPortStatuses(device.id);
  return (
    <PortsList
      ports={ports}
      reading={reading}
      statuses={deriveSwitchPortStatus(ports, livePorts)}
      isLive={livePorts !== undefined}
      statusFilters={statusFilters}
      keyOf={({ portId }) => portId}
      titleOf={({ portId, name }) => switchPortTitle(portId, name)}
      search={getSwitchPortSearchResults}
      onOpen={({ portId }) =>
        navigation.navigate('SwitchPortDetails', { serial: device.serial, portNumber: portId })
      }
    />
  );
};

export default SwitchPortsListScreen;
