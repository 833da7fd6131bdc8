import type { Reading } from '@korrin/domain/readings';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

const pending = { isSuccess: false, isFetching: true, error: null };
const known = { isSuccess: true, isFetching: false, error: null };

/**
 * Runs an action that loads something into the store when the screen opens, and again when the id changes:
 * `useReading(() => getRadioSettings(serial), serial)`. Without an id, nothing is read. If `isKnown` is true, the store has the
 * data already, and only `refetch` runs the action.
 */
export const useReading = (
  read: () => Promise<unknown>,
  id: string | number | null | undefined,
  isKnown = false,
): Reading => {
  const [state, setState] = useState<Omit<Reading, 'refetch'>>(pending);
  const [attempt, setAttempt] = useState(0);
  const start = useEffectEvent(read);
  const hasId = id !== undefined && id !== null && id !== '';
  const isWanted = hasId && (!isKnown || attempt > 0);
  /** The callers of `refetch` that are waiting for the result. */
  const waiting = useRef<((end: Pick<Reading, 'error'>) => void)[]>([]);

  useEffect(() => {
    let isLate = false;
    const end = (next: Omit<Reading, 'refetch'>) => {
      if (isLate) return;
      setState(next);
      for (const tell of waiting.current.splice(0)) tell(next);
    };
    if (!isWanted) return;
    setState(pending);
    start().then(
      () => end(known),
      (error: unknown) => end({ isSuccess: false, isFetching: false, error: error ?? 'No reason given' }),
    );
    return () => {
      isLate = true;
    };
  }, [id, isWanted, attempt]);

  return {
    ...(isKnown ? known : state),
    isFetching: isWanted && state.isFetching,
    // Never rejects, like the `refetch` of a query: the result contains the error.
    refetch: async () => {
      if (!hasId) return;
      setAttempt((last) => last + 1);
      return new Promise((resolve) => waiting.current.push(resolve));
    },
  };
};
