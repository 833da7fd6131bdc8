import {
  type SwitchPort,
  useChangeSwitchPortTags,
  useUpdateSwitchPort,
} from '@korrin/api/resources/switchPorts';
import { useSwitchPortDetails } from './switchPortDetailsContext';

/** The port on whose screen it is used, as the cloud finds it. */
const usePlace = () => {
  const { device, switchPort } = useSwitchPortDetails();
  return () => {
    if (!device || !switchPort) throw new Error('There is no port to change');
    return { serial: device.serial, portId: switchPort.portId };
  };
};

/** Writes single fields of the port. */
export const useChangeSwitchPort = () => {
  const place = usePlace();
  const { mutateAsync } = useUpdateSwitchPort();
  return async (changes: Partial<SwitchPort>) => mutateAsync({ ...place(), switchPort: changes });
};

/** Changes the tags that the port has by now. */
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
