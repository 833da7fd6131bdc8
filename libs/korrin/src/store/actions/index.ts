import { useState } from 'react';
import { useDispatch } from 'react-redux';
import type { Action, Dispatch } from 'redux';
import type { AppThunk, CallAction } from '../hooks';
import type { AnswerAction } from '../reducerHelpers';
import * as creators from './creators';

/** All action creators by name. In a bundle, the module of a creator runs only when the creator is first used. */
export const actionCreators = creators;

/** What `dispatch` returns: a thunk's result, the promise of a cloud call's success action, or the action itself. */
type Dispatched<Action> =
  Action extends AppThunk<infer Result>
    ? Result
    : Action extends CallAction<infer Response>
      ? Promise<AnswerAction<Response>>
      : Action;

type Creator = (...parameters: never[]) => unknown;

/** The same creators, but each one also dispatches its action, and returns the result. */
export type Bound<Creators> = {
  readonly [Name in keyof Creators]: Creators[Name] extends (...parameters: infer Parameters) => infer Action
    ? (...parameters: Parameters) => Dispatched<Action>
    : never;
};

/** Looks up each creator only when it's called, because that runs its module. The first page needs only a few of them. */
export const patchedBindActionCreators = <Creators extends Readonly<Record<string, Creator>>>(
  unbound: Creators,
  dispatch: Dispatch,
): Bound<Creators> => {
  const bind =
    (name: string): Creator =>
    (...parameters) =>
      dispatch(unbound[name](...parameters) as Action);
  return Object.fromEntries(Object.keys(unbound).map((name) => [name, bind(name)])) as Bound<Creators>;
};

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

/** Gives all connected components the same set of actions, bound to the store of the first call. */
export const basicMapDispatchToProps = (dispatch: Dispatch): { actions: Actions } => {
  shared ??= patchedBindActionCreators(actionCreators, dispatch);
  return { actions: shared };
};
