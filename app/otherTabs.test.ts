// @vitest-environment jsdom
import { loadBuild } from '@test/loadBuild';
import { expect, it, vi } from 'vitest';

const tellOthers = vi.spyOn(Storage.prototype, 'setItem');

it('a sign-out reaches every tab, and ends there', async () => {
  const { shareSession, store } = await loadBuild({ os: 'web' }, async () => ({
    ...(await import('./otherTabs')),
    ...(await import('@korrin/store/store')),
  }));
  const hearOfSignOut = () =>
    window.dispatchEvent(new StorageEvent('storage', { key: String(tellOthers.mock.lastCall?.[0]) }));
  shareSession();
  store.dispatch({ type: 'ORG_CHOSEN' });
  store.dispatch({ type: 'LOGOUT_SUCCESS' });
  store.dispatch({ type: 'WIPE_REDUX' });
  expect(tellOthers).toHaveBeenCalledOnce();

  hearOfSignOut();
  expect(store.getState().auth.errorMessage).toBe('');
  store.dispatch({ type: 'ORG_CHOSEN' });
  hearOfSignOut();
  expect(store.getState().auth).toMatchObject({ isAuthenticated: false, errorMessage: 'Session expired' });
  expect(tellOthers).toHaveBeenCalledOnce();
});
