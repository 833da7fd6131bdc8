import { useCancelablePromise } from '@korrin/components/useCancelablePromise';
import { showNetworkErrorWithRetry } from '@korrin/domain/dialogs';
import { isSessionEnd } from '@korrin/domain/failures';
import { useActions } from '@korrin/store/actions/index';
import type { Device } from '@korrin/store/records';
import { useGlobalTimespan } from '@korrin/store/session';
import { useEffect, useEffectEvent, useState } from 'react';
import { refreshSwitchPorts } from './switchPortQueries';

/** Reads the ports of switches, and what hangs on them, into the store: when the screen opens and at each `load`. */
export const useLoadPorts = (switches: readonly Pick<Device, 'id' | 'serial'>[]) => {
  const { getSwitchPortsJson, getDeviceClients } = useActions();
  const timespan = useGlobalTimespan();
  const { cancelablePromise } = useCancelablePromise();
  const known = switches.map(({ id }) => id).join();
  const [isLoading, setIsLoading] = useState(known !== '');
  const [isLoaded, setIsLoaded] = useState(false);

  const read = async (): Promise<void> => {
    setIsLoading(true);
    const work = switches.flatMap(({ id, serial }) => [
      getSwitchPortsJson(id, serial),
      getDeviceClients(serial, timespan),
    ]);
    try {
      await cancelablePromise(Promise.all(work));
      setIsLoaded(true);
    } catch (failure) {
      if (!isSessionEnd(failure)) showNetworkErrorWithRetry(loadQuietly);
      throw failure;
    } finally {
      setIsLoading(false);
    }
  };
  /** Rejects after it has told of a failure, so that no refresh button speaks of success. */
  const load = () => {
    // The front panels are drawn from records of their own.
    for (const { serial } of switches) void refreshSwitchPorts(serial);
    return read();
  };
  const loadQuietly = () => void load().catch(() => {});

  const start = useEffectEvent(() => void read().catch(() => {}));
  useEffect(() => {
    if (known) start();
  }, [known]);
  return { load, loadQuietly, isLoading, isLoaded };
};
