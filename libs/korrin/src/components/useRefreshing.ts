import { allRead } from '@korrin/domain/readings';
import { useEffect, useState } from 'react';

const UPDATED_SHOWN_FOR = 1250;

/** Reads a screen's data again when its user asks for it, and says how that went. */
export const useRefreshing = (onRefresh?: () => unknown) => {
  const [state, setState] = useState<'updating' | 'updated' | 'failed'>();
  useEffect(() => {
    if (state !== 'updated') return undefined;
    const timeout = setTimeout(() => setState(undefined), UPDATED_SHOWN_FOR);
    return () => clearTimeout(timeout);
  }, [state]);
  const refresh = async () => {
    setState('updating');
    const { error } = await allRead(onRefresh?.());
    setState(error ? 'failed' : 'updated');
  };
  return { state, refresh };
};
