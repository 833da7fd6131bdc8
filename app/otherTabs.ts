import { navRef } from '@korrin/domain/navRef';
import { onOtherTabs, reloadPage, tellOtherTabs } from '@korrin/platform/page';
import { setAuthFail } from '@korrin/store/actions/signOut';
import { ActionTypes } from '@korrin/store/actionTypes';
import { SESSION_EXPIRED } from '@korrin/store/callAnswer';
import { flushStore } from '@korrin/store/persistence';
import { isAuthenticatedState, isFetchingState } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';

const SIGNED_OUT = 'signed-out';
const SIGNED_IN = 'signed-in';

/** Further in somebody types a code or a whole account, which a reload would lose. */
const isAtTheDoor = (): boolean => {
  const state = store.getState();
  if (isAuthenticatedState(state) || isFetchingState(state) || !navRef.isReady()) return false;
  return ['Login', 'Welcome'].includes(navRef.getCurrentRoute()?.name ?? '');
};

/**
 * The tabs of a browser share one session and one stored state. One that stayed open after the sign-out would show, and
 * store, the user before to whoever signs in next; one that waits at the sign-in form enters with the others.
 */
export const shareSession = (): void => {
  let wasSignedIn = false;
  let isTold = false;
  store.subscribe(() => {
    const isSignedIn = isAuthenticatedState(store.getState());
    if (isSignedIn === wasSignedIn) return;
    wasSignedIn = isSignedIn;
    // The others read what is stored.
    if (isSignedIn) void flushStore().then(() => tellOtherTabs(SIGNED_IN));
    else if (!isTold) tellOtherTabs(SIGNED_OUT);
  });
  onOtherTabs(SIGNED_IN, () => {
    if (isAtTheDoor()) reloadPage();
  });
  onOtherTabs(SIGNED_OUT, () => {
    if (!isAuthenticatedState(store.getState())) return;
    isTold = true;
    store.dispatch({ type: ActionTypes.WIPE_REDUX });
    store.dispatch(setAuthFail(SESSION_EXPIRED));
    isTold = false;
  });
};
