import { useAllAppliancePorts } from '@korrin/api/resources/appliance';
import type { MaybeId } from '@korrin/api/urls';
import { type CombinedAppliancePort, combineAppliancePorts } from '../devices/ports/portStatuses';
import { useLiveAppliancePorts } from './livePorts';

/** A port with its settings from the cloud and its live status from the gateway. */
export type GatewayPort = CombinedAppliancePort & { carrier?: unknown; speed?: unknown };

/** The VLAN that every gateway has. */
export const VLAN_ID_LUMO = 1;

/** Returns all ports of a security gateway with their live status, the uplink to the internet first. */
export const useCombinedAppliancePorts = (networkId: MaybeId, deviceId?: string) => {
  const reading = useAllAppliancePorts({ networkId });
  const livePorts = useLiveAppliancePorts(deviceId);
  const ports: GatewayPort[] = combineAppliancePorts(reading.data, livePorts);
  return { ports, reading };
};
