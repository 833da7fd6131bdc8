/*
 * Draws the front panel of a switch from the device in the store, its queried ports and its live
 * port data. The model decides the layout, and the port statuses are derived from the queried and
 * the live data together.
 */
import { isDeviceOffline } from '@korrin/domain/deviceModels';
import { deriveSwitchPortStatuses, getSwitchLayout, type SwitchLayout } from '@korrin/domain/frontPanels';
import { useAppSelector } from '@korrin/store/hooks';
import { devicesState } from '@korrin/store/selectors/root';
import { FrontPanel, type FrontPanelOptions } from './FrontPanel';
import { useLiveSwitchPorts } from './livePorts';
import { useAllSwitchPorts } from './switchPortQueries';

/** `undefined` for a model whose front can't be drawn. */
export const switchLayoutOf = (model: string | null | undefined): SwitchLayout | undefined => {
  if (!model) return undefined;
  // `getSwitchLayout` can throw, and this runs during rendering, so the error becomes `undefined`
  // here.
  try {
    return getSwitchLayout(model);
  } catch {
    return undefined;
  }
};

interface SwitchFrontProps extends FrontPanelOptions {
  serialNumber: string;
}

/** The front panel of a switch. */
export const SwitchFront = ({ serialNumber, ...options }: SwitchFrontProps) => {
  const device = useAppSelector((state) => devicesState(state)[serialNumber]);
  const { data: ports } = useAllSwitchPorts(serialNumber);
  const live = useLiveSwitchPorts(device?.id);
  const layout = switchLayoutOf(device?.model);
  // Missing live data doesn't hold the drawing back: the panel is marked as waiting instead,
  // unless the device is offline.
  if (!ports || !layout) return null;
  return (
    <FrontPanel
      {...options}
      layout={layout}
      model={device?.model}
      statuses={deriveSwitchPortStatuses(ports, live)}
      isWaiting={!live && !isDeviceOffline(device)}
      testID="SWITCH_FRONT"
    />
  );
};

export default SwitchFront;
