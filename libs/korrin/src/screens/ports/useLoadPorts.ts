import { useOfferRetry } from '@korrin/components/useOfferRetry';
import { useReading } from '@korrin/components/useReading';
import type { Reading } from '@korrin/domain/readings';
import { useActions } from '@korrin/store/actions/index';
import type { Device } from '@korrin/store/records';
import { useGlobalTimespan } from '@korrin/store/session';
import { refreshSwitchPorts } from './switchPortQueries';

/** Reads the ports of switches, and what hangs on them, into the store. */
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
      // The front panels are drawn from records of their own.
      for (const { serial } of switches) void refreshSwitchPorts(serial);
      return reading.refetch();
    },
  };
};
