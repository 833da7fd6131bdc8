import type { Reading } from '@korrin/domain/readings';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

const pending = { isSuccess: false, isFetching: true, error: null };
const known = { isSuccess: true, isFetching: false, error: null };

/**
 * Runs an action that loads something into the store when the screen opens, and again when the id changes:
 * `useReading(() => getRadioSettings(serial), serial)`. Nothing is read without an id. When `isKnown` says that the store has
 * it already, it is read only for a `refetch`.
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
  /** Whoever has called `refetch`. */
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
    // Like that of a query it never rejects: what it gives tells of the failure.
    refetch: async () => {
      if (!hasId) return;
      setAttempt((last) => last + 1);
      return new Promise((resolve) => waiting.current.push(resolve));
    },
  };
};
