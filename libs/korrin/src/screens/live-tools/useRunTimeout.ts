import { PING_TIMEOUT } from '@korrin/domain/constants';
import { LiveToolStatus } from '@korrin/store/liveTools/liveTool';
import { useEffect, useEffectEvent } from 'react';

/** Ends a ping some time after its first answer; the end of a run takes its timer away. */
export const useRunTimeout = (status: LiveToolStatus, stop: () => void) => {
  const stopLatest = useEffectEvent(stop);
  const isRunning = status === LiveToolStatus.running;
  useEffect(() => {
    if (!isRunning) return undefined;
    const timeout = setTimeout(stopLatest, PING_TIMEOUT);
    return () => clearTimeout(timeout);
  }, [isRunning]);
};
