// @vitest-environment jsdom
import { type Answers, openActionStore } from '@test/actionStore';
import type { Build } from '@test/loadBuild';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';

/**
 * Times below are multiples of this, so 15 * MINUTE is 900,000 ms.
 */
const MINUTE = 60_000;

/**
 * Vitest moves vi.mock calls above the imports, so the functions that the factories use have to
 * come from vi.hoisted. The promise of showWebAlert never settles, which stands for a warning that
 * stays open until a test decides otherwise.
 */
const alerts = vi.hoisted(() => ({
  showWebAlert: vi.fn((..._parts) => new Promise(() => {})),
  removeWebAlertComponent: vi.fn(),
}));
vi.mock('@korrin/domain/webAlerts', () => ({
  ...alerts,
  showWebActionSheet: vi.fn(),
  getAlertRoot: vi.fn(),
}));
const page = vi.hoisted(() => ({ reloadPage: vi.fn() }));
// Only reloadPage is replaced. The other exports of the module stay real, because the code under
// test may need them.
vi.mock('@korrin/platform/page', async (original) => ({ ...(await original<object>()), ...page }));

beforeEach(() => vi.clearAllMocks());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * The modules are imported inside the callback, so the actions, the idle watch and dayjs belong to
 * the same store. A dayjs imported at the top could be another copy, whose locale the actions
 * don't change.
 */
const open = (build: Build, answers: Answers = {}) =>
  openActionStore(build, answers, async () => ({
    ...(await import('./preferences')),
    ...(await import('../idleWatch')),
    ...(await import('@korrin/i18n/translator')),
    dayjs: (await import('dayjs')).default,
  }));

describe('a page that nobody uses', () => {
  // The order matters: the store opens on real timers, and the fake ones are in place before the
  // watch starts, so that advancing the clock drives it. Storage is emptied first, so nothing that
  // an earlier test left there reaches the new watch.
  const watch = async (answers?: Answers) => {
    const opened = await open({}, answers);
    localStorage.clear();
    vi.useFakeTimers();
    opened.dispatch(opened.detectIdleTimeInWeb());
    return opened;
  };

  test('warns, and signs out when nobody answers, even if the cloud refuses', async () => {
    const { types } = await watch();
    // One millisecond short of the limit, at 899,999 ms, there must be no warning. The next step
    // reaches 900,000 ms exactly.
    await vi.advanceTimersByTimeAsync(15 * MINUTE - 1);
    expect(alerts.showWebAlert).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    // The third argument is the callback for continuing, so only the two texts are compared.
    expect(alerts.showWebAlert.mock.calls[0].slice(0, 2)).toEqual([
      'Your session is about to expire!',
      'Do you want to continue your session?',
    ]);
    // An unanswered warning lasts one minute. WIPE_REDUX comes after an asynchronous sign-out
    // attempt, hence the wait.
    await vi.advanceTimersByTimeAsync(MINUTE);
    expect(alerts.removeWebAlertComponent).toHaveBeenCalled();
    await vi.waitFor(() => expect(types()).toContain('WIPE_REDUX'));
  });

  test('signs out whoever wakes the computer hours later', async () => {
    const { types } = await watch();
    // This moves the clock by eight hours without running any timer, as when a computer sleeps.
    // The mouse event is then the first thing the watch notices, and it must compare times instead
    // of taking the event as a sign of use.
    vi.setSystemTime(Date.now() + 8 * 60 * MINUTE);
    window.dispatchEvent(new Event('mousemove'));
    await vi.waitFor(() => expect(types()).toContain('WIPE_REDUX'));
  });

  test('stays signed in after a press without a mouse, as screen readers make them', async () => {
    const { types, stopIdleWatch } = await watch();
    await vi.advanceTimersByTimeAsync(15 * MINUTE);
    const button = document.body.appendChild(document.createElement('button'));
    // The click stops at the button, so no listener for bubbling clicks on the window sees it.
    // Only the callback of the warning, its third argument, can tell the watch that the user is
    // there.
    button.onclick = (event) => {
      event.stopPropagation();
      alerts.showWebAlert.mock.calls[0][2]();
    };
    button.click();
    button.remove();
    // Without the answer, the session would end one minute after the warning, well within these
    // five. The key press and the further minute show that no old deadline is left over.
    await vi.advanceTimersByTimeAsync(5 * MINUTE);
    window.dispatchEvent(new Event('keyup'));
    await vi.advanceTimersByTimeAsync(MINUTE);
    expect(types()).toEqual(['DETECTING_IDLE_TIME']);
    // A watch that is still running would keep its timers and listeners into the next test.
    stopIdleWatch();
  });

  test('stops to warn when somebody uses another tab, and leaves other dialogs alone', async () => {
    const { types, stopIdleWatch } = await watch();
    // Browsers send a storage event only to the other tabs, not to the one that wrote the value.
    // Dispatching it by hand therefore plays the part of a write in another tab.
    const useOtherTab = () => window.dispatchEvent(new StorageEvent('storage', { key: 'tavrin.used' }));
    await vi.advanceTimersByTimeAsync(15 * MINUTE);
    useOtherTab();
    expect(alerts.removeWebAlertComponent).toHaveBeenCalledTimes(1);
    // This time the promise of the warning settles, so the warning is no longer on screen when the
    // other tab is used. Closing it then would hit whichever dialog took its place, so the count
    // of removals has to stay at one.
    alerts.showWebAlert.mockResolvedValueOnce('gone for another dialog');
    await vi.advanceTimersByTimeAsync(15 * MINUTE);
    expect(alerts.showWebAlert).toHaveBeenCalledTimes(2);
    useOtherTab();
    expect(alerts.removeWebAlertComponent).toHaveBeenCalledTimes(1);
    expect(types()).toEqual(['DETECTING_IDLE_TIME']);
    stopIdleWatch();
  });

  test('stays signed in when somebody moves the mouse or says so', async () => {
    const { types, stopIdleWatch } = await watch();
    await vi.advanceTimersByTimeAsync(15 * MINUTE);
    window.dispatchEvent(new Event('mousemove'));
    await vi.advanceTimersByTimeAsync(15 * MINUTE);
    // The mouse moved at minute 15, so the second warning came at minute 30. Continuing there
    // starts a new period: nothing happens up to minute 44, and the third warning opens at minute
    // 45.
    const [, , onContinue] = alerts.showWebAlert.mock.calls[1];
    onContinue();
    await vi.advanceTimersByTimeAsync(14 * MINUTE);
    expect(types()).toEqual(['DETECTING_IDLE_TIME']);
    // The warning opens for the third time. When the session ends in another way, the warning closes, and no new one opens.
    await vi.advanceTimersByTimeAsync(MINUTE);
    expect(alerts.removeWebAlertComponent).not.toHaveBeenCalled();
    stopIdleWatch();
    expect(alerts.removeWebAlertComponent).toHaveBeenCalled();
    // After the stop, neither activity nor an hour of waiting may start the watch again, so the
    // count stays at three.
    window.dispatchEvent(new Event('mousemove'));
    await vi.advanceTimersByTimeAsync(60 * MINUTE);
    expect(alerts.showWebAlert).toHaveBeenCalledTimes(3);
  });
});

// The rows cover a code spelt differently from the one dayjs uses, a region that falls back to its
// language, a language without a match that falls back to English, and no choice at all.
test.each([
  ['frca', 'fr-ca'],
  ['zh', 'zh-cn'],
  ['de-AT', 'de'],
  ['eo', 'en'],
  [undefined, 'en'],
])('with the language %s dates speak %s', async (locale, dateLocale) => {
  const { dispatch, setCurrentLocale, dayjs, getState, ORIGINAL_LOCALE } = await open({});
  await dispatch(setCurrentLocale(locale));
  expect(dayjs.locale()).toBe(dateLocale);
  // The store keeps the code as it was chosen, so "de-AT" stays "de-AT" although the dates use
  // "de".
  expect(getState().kvoconf.currentLocale).toBe(locale ?? ORIGINAL_LOCALE);
});

test('a change of theme loads the page again, but not before the caller has dispatched it', async () => {
  const { dispatch, setTheme, getState } = await open({});
  // Each media query matches, so the colour scheme of the system reads as dark.
  vi.stubGlobal('matchMedia', () => ({ matches: true }));
  const action = setTheme('system');
  expect(action).toMatchObject({ theme: 'dark', stagedTheme: 'system' });
  // The cookie is there before the action has been dispatched, since setTheme writes it while
  // building the action.
  expect(document.cookie).toContain('theme=dark');
  dispatch({ type: 'SET_CURRENT_USER', user: 'ann@cafe.example' });
  // The check runs at the moment of the reload, which proves that the store already holds the new
  // theme by then.
  page.reloadPage.mockImplementation(() => expect(getState().preferences.lastThemeSet).toBe('dark'));
  dispatch(action);
  expect(page.reloadPage).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(page.reloadPage).toHaveBeenCalled());
});
