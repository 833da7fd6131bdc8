import type { Reading } from '@korrin/domain/readings';
import { useEffect, useEffectEvent, useState } from 'react';

const pending = { isSuccess: false, isFetching: true, error: null };
const known = { isSuccess: true, isFetching: false, error: null };

/**
 * Runs an action that loads something into the store when the screen opens, and again when the id changes:
 * `useReading(() => getRadioSettings(serial), serial)`. Nothing is read without an id, nor when `isKnown` says that the store
 * has it already.
 */
export const useReading = (
  read: () => Promise<unknown>,
  id: string | number | null | undefined,
  isKnown = false,
): Reading => {
  const [state, setState] = useState<Omit<Reading, 'refetch'>>(pending);
  const [attempt, setAttempt] = useState(0);
  const start = useEffectEvent(read);
  const isWanted = !isKnown && id !== undefined && id !== null && id !== '';

  useEffect(() => {
    if (!isWanted) return;
    let isLate = false;
    setState(pending);
    start().then(
      () => !isLate && setState(known),
      (error: unknown) =>
        !isLate && setState({ isSuccess: false, isFetching: false, error: error ?? 'No reason given' }),
    );
    return () => {
      isLate = true;
    };
  }, [id, isWanted, attempt]);

  return {
    ...(isKnown ? known : state),
    isFetching: isWanted && state.isFetching,
    refetch: () => setAttempt((last) => last + 1),
  };
};
