import { useOfferRetry } from '@korrin/components/useOfferRetry';
import { useReading } from '@korrin/components/useReading';
import type { Reading } from '@korrin/domain/readings';
import { useActions } from '@korrin/store/actions/index';
import type { Device } from '@korrin/store/records';
import { useGlobalTimespan } from '@korrin/store/session';
import { refreshSwitchPorts } from './switchPortQueries';

/** Loads the ports of switches, and the clients that are connected to them, into the store. */
export const useLoadPorts = (switches: readonly Pick<Device, 'id' | 'serial'>[]): Reading => {
  const { getSwitchPortsJson, getDeviceClients } = useActions();
  const timespan = useGlobalTimespan();
  const load = () =>
    Promise.all(
      switches.flatMap(({ id, serial }) => [
        getSwitchPortsJson(id, serial),
        getDeviceClients(serial, timespan),
      ]),
    );
  const reading = useReading(load, switches.map(({ id }) => id).join());
  useOfferRetry(reading);
  return {
    ...reading,
    refetch: () => {
      // The front panels read the ports from the query cache, not from the store.
      for (const { serial } of switches) void refreshSwitchPorts(serial);
      return reading.refetch();
    },
  };
};
