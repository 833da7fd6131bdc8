import { useAllAppliancePorts } from '@korrin/api/resources/appliance';
import type { MaybeId } from '@korrin/api/urls';
import { type CombinedAppliancePort, combineAppliancePorts } from '../devices/ports/portStatuses';
import { useLiveAppliancePorts } from './livePorts';

/** A port as the cloud has set it up and as the gateway tells of it. */
export type GatewayPort = CombinedAppliancePort & { carrier?: unknown; speed?: unknown };

/** The VLAN that every network has. */
export const VLAN_ID_LUMO = 1;

/** All ports of a security gateway with what it says of them just now, the way to the internet first. */
export const useCombinedAppliancePorts = (networkId: MaybeId, deviceId?: string) => {
  const reading = useAllAppliancePorts({ networkId });
  const livePorts = useLiveAppliancePorts(deviceId);
  const ports: GatewayPort[] = combineAppliancePorts(reading.data, livePorts);
  return { ports, reading };
};
