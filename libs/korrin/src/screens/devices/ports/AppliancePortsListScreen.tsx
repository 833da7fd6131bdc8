/*
 * Lists the ports of a gateway and opens the details of the one that is pressed. The configured
 * ports are read for the whole network and the live statuses come from a feed for the device. Both
 * are merged for the rows and also used to derive the statuses by which the list can be filtered.
 * PortsList is told here how to key, title and search the ports.
 */
import { useAllAppliancePorts } from '@korrin/api/resources/appliance';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { isUplinkPort } from '@korrin/domain/appliancePorts';
import { portTitle } from '@korrin/domain/portHelpers';
import { getAppliancePortSearchResults } from '@korrin/domain/searchMatching';
import { usePortStatuses } from '@korrin/store/liveTools/feeds';
import { PortsList } from './PortsList';
import { combineAppliancePorts, deriveAppliancePortStatus } from './portStatuses';

/** The ports of a security gateway. */
export const AppliancePortsListScreen = () => {
  const { device, statusFilters } = useScreenParams<'AppliancePortsList'>();
  const navigation = useNewerNavigation();
  const reading = useAllAppliancePorts({ networkId: device.networkId });
  const { data: ports, refetch } = reading;
  // Undefined means that there is no live status, which isLive passes on to the list.
  const livePorts = usePortStatuses(device.id);
  return (
    <PortsList
      ports={ports ? combineAppliancePorts(ports, livePorts) : []}
      reading={reading}
      statuses={deriveAppliancePortStatus(ports, livePorts)}
      isLive={livePorts !== undefined}
      statusFilters={statusFilters}
      keyOf={({ number }) => number}
      titleOf={(port) => portTitle(isUplinkPort(port), port.number)}
      search={getAppliancePortSearchResults}
      onOpen={({ number }) =>
        navigation.navigate('AppliancePortDetails', { serial: device.serial, portNumber: number })
      }
      onScrollEndDrag={() => void refetch()}
    />
  );
};

export default AppliancePortsListScreen;
