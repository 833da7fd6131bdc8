import { useCallback, useEffect, useState } from 'react';

/**
 * Shows values one after the other: one answer of the cloud may bring several messages, and whoever gathers them would
 * miss all but the last. Nothing in place of a value forgets those that wait.
 */
export const useInTurn = <Value>(): [current: Value | undefined, add: (value?: Value) => void] => {
  const [values, setValues] = useState<readonly Value[]>([]);
  useEffect(() => {
    if (values.length > 1) setValues(([, ...later]) => later);
  }, [values]);
  const add = useCallback(
    (value?: Value) => setValues((waiting) => (value === undefined ? [] : [...waiting, value])),
    [],
  );
  return [values[0], add];
};
