import { showFailure } from '@korrin/domain/dialogs';
import { useRef, useState } from 'react';

/**
 * The work behind one press: `const deletion = useTask(remove)`, then `deletion.run(id)`. While it runs, another press does
 * nothing. After a failure, the user is told. `run` returns whether the work has succeeded.
 */
export const useTask = <Args extends unknown[]>(
  work: (...args: Args) => Promise<unknown>,
  tellFailure: (failure: unknown) => unknown = showFailure,
) => {
  // A second press can come before the next render, so the state alone isn't enough.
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
