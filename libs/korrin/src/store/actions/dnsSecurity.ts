import type { AppThunk } from '../hooks';
import type { SkeldraState } from '../reducers/dnsSecurity';
import { getCurrentOrgEid } from '../selectors/organizations';
import { path, request, type Success } from './cloudRequest';

type SkeldraStatus = NonNullable<SkeldraState['status']>;

/** Whether the organisation's DNS-security account is set up. */
export const getSkeldraStatus = (): AppThunk<Promise<Success<SkeldraStatus>>> => (dispatch, getState) => {
  const orgEid = getCurrentOrgEid(getState());
  return dispatch(
    request<SkeldraStatus>(
      'GET_SKELDRA_STATUS',
      'GET',
      path`/o/${orgEid}/manage/security/lumo_skeldra_status`,
    ),
  );
};
