import { useCallback, useEffect, useState } from 'react';

/**
 * Returns the added values one after the other, in a render each. One response of the cloud can contain several messages, and a
 * component that collects them would otherwise see only the last one. `add()` without a value discards all values.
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
