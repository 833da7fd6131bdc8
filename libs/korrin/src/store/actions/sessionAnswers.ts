import { queryClient } from '@korrin/api/queries';
import { useCheckIfEmailVerified } from '@korrin/api/resources/accounts';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { ActionTypes } from '../actionTypes';
import type { AppThunk } from '../hooks';
import type { LoginOrg, Organization } from '../records';
import { setCurrentShardId } from '../session';

export interface SessionUser {
  id: string;
  path: string;
  [field: string]: unknown;
}

/** The cloud's response to the last step of a sign-in. If `success` is true, the session is open. */
export interface SessionAnswer {
  success: boolean;
  org_eid: string;
  user: SessionUser;
}

/** The cloud's response when the sign-in has another step, which `mode` names. */
export interface ModeAnswer {
  mode: string;
  error?: string;
  orgs?: LoginOrg[];
  primary?: string;
  secondary?: string;
  data?: { primary?: string };
}

export type LoginAnswer = SessionAnswer | ModeAnswer;

export const isSessionAnswer = (answer: LoginAnswer): answer is SessionAnswer => 'success' in answer;

// The shard becomes part of the host that later requests are sent to, even with passwords. So accept nothing but a number.
const shardNumber = (text = ''): number | undefined =>
  /^0*[1-9]\d{0,5}$/.test(text) ? Number(text) : undefined;

/** The shard of the user's host, whose first label is an "n" and the shard's number. */
export const getShardFromPath = ({ user }: SessionAnswer): number | undefined =>
  shardNumber(user.path.split('.')[0]?.split('n')[1]);

const setShard =
  (shardId: number | undefined): AppThunk =>
  (dispatch) => {
    if (shardId !== undefined) dispatch(setCurrentShardId(shardId));
  };

export const setShardFromPath = (answer: SessionAnswer): AppThunk => setShard(getShardFromPath(answer));

export const setShardFromDeeplinkPath = (path: string): AppThunk => setShard(shardNumber(path.split('/')[1]));

export const setCurrentUser =
  (email?: string): AppThunk =>
  (dispatch) => {
    dispatch({ type: ActionTypes.SET_CURRENT_USER, user: email });
  };

/** Sets the organisation that the maker's staff have opened from the global search; `undefined` when they leave it. */
export const setSSOAccessOrg = (organization?: Organization) => ({
  type: ActionTypes.SET_SSO_ACCESS_ORG,
  organization,
});

export const checkIfEmailVerified = async (orgEid: string): Promise<boolean> => {
  if (__TAVRIN_LUMO__) return true;
  const { queryKey, queryFn } = useCheckIfEmailVerified;
  const { verified } = await queryClient.fetchQuery({
    queryKey: queryKey({ orgEid }),
    queryFn: queryFn({ orgEid }),
  });
  return verified;
};

/**
 * Whether the e-mail address is confirmed, which only the enterprise app checks. Only the organisation's own shard knows that.
 */
export const isAddressVerified =
  (answer: SessionAnswer): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    if (!__TAVRIN_LUMO__) dispatch(setShardFromPath(answer));
    return checkIfEmailVerified(answer.org_eid);
  };
