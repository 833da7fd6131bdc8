import type { CometClient } from '@korrin/platform/cometd';
import { useDispatch, useSelector } from 'react-redux';
import type { CALL_API } from './callApi';
import type { AnswerAction } from './reducerHelpers';
import type { CallDescriptor } from './sendCall';
import type { RootState } from './state';

/** A function that is dispatched; it gets the store's shared live-update client as well. */
export type AppThunk<Result = void> = (
  dispatch: AppDispatch,
  getState: () => RootState,
  cometd: CometClient,
) => Result;

/** An action that describes a cloud call; `Response` is the answer that its creator expects. */
export interface CallAction<Response = unknown> {
  [CALL_API]: CallDescriptor;
  /** Never set; it only carries the type. */
  readonly answer?: Response;
}

/** Dispatching a thunk returns its result, a cloud call the promise of its success action, a plain action the action itself. */
export interface AppDispatch {
  <Result>(thunk: AppThunk<Result>): Result;
  <Response>(call: CallAction<Response>): Promise<AnswerAction<Response>>;
  <Action extends { type: string }>(action: Action): Action;
}

export const useAppDispatch = (): AppDispatch => useDispatch<AppDispatch>();
export const useAppSelector = useSelector.withTypes<RootState>();
