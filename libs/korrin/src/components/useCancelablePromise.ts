import { makeCancelablePromise } from '@korrin/api/headers';
import { useEffect, useState } from 'react';
import type { CancelableProps } from './pending';

const createPromises = () => {
  const cancels: (() => void)[] = [];
  const cancelablePromise: CancelableProps['cancelablePromise'] = (work) => {
    const { promise, cancel } = makeCancelablePromise(work);
    cancels.push(cancel);
    return promise;
  };
  const cancelAll = () => {
    for (const cancel of cancels.splice(0)) cancel();
  };
  return { cancelablePromise, cancelAll };
};

/**
 * For work whose result only its own screen needs. After the screen has closed, `await cancelablePromise(getSsids(networkId))`
 * never continues, not even into a `finally`. The work itself goes on.
 */
export const useCancelablePromise = (): CancelableProps => {
  const [{ cancelablePromise, cancelAll }] = useState(createPromises);
  useEffect(() => cancelAll, [cancelAll]);
  return { cancelablePromise };
};
