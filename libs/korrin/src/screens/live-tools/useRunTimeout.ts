import { PING_TIMEOUT } from '@korrin/domain/constants';
import { LiveToolStatus } from '@korrin/store/liveTools/liveTool';
import { useEffect, useEffectEvent } from 'react';

/** Stops a ping some time after its first response, unless the run has ended before. */
export const useRunTimeout = (status: LiveToolStatus, stop: () => void) => {
  const stopLatest = useEffectEvent(stop);
  const isRunning = status === LiveToolStatus.running;
  useEffect(() => {
    if (!isRunning) return undefined;
    const timeout = setTimeout(stopLatest, PING_TIMEOUT);
    return () => clearTimeout(timeout);
  }, [isRunning]);
};
