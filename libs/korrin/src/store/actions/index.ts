import { useState } from 'react';
import { useDispatch } from 'react-redux';
import { bindActionCreators, type Dispatch } from 'redux';
import type { AppThunk, CallAction } from '../hooks';
import type { AnswerAction } from '../reducerHelpers';
import * as creators from './creators';

/** Every action creator by its name. */
export const actionCreators = Object.freeze({ ...creators });

/** What a dispatch gives: a thunk's result, the promise of a cloud call's answer, or the action itself. */
type Dispatched<Action> =
  Action extends AppThunk<infer Result>
    ? Result
    : Action extends CallAction<infer Response>
      ? Promise<AnswerAction<Response>>
      : Action;

type Creator = (...parameters: never[]) => unknown;

/** Creators that dispatch what they make. */
export type Bound<Creators> = {
  readonly [Name in keyof Creators]: Creators[Name] extends (...parameters: infer Parameters) => infer Action
    ? (...parameters: Parameters) => Dispatched<Action>
    : never;
};

export const patchedBindActionCreators = <Creators extends Readonly<Record<string, Creator>>>(
  unbound: Creators,
  dispatch: Dispatch,
): Bound<Creators> => bindActionCreators<Creators, Bound<Creators>>(unbound, dispatch);

export type Actions = Bound<typeof actionCreators>;

/** All creators, bound to the store that the component lives in. */
export const useActions = (): Actions => {
  const dispatch = useDispatch();
  const bind = () => ({ dispatch, actions: patchedBindActionCreators(actionCreators, dispatch) });
  const [held, hold] = useState(bind);
  if (held.dispatch === dispatch) return held.actions;
  const fresh = bind();
  hold(fresh);
  return fresh.actions;
};

let shared: Actions | undefined;

/** The older screens share one set, bound to the first store that asks. */
export const basicMapDispatchToProps = (dispatch: Dispatch): { actions: Actions } => {
  shared ??= patchedBindActionCreators(actionCreators, dispatch);
  return { actions: shared };
};
