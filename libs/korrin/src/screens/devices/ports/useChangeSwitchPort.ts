import {
  type SwitchPort,
  useChangeSwitchPortTags,
  useUpdateSwitchPort,
} from '@korrin/api/resources/switchPorts';
import { useSwitchPortDetails } from './switchPortDetailsContext';

/** Returns a function that identifies the current screen's port for the cloud. */
const usePlace = () => {
  const { device, switchPort } = useSwitchPortDetails();
  return () => {
    if (!device || !switchPort) throw new Error('There is no port to change');
    return { serial: device.serial, portId: switchPort.portId };
  };
};

/** Returns a function that changes single fields of the current screen's port. */
export const useChangeSwitchPort = () => {
  const place = usePlace();
  const { mutateAsync } = useUpdateSwitchPort();
  return async (changes: Partial<SwitchPort>) => mutateAsync({ ...place(), switchPort: changes });
};

/** Returns a function that changes the port's tags. `change` gets the latest tags from the cloud. */
export const useChangeTags = () => {
  const place = usePlace();
  const { mutateAsync } = useChangeSwitchPortTags();
  return async (change: (tags: readonly string[]) => string[]) => {
    const { serial, portId } = place();
    const isOwn = (port: SwitchPort) => port.portId === portId;
    await mutateAsync({
      serial,
      portId,
      change: (ports) => ports.map((port) => (isOwn(port) ? { ...port, tags: change(port.tags) } : port)),
    });
  };
};
