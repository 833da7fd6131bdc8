import { isSFPPortType, type PrivateSwitchPort, portNumberOfSwitchPort } from '@korrin/domain/portHelpers';
import {
  switchPortIsUplink,
  switchPortUsingPoe,
  switchportIsAlerting,
  switchportIsConnected,
} from '@korrin/domain/portStatus';
import { useAppSelector } from '@korrin/store/hooks';
import { switchPortById } from '@korrin/store/selectors/ports';
import { devicesState } from '@korrin/store/selectors/root';
import { memo } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useLiveSwitchPorts } from './livePorts';
import { PortIcon, type PortIconSizes, PortIconTypes } from './PortIcon';

interface SwitchPortIconProps {
  switchPort?: PrivateSwitchPort;
  /** The id of the port in the store, in place of `switchPort`. */
  switchPortId?: string;
  /** Needed for the live status. Without it, the icon shows the status from the store. */
  serialNumber?: string;
  size?: PortIconSizes;
  screenStyles?: StyleProp<ViewStyle>;
}

/** The icon of a switch port, with its live status. */
export const SwitchPortIcon = memo(
  ({ switchPort, switchPortId, serialNumber = '', size, screenStyles }: SwitchPortIconProps) => {
    const stored = useAppSelector((state) =>
      switchPortId === undefined ? undefined : switchPortById(state, switchPortId),
    );
    const deviceId = useAppSelector((state) => devicesState(state)[serialNumber]?.id);
    const live = useLiveSwitchPorts(deviceId);
    const port = stored ?? switchPort;
    if (!port) return null;
    const status = live?.[portNumberOfSwitchPort(port) ?? ''] ?? port;
    return (
      <PortIcon
        connected={switchportIsConnected(status)}
        uplink={switchPortIsUplink(status)}
        poe={switchPortUsingPoe(status)}
        alerting={switchportIsAlerting(status)}
        enabled={port.enabled}
        portType={isSFPPortType(port.type) ? PortIconTypes.sfp : PortIconTypes.rj45}
        size={size}
        screenStyles={screenStyles}
      />
    );
  },
);

export default SwitchPortIcon;
