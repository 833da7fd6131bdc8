import { useAllAppliancePorts } from '@korrin/api/resources/appliance';
import type { MaybeId } from '@korrin/api/urls';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useState } from 'react';
import { type CombinedAppliancePort, combineAppliancePorts } from '../devices/ports/portStatuses';
import { useLiveAppliancePorts } from './livePorts';

/** A port as the cloud has set it up and as the gateway tells of it. */
export type GatewayPort = CombinedAppliancePort & { carrier?: unknown; speed?: unknown };

/** The VLAN that every network has. */
export const VLAN_ID_LUMO = 1;

/**
 * The network that the screen was opened in. A phone's tab keeps its screens when another site is chosen, and that one's
 * gateway has ports of the same numbers.
 */
export const useOpenedNetworkId = (): MaybeId => {
  const current = useCurrentNetworkId();
  const [opened] = useState(current);
  return opened;
};

/** All ports of a security gateway with what it says of them just now, the way to the internet first. */
export const useCombinedAppliancePorts = (networkId: MaybeId, deviceId?: string) => {
  const reading = useAllAppliancePorts({ networkId });
  const livePorts = useLiveAppliancePorts(deviceId);
  const ports: GatewayPort[] = combineAppliancePorts(reading.data, livePorts);
  return { ports, reading };
};
