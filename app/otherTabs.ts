import { onOtherTabs, tellOtherTabs } from '@korrin/platform/page';
import { setAuthFail } from '@korrin/store/actions/signOut';
import { ActionTypes } from '@korrin/store/actionTypes';
import { SESSION_EXPIRED } from '@korrin/store/callAnswer';
import { isAuthenticatedState } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';

const SIGNED_OUT = 'signed-out';

/**
 * The tabs of a browser share one session and one stored state. One that stayed open after the sign-out would show, and
 * store, the user before to whoever signs in next.
 */
export const shareSignOut = (): void => {
  let wasSignedIn = false;
  let isTold = false;
  store.subscribe(() => {
    const isSignedIn = isAuthenticatedState(store.getState());
    if (wasSignedIn && !isSignedIn && !isTold) tellOtherTabs(SIGNED_OUT);
    wasSignedIn = isSignedIn;
  });
  onOtherTabs(SIGNED_OUT, () => {
    if (!isAuthenticatedState(store.getState())) return;
    isTold = true;
    store.dispatch({ type: ActionTypes.WIPE_REDUX });
    store.dispatch(setAuthFail(SESSION_EXPIRED));
    isTold = false;
  });
};
