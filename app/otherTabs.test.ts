// @vitest-environment jsdom
import { loadBuild } from '@test/loadBuild';
import { beforeEach, expect, it } from 'vitest';

/** Opens a browser tab with its own store. All tabs share `localStorage`. */
const openTab = async () => {
  const { shareSession, store } = await loadBuild({ os: 'web' }, async () => ({
    ...(await import('./otherTabs')),
    ...(await import('@korrin/store/store')),
  }));
  shareSession();
  return {
    signIn: () => {
      store.dispatch({ type: 'OTP_AUTH_SUCCESS', response: { success: true, org_eid: 'cafe' } });
      store.dispatch({ type: 'ORG_CHOSEN' });
    },
    signOut: () => store.dispatch({ type: 'WIPE_REDUX' }),
    auth: () => store.getState().auth,
  };
};

const mark = () => localStorage.getItem('tavrin.session');

/** Browsers send this event to all tabs but the one that made the change. */
const tellTabs = () => window.dispatchEvent(new StorageEvent('storage', { key: 'tavrin.session' }));
/**
 * Used with `toMatchObject`, so other fields of `auth` don't matter.
 */
const expired = { isAuthenticated: false, errorMessage: 'Session expired' };

// The mark in `localStorage` would otherwise carry over into the next test.
beforeEach(() => localStorage.clear());

it('a sign-out reaches every tab, and ends there', async () => {
  const tab = await openTab();
  // Without a session there is nothing to end, so the event must leave no error message.
  tellTabs();
  expect(tab.auth().errorMessage).toBe('');
  tab.signIn();
  tellTabs();
  expect(tab.auth().isAuthenticated).toBe(true);
  // Stands for another tab's sign-out. The event has to be sent by hand, because a change in the
  // same window fires none.
  localStorage.removeItem('tavrin.session');
  tellTabs();
  expect(tab.auth()).toMatchObject(expired);
});

it("somebody else's sign-in ends the session of the other tabs, whose end leaves the new one alone", async () => {
  const tabs = [await openTab(), await openTab()];
  tabs[0].signIn();
  tabs[1].signIn();
  const newest = mark();
  // Both tabs listen on the one test window, so each hears the event and compares the mark with
  // its own session.
  tellTabs();
  expect(tabs[0].auth()).toMatchObject(expired);
  expect(tabs[1].auth().isAuthenticated).toBe(true);
  // This tab has already been signed out, and its wipe must not remove the mark that the second
  // tab wrote.
  tabs[0].signOut();
  expect(mark()).toBe(newest);
  tabs[1].signOut();
  expect(mark()).toBeNull();
});

it('a page that Back brings as it was left knows whose session it is', async () => {
  const tab = await openTab();
  tab.signIn();
  // No event follows, as for a page that was frozen. Only `pageshow` with `persisted` makes it
  // compare.
  localStorage.setItem('tavrin.session', 'of somebody else');
  window.dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true }));
  expect(tab.auth()).toMatchObject(expired);
});
