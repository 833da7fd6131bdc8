import { readNow } from '@korrin/api/changes';
import { type SwitchPort, useSwitchPorts, useUpdateSwitchPort } from '@korrin/api/resources/switchPorts';
import { useSwitchPortDetails } from './switchPortDetailsContext';

/** Writes single fields of the port on whose screen it is used. */
export const useChangeSwitchPort = () => {
  const { device, switchPort } = useSwitchPortDetails();
  const { mutateAsync } = useUpdateSwitchPort();
  return async (changes: Partial<SwitchPort>) => {
    if (!device || !switchPort) throw new Error('There is no port to change');
    await mutateAsync({ serial: device.serial, portId: switchPort.portId, switchPort: changes });
  };
};

/** Changes the port's tags as the cloud holds them now, since every write replaces all of them. */
export const useChangeTags = () => {
  const { device, switchPort } = useSwitchPortDetails();
  const change = useChangeSwitchPort();
  return async (changeTags: (tags: readonly string[]) => string[]) => {
    const ports = await readNow(useSwitchPorts, { serial: device?.serial ?? '' });
    const port = ports.find(({ portId }) => portId === switchPort?.portId);
    if (!port) throw new Error();
    await change({ tags: changeTags(port.tags) });
  };
};
