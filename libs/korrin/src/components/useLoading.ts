import { withTimeLimit } from '@korrin/platform/timeLimit';
import { type AppDispatch, type AppThunk, type CallAction, useAppDispatch } from '@korrin/store/hooks';
import { useEffect, useState } from 'react';

type Dispatchable = AppThunk<unknown> | CallAction | { type: string };
type OnError = (error: Error) => void;

export interface LoadingScreenProps {
  actions?: readonly (() => Dispatchable)[];
  execParallelActions?: boolean;
  promises?: readonly (() => Promise<unknown>)[];
  execParallelPromises?: boolean;
  onActionsError?: OnError;
  onPromisesError?: OnError;
  onFinishLoad?: () => void;
  /** Milliseconds after which the loading counts as finished, even if some work is still in progress. Default: no limit. */
  timeLimit?: number;
  /** Says what is being loaded. Only developers see it, in React's component tree. */
  devMessage?: string;
}

type Task = () => unknown;

const dispatchAny = (dispatch: AppDispatch, action: Dispatchable): unknown => {
  if (typeof action === 'function') return dispatch(action);
  return 'type' in action ? dispatch(action) : dispatch(action);
};

const runInTurn = async (tasks: readonly Task[]) => {
  for (const task of tasks) await task();
};

const runGroup = async (tasks: readonly Task[], inParallel: boolean, onError?: OnError): Promise<void> => {
  try {
    // `async` turns an exception into a rejection, so that a task that throws at once doesn't keep the others from starting.
    await (inParallel ? Promise.all(tasks.map(async (task) => task())) : runInTurn(tasks));
  } catch (error) {
    if (error instanceof Error) onError?.(error);
  }
};

/**
 * Runs `actions` and `promises`, and calls `onFinishLoad` when both are done. A new list or error handler starts all the work
 * again, so callers must pass constants.
 */
export const useLoading = ({
  actions,
  execParallelActions = false,
  promises,
  execParallelPromises = false,
  onActionsError,
  onPromisesError,
  onFinishLoad,
  timeLimit,
}: LoadingScreenProps) => {
  const dispatch = useAppDispatch();
  const [pending, setPending] = useState({ actions: true, promises: true });

  // Must come first: if earlier work has ended, a new `onFinishLoad` is called before the effect below starts new work.
  useEffect(() => {
    if (!pending.actions && !pending.promises) onFinishLoad?.();
  }, [pending.actions, pending.promises, onFinishLoad]);

  useEffect(() => {
    const dispatches = (actions ?? []).map((create) => () => dispatchAny(dispatch, create()));
    const inTime = (group: Promise<void>) =>
      timeLimit === undefined ? group : withTimeLimit(group, timeLimit, () => {});
    void inTime(runGroup(dispatches, execParallelActions, onActionsError)).then(() =>
      setPending((current) => ({ ...current, actions: false })),
    );
    void inTime(runGroup(promises ?? [], execParallelPromises, onPromisesError)).then(() =>
      setPending((current) => ({ ...current, promises: false })),
    );
  }, [
    actions,
    execParallelActions,
    onActionsError,
    onPromisesError,
    promises,
    execParallelPromises,
    timeLimit,
  ]);
};
