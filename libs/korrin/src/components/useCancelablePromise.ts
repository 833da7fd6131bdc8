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
 * For work whose end concerns its screen alone: `await cancelablePromise(getSsids(networkId))` never goes on once the screen
 * has gone, not even into a `finally`. The work itself does.
 */
export const useCancelablePromise = (): CancelableProps => {
  const [{ cancelablePromise, cancelAll }] = useState(createPromises);
  useEffect(() => cancelAll, [cancelAll]);
  return { cancelablePromise };
};
