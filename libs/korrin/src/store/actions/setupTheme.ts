import { isWeb } from '@korrin/platform/build';
import type { AppThunk } from '../hooks';
import { getUserTheme } from '../selectors/preferences';
import { setTheme } from './preferences';

/** Applies the user's own theme again after a sign-in; on the web the page was already drawn in it. */
export const setupTheme = (): AppThunk => (dispatch, getState) => {
  if (!isWeb()) dispatch(setTheme(getUserTheme(getState())));
};
