/*
 * Draws a security gateway from three sources: the device in the store gives the model and so the
 * layout, the API gives the ports of the current network, and live reports give their present
 * state. The last two are merged into one status per port for `FrontPanel`.
 */
import { useAllAppliancePorts } from '@korrin/api/resources/appliance';
import { isDeviceOffline } from '@korrin/domain/deviceModels';
import {
  deriveAppliancePortStatuses,
  getApplianceLayout,
  type SwitchLayout,
} from '@korrin/domain/frontPanels';
import { useAppSelector } from '@korrin/store/hooks';
import { devicesState } from '@korrin/store/selectors/root';
import { useCurrentNetworkId } from '@korrin/store/session';
import { FrontPanel, type FrontPanelOptions } from './FrontPanel';
import { useLiveAppliancePorts } from './livePorts';

/** `undefined` for a model whose front can't be drawn. */
export const applianceLayoutOf = (model: string | null | undefined): SwitchLayout | undefined => {
  if (!model) return undefined;
  // An error about the model must not escape, since this is called during rendering and would take
  // the whole screen down.
  try {
    return getApplianceLayout(model);
  } catch {
    return undefined;
  }
};

interface ApplianceFrontProps extends FrontPanelOptions {
  serialNumber: string;
}

/** The front panel of a security gateway. */
export const ApplianceFront = ({ serialNumber, ...options }: ApplianceFrontProps) => {
  const device = useAppSelector((state) => devicesState(state)[serialNumber]);
  const { data: ports } = useAllAppliancePorts({ networkId: useCurrentNetworkId() });
  const live = useLiveAppliancePorts(device?.id);
  const layout = applianceLayoutOf(device?.model);
  // Live data isn't needed to draw: until it comes, the panel shows with a spinner, unless the
  // device is offline.
  if (!ports || !layout) return null;
  return (
    <FrontPanel
      {...options}
      layout={layout}
      model={device?.model}
      statuses={deriveAppliancePortStatuses(ports, live)}
      isWaiting={!live && !isDeviceOffline(device)}
      testID="APPLIANCE_FRONT"
    />
  );
};

export default ApplianceFront;
