import { showFailure } from '@korrin/domain/dialogs';
import { useRef, useState } from 'react';

/**
 * One piece of work for one press: `const deletion = useTask(remove)`, then `deletion.run(id)`. A second press does nothing
 * until it has ended. A failure is told. Gives whether it succeeded.
 */
export const useTask = <Args extends unknown[]>(
  work: (...args: Args) => Promise<unknown>,
  tellFailure: (failure: unknown) => unknown = showFailure,
) => {
  // A second press comes before the first has changed what is drawn.
  const isBusy = useRef(false);
  const [isPending, setIsPending] = useState(false);
  const run = async (...args: Args): Promise<boolean> => {
    if (isBusy.current) return false;
    isBusy.current = true;
    setIsPending(true);
    let failure: { reason: unknown } | undefined;
    try {
      await work(...args);
    } catch (reason) {
      failure = { reason };
    }
    isBusy.current = false;
    setIsPending(false);
    if (failure) await tellFailure(failure.reason);
    return !failure;
  };
  return { run, isPending };
};
