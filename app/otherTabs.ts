import { SESSION_EXPIRED } from '@korrin/domain/failures';
import { navRef } from '@korrin/domain/navRef';
import { onOtherTabs, onPageReturn, reloadPage, tellOtherTabs } from '@korrin/platform/page';
import { setAuthFail } from '@korrin/store/actions/signOut';
import { ActionTypes } from '@korrin/store/actionTypes';
import { flushStore } from '@korrin/store/persistence';
import { isAuthenticatedState, isFetchingState } from '@korrin/store/selectors/root';
import { isSessionForeign, SESSION_NEWS } from '@korrin/store/sharedSession';
import { store } from '@korrin/store/store';

const SIGNED_IN = 'signed-in';

/** Whether the tab shows the first pages. On later ones, a reload would lose what the user has typed. */
const isAtTheDoor = (): boolean => {
  const state = store.getState();
  if (isAuthenticatedState(state) || isFetchingState(state) || !navRef.isReady()) return false;
  return ['Login', 'Welcome'].includes(navRef.getCurrentRoute()?.name ?? '');
};

/** Signs this tab out if another tab has ended its session or started another user's. */
const leaveForeignSession = (): void => {
  const state = store.getState();
  if (!isAuthenticatedState(state) || !isSessionForeign(state)) return;
  store.dispatch({ type: ActionTypes.WIPE_REDUX });
  store.dispatch(setAuthFail(SESSION_EXPIRED));
};

/** Tells the other tabs that the user has signed in. They then read the stored state, so it is saved first. */
const invite = async (): Promise<void> => {
  await flushStore();
  tellOtherTabs(SIGNED_IN);
};

/** A page restored from the browser's cache has missed the other tabs' messages, so it is reloaded if the session has changed. */
const catchUp = (): void => {
  const state = store.getState();
  if (!isSessionForeign(state) || !(isAuthenticatedState(state) || isAtTheDoor())) return;
  leaveForeignSession();
  reloadPage();
};

/**
 * The tabs of a browser share one session and one stored state. After a sign-out, or after another user's sign-in, a tab that
 * stayed open would show the former user's data and act for the new user, so it is signed out. A tab that shows the sign-in form
 * is signed in together with the others.
 */
export const shareSession = (): void => {
  let wasSignedIn = false;
  store.subscribe(() => {
    const isSignedIn = isAuthenticatedState(store.getState());
    if (isSignedIn === wasSignedIn) return;
    wasSignedIn = isSignedIn;
    // The state that was just restored from storage can belong to an earlier session.
    leaveForeignSession();
    if (isAuthenticatedState(store.getState())) void invite();
  });
  onOtherTabs(SESSION_NEWS, leaveForeignSession);
  onOtherTabs(SIGNED_IN, () => {
    if (isAtTheDoor()) reloadPage();
  });
  onPageReturn(catchUp);
};
