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

/** Further in somebody types a code or a whole account, which a reload would lose. */
const isAtTheDoor = (): boolean => {
  const state = store.getState();
  if (isAuthenticatedState(state) || isFetchingState(state) || !navRef.isReady()) return false;
  return ['Login', 'Welcome'].includes(navRef.getCurrentRoute()?.name ?? '');
};

/** Another tab has ended the session of this one, or taken it over for somebody else. */
const leaveForeignSession = (): void => {
  const state = store.getState();
  if (!isAuthenticatedState(state) || !isSessionForeign(state)) return;
  store.dispatch({ type: ActionTypes.WIPE_REDUX });
  store.dispatch(setAuthFail(SESSION_EXPIRED));
};

/** The others read what is stored, so they are told once it is. */
const invite = async (): Promise<void> => {
  await flushStore();
  tellOtherTabs(SIGNED_IN);
};

/** The tab has missed the news. By now the stored state is of the session that it should show. */
const catchUp = (): void => {
  const state = store.getState();
  if (!isSessionForeign(state) || !(isAuthenticatedState(state) || isAtTheDoor())) return;
  leaveForeignSession();
  reloadPage();
};

/**
 * The tabs of a browser share one session and one stored state. One that stayed open after the sign-out, or after somebody
 * else's sign-in, would show the user before and act for the next; one that waits at the sign-in form enters with the
 * others.
 */
export const shareSession = (): void => {
  let wasSignedIn = false;
  store.subscribe(() => {
    const isSignedIn = isAuthenticatedState(store.getState());
    if (isSignedIn === wasSignedIn) return;
    wasSignedIn = isSignedIn;
    // The state that was just read back can belong to an earlier session.
    leaveForeignSession();
    if (isAuthenticatedState(store.getState())) void invite();
  });
  onOtherTabs(SESSION_NEWS, leaveForeignSession);
  onOtherTabs(SIGNED_IN, () => {
    if (isAtTheDoor()) reloadPage();
  });
  onPageReturn(catchUp);
};
