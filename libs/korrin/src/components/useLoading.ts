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
  /** Milliseconds after which it goes on, whatever is still under way. Without it the work may take for ever. */
  timeLimit?: number;
  /** Says what is awaited, for whoever looks at the component tree. */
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
    // A member that throws at once counts like one that rejects, and the others start all the same.
    await (inParallel ? Promise.all(tasks.map(async (task) => task())) : runInTurn(tasks));
  } catch (error) {
    if (error instanceof Error) onError?.(error);
  }
};

/**
 * Runs both groups and tells when they are over. A new list or handler counts as new work, so callers hand over
 * constants.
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

  // Declared before the effect that starts the work: a screen that is handed both a new handler and new work reports
  // the former state first.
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
