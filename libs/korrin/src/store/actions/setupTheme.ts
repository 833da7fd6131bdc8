import { isWeb } from '@korrin/platform/build';
import type { AppThunk } from '../hooks';
import { getUserTheme } from '../selectors/preferences';
import { setTheme } from './preferences';

/** Applies the user's own theme after a sign-in. In the browser, the page already has it. */
export const setupTheme = (): AppThunk => (dispatch, getState) => {
  if (!isWeb()) dispatch(setTheme(getUserTheme(getState())));
};
