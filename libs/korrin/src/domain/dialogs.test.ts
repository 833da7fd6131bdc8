/*
 * Runs the dialogs against a fake native layer that records what would have been shown. The mocks
 * are registered before a test, and `load` then imports the module afresh for one operating
 * system, so that it picks them up. The tests read the recorded alerts, sheets and page dialogs,
 * and play the user by pressing a button or choosing an index. The record is shared and therefore
 * emptied before the next test starts.
 */
import type { NativeActionSheet, NativeAlert, NativePicker } from '@korrin/platform/nativeDialogs';
import { type Build, loadBuild } from '@test/loadBuild';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

/**
 * The mocks look up these fields when they are called, so a test may change `picked` midway. It is
 * the answer of the picker, with `null` for one closed without a choice. The reset replaces the
 * arrays, so a reference kept from an earlier test would go stale.
 */
const native = {
  alerts: [] as NativeAlert[],
  sheets: [] as [NativeActionSheet, (index: number) => void][],
  page: [] as [string, Record<string, unknown>][],
  picked: 1 as number | null,
};

const navigate = vi.fn();
const openSettings = vi.fn(async () => {});

beforeEach(() => {
  Object.assign(native, { alerts: [], sheets: [], page: [], picked: 1 });
  // Unlike `vi.mock`, `doMock` isn't hoisted and affects later imports only. That is why the
  // module under test is never imported at the top.
  vi.doMock('@korrin/platform/nativeDialogs', () => ({
    showNativeAlert: (alert: NativeAlert) => native.alerts.push(alert),
    showNativeActionSheet: (...sheet: (typeof native.sheets)[number]) => native.sheets.push(sheet),
    showNativePicker: async (_picker: NativePicker) => native.picked,
    renderPageDialog: (...dialog: (typeof native.page)[number]) => native.page.push(dialog),
    removePageDialog: () => {},
    getPageDialogRoot: () => null,
  }));
  vi.doMock('@korrin/platform/links', () => ({ openSettings, canOpenURL: async () => false }));
  vi.doMock('./navRef', () => ({ navRef: { navigate } }));
});
afterEach(() => vi.clearAllMocks());

const load = (os: Build['os']) => loadBuild({ os }, () => import('./dialogs'));

const buttons = () => native.alerts.at(-1)?.buttons.map(({ text }) => text);
/**
 * Presses a button of the newest alert. A text that no button has does nothing, so a test should
 * also check an effect of the press.
 */
const press = async (text: string) => {
  native.alerts
    .at(-1)
    ?.buttons.find((button) => button.text === text)
    ?.onPress?.();
  // A timer runs after the pending promise callbacks, so whatever the press set off through
  // promises is done when this returns.
  await new Promise((resolve) => setTimeout(resolve));
};

/**
 * Must equal the app's generic message word for word, since the tests depend on it being
 * recognised.
 */
const SERVER_ERROR =
  'There was a problem making that request. Try again and contact support if the problem continues.';

describe('an alert', () => {
  it('is left out when it says nothing that helps', async () => {
    const { showAlert } = await load('ios');
    // At run time, a title or a message may be something else than a text.
    const noText = new Error('No title') as unknown as string;
    // None of these three helps the reader: a generic message under an error title, twice, and a
    // message that isn't text.
    showAlert('Error', SERVER_ERROR);
    showAlert('Update Error', SERVER_ERROR);
    showAlert('Error', noText);
    expect(native.alerts).toHaveLength(0);
    showAlert('Error', 'The name is taken.');
    // As a title the generic text is shown. An `Error` given as the title is shown by its message.
    showAlert(SERVER_ERROR);
    showAlert(noText, 'text');
    expect(native.alerts.map(({ title }) => title)).toEqual(['Error', SERVER_ERROR, 'No title']);
  });

  it('has its buttons in the order that iOS expects', async () => {
    const { showAlert } = await load('ios');
    const options = { positiveText: 'Yes', negativeText: 'No', neutralText: 'Later' };
    showAlert('Title', '', undefined, options);
    expect(native.alerts[0].buttons).toMatchObject([
      { text: 'Yes' },
      { text: 'No', style: 'cancel' },
      { text: 'Later', style: 'cancel' },
    ]);
    // In a rating prompt the negative button is an ordinary choice and loses the style of a cancel
    // button.
    showAlert('Title', '', undefined, { ...options, isRatePrompt: true });
    expect(native.alerts[1].buttons[1].style).toBe('default');
  });

  it('waits for nobody on Android: a second one is dropped until the first has closed', async () => {
    const { showAlert } = await load('android');
    // The first alert still counts as open while its own button's callback runs, so this one is
    // dropped as well. It is closed by the time `press` returns, and "Third" gets through.
    const onPositive = vi.fn(() => showAlert('From a button'));
    showAlert('First', 'text', onPositive);
    showAlert('Second');
    await press('OK');
    expect(onPositive).toHaveBeenCalledOnce();
    expect(native.alerts.map(({ title }) => title)).toEqual(['First']);
    showAlert('Third');
    expect(native.alerts).toHaveLength(2);
  });

  it('lets the rating prompt go on from its buttons, and closes on the back button', async () => {
    const { showAlert } = await load('android');
    showAlert('Rate?', 'text', () => showAlert('Thanks'), { isRatePrompt: true });
    expect(native.alerts[0].cancelable).toBe(true);
    await press('OK');
    // The alert opened from the button is shown here, unlike in the test above, because the first
    // was a rating prompt.
    expect(native.alerts).toHaveLength(2);
    // Stands for the back button, which presses no button of the alert. Without handling it, the
    // alert would count as open for good and "Next" would be dropped.
    native.alerts[1].onDismiss?.();
    await new Promise((resolve) => setTimeout(resolve));
    showAlert('Next');
    expect(native.alerts).toHaveLength(3);
  });

  it('does not block the next one when a button fails', async () => {
    const { showAlert } = await load('android');
    // The alert must be marked as closed even though its callback throws, or no later one would
    // appear.
    showAlert('First', '', () => {
      throw new Error('x');
    });
    await press('OK');
    showAlert('Second');
    expect(native.alerts).toHaveLength(2);
  });

  it('goes to the page on the web', async () => {
    const { showAlert } = await load('web');
    const onPress = () => {};
    showAlert('Title', 'text', onPress, { negativeText: 'No' });
    // The page receives the callback and the texts as they were given, not a list of buttons.
    expect(native.page).toEqual([
      ['WebAlert', { title: 'Title', message: 'text', onPress, negativeText: 'No' }],
    ]);
  });
});

describe('a failure', () => {
  it('is always told, the end of a session excepted', async () => {
    const { showFailure } = await load('ios');
    await showFailure('Session expired');
    expect(native.alerts).toHaveLength(0);
    // Without a message the generic text is shown, which `showAlert` would leave out under this
    // title. The calls aren't awaited, as no button is pressed here; the alerts are recorded at
    // once.
    void showFailure(undefined);
    void showFailure('The name is taken.');
    expect(native.alerts).toMatchObject([
      { title: 'Error', message: SERVER_ERROR },
      { title: 'Error', message: 'The name is taken.' },
    ]);
  });
});

describe('a question', () => {
  it.each(['ios', 'android'] as const)('leaves room for the next alert on %s', async (os) => {
    const { ask, showAlert } = await load(os);
    // The answer must not arrive before the alert counts as closed. Otherwise Android would drop
    // the alert that the caller opens next.
    const answer = ask('Save?', '', { negativeText: 'Discard' }).then((button) => {
      showAlert('Next');
      return button;
    });
    await press('Discard');
    expect(await answer).toBe('negative');
    expect(native.alerts.map(({ title }) => title)).toEqual(['Save?', 'Next']);
  });

  it('has no answer when Android drops it', async () => {
    const { ask, showAlert } = await load('android');
    // This alert stays open, so the question is never shown. Its promise must still resolve, or
    // the caller would wait forever.
    showAlert('Open');
    expect(await ask('Save?')).toBeUndefined();
  });
});

describe('the dialogs for one purpose', () => {
  it('offer a retry even with the generic text', async () => {
    const { showNetworkErrorWithRetry } = await load('ios');
    showNetworkErrorWithRetry(() => {});
    expect(buttons()).toEqual(['Retry', 'Cancel']);
    showNetworkErrorWithRetry(() => {}, { noCancel: true, errorMessage: 'Offline' });
    expect(buttons()).toEqual(['Retry']);
  });

  it('warn of a deletion', async () => {
    const { showDeleteConfirmAlert } = await load('ios');
    const onConfirm = vi.fn();
    showDeleteConfirmAlert('Delete it?', 'For good.', onConfirm);
    // The confirming button is marked as destructive, and its callback must not run for Cancel.
    expect(native.alerts[0].buttons).toMatchObject([
      { text: 'OK', style: 'destructive' },
      { text: 'Cancel', style: 'cancel' },
    ]);
    await press('Cancel');
    expect(onConfirm).not.toHaveBeenCalled();
  });

  it('lead to the support', async () => {
    const { showAlertWithContactSupportButton } = await load('ios');
    const params = { supportDeviceSerial: 'S' };
    // With neither title nor message given, both fall back to the generic error.
    showAlertWithContactSupportButton({ params });
    expect(native.alerts[0]).toMatchObject({ title: 'Error', message: SERVER_ERROR });
    await press('Contact support');
    expect(navigate).toHaveBeenCalledWith('ContactSupport', params);
  });

  it('ask for permissions on phones alone', async () => {
    const ios = await load('ios');
    // The text for the running system is picked from the two, and `null` as the last argument
    // removes the second button.
    ios.showRequestPermissions('Camera', 'for iOS', 'for Android', 'Open', null);
    expect(native.alerts[0]).toMatchObject({ title: 'Camera', message: 'for iOS' });
    expect(buttons()).toEqual(['Open']);
    await press('Open');
    expect(openSettings).toHaveBeenCalledOnce();
    const web = await load('web');
    // On the web there is nothing to ask: the result is `null`, and no page dialog opens.
    expect(web.showRequestPermissions('Camera', 'a', 'b')).toBeNull();
    expect(native.page).toHaveLength(0);
  });
});

describe('an action sheet', () => {
  it('gives the chosen index, and nothing for Cancel', async () => {
    const onSelect = vi.fn();
    const ios = await load('ios');
    ios.showActionSheet(['One', 'Two'], onSelect, { destructiveButtonIndex: 1 });
    const [sheet, choose] = native.sheets[0];
    // Cancel is added behind the options, so its index equals their number, here 2, and the
    // indexes of the options stay unchanged.
    expect(sheet).toMatchObject({ options: ['One', 'Two', 'Cancel'], cancelButtonIndex: 2 });
    choose(2);
    choose(1);
    // Android uses the picker instead of a sheet. It answers 1 at first and `null` the second
    // time, so of the two calls one reaches `onSelect`. The other recorded call is the choice on
    // iOS.
    const android = await load('android');
    await android.showActionSheet(['One', 'Two'], onSelect);
    native.picked = null;
    await android.showActionSheet(['One', 'Two'], onSelect);
    expect(onSelect.mock.calls).toEqual([[1], [1]]);
  });
});
