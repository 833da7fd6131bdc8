import { I18n } from '@korrin/i18n/translator';
import { platformSelect } from '@korrin/platform/build';
import { showNativeActionSheet, showNativeAlert, showNativePicker } from '@korrin/platform/nativeDialogs';
import LEGACY_COLORS from '@korrin/tokens/legacy/legacyColors';
import { isString } from './guards';
import { showWebActionSheet, showWebAlert } from './webAlerts';

/** The standard button texts. They don't follow a later change of the app's language. */
export const ALERT_BUTTONS = {
  ok: I18n.t('OK'),
  save: I18n.t('SAVE'),
  cancel: I18n.t('CANCEL'),
  refresh: I18n.t('REFRESH'),
  retry: I18n.t('RETRY'),
  later: I18n.t('LATER'),
  done: I18n.t('DONE'),
  discard: I18n.t('DISCARD'),
} as const;

export type AlertCallback = () => unknown;

export interface AlertOptions {
  positiveText?: string | null;
  negativeText?: string | null;
  neutralText?: string | null;
  onNegativePress?: AlertCallback;
  /** Shows the positive button in red on iOS and in browsers, as for a deletion. */
  isDestructive?: boolean;
  /** True for the rating prompt, in which a button opens the next dialog. */
  isRatePrompt?: boolean;
}

export interface ActionSheetOptions {
  title?: string;
  message?: string;
  contentColor?: string;
  destructiveButtonIndex?: number;
}

type ShowAlert = (
  title: string,
  message?: string,
  onPositive?: AlertCallback,
  options?: AlertOptions,
) => Promise<void> | undefined;

let isAndroidAlertOpen = false;

type Choice = 'positive' | 'negative' | 'neutral' | 'dismissed';

const askAndroid = (title: string, message: string | undefined, options: AlertOptions): Promise<Choice> =>
  new Promise((resolve) => {
    const { positiveText, negativeText, neutralText, isRatePrompt } = options;
    showNativeAlert({
      title,
      message,
      buttons: [
        { text: positiveText || ALERT_BUTTONS.ok, onPress: () => resolve('positive') },
        ...(negativeText ? [{ text: negativeText, onPress: () => resolve('negative') }] : []),
        ...(neutralText ? [{ text: neutralText, onPress: () => resolve('neutral') }] : []),
      ],
      cancelable: Boolean(isRatePrompt),
      onDismiss: () => resolve('dismissed'),
    });
  });

export const showAndroidAlert: ShowAlert = async (title, message, onPositive, options = {}) => {
  if (isAndroidAlertOpen) return;
  isAndroidAlertOpen = true;
  try {
    const choice = await askAndroid(title, message, options);
    if (options.isRatePrompt) isAndroidAlertOpen = false;
    // Not awaited: what a button starts may take long and show alerts of its own.
    if (choice === 'positive') onPositive?.();
    if (choice === 'negative') options.onNegativePress?.();
  } catch {
    // If this promise rejected, `ask` would never resolve.
  } finally {
    isAndroidAlertOpen = false;
  }
};

export const getButtons = (onPositive: AlertCallback | undefined, options: AlertOptions = {}) => {
  const { positiveText, negativeText, neutralText, onNegativePress, isDestructive, isRatePrompt } = options;
  const style = isRatePrompt ? ('default' as const) : ('cancel' as const);
  return [
    {
      text: positiveText || ALERT_BUTTONS.ok,
      onPress: () => void onPositive?.(),
      ...(isDestructive && { style: 'destructive' as const }),
    },
    ...(negativeText ? [{ text: negativeText, onPress: () => void onNegativePress?.(), style }] : []),
    ...(neutralText ? [{ text: neutralText, onPress: () => {}, style }] : []),
  ];
};

export const showIosAlert: ShowAlert = (title, message, onPositive, options) => {
  showNativeAlert({ title, message, buttons: getButtons(onPositive, options) });
  return undefined;
};

const showPlatformAlert = platformSelect<ShowAlert>({
  android: showAndroidAlert,
  ios: showIosAlert,
  web: showWebAlert,
});

const titleText = (title: unknown): string => {
  if (title instanceof Error) return title.message;
  return isString(title) ? title : '';
};

/** Shows an alert, unless its message is an error object or a list, which the user couldn't read. */
export const presentAlert = (
  title: unknown,
  message?: unknown,
  onPositive?: AlertCallback,
  options?: AlertOptions,
): Promise<void> | undefined => {
  if (message && !isString(message)) return undefined;
  return showPlatformAlert(titleText(title), isString(message) ? message : undefined, onPositive, options);
};

export type Answer = 'positive' | 'negative' | undefined;

/**
 * Shows an alert and waits until it has closed, so that the next one can open: `if ((await ask(...)) === 'positive')`. The answer
 * is `undefined` if Android didn't show the alert because another one was open, or if another alert has replaced it in the
 * browser.
 */
export const ask = (
  title: string,
  message?: string,
  options?: Omit<AlertOptions, 'onNegativePress' | 'neutralText' | 'isRatePrompt'>,
): Promise<Answer> =>
  new Promise((resolve) => {
    let answer: Answer;
    const choose = (button: Answer) => () => {
      answer = button;
      // Only iOS doesn't report when the alert has closed, so the press of a button has to be enough.
      if (!closing) setTimeout(() => resolve(button));
    };
    const closing = presentAlert(title, message, choose('positive'), {
      ...options,
      onNegativePress: choose('negative'),
    });
    void closing?.then(() => resolve(answer));
  });

/** Shows an error alert, even with the generic text that `showAlert` leaves out. */
export const showErrorAlert = (message?: string | null, title?: string | null): void => {
  presentAlert(title || I18n.t('ERROR'), message || I18n.t('SERVER_ERROR_TEXT'));
};

type ShowActionSheet = (
  items: readonly string[],
  onSelect: (index: number) => unknown,
  options?: ActionSheetOptions,
) => Promise<void> | undefined;

export const showAndroidActionSheet: ShowActionSheet = async (items, onSelect, options = {}) => {
  const index = await showNativePicker({
    title: options.title,
    message: options.message,
    items: [...items],
    cancelText: ALERT_BUTTONS.cancel,
  });
  if (index !== null) onSelect(index);
};

export const showIosActionSheet: ShowActionSheet = (items, onSelect, options = {}) => {
  showNativeActionSheet(
    {
      title: options.title,
      message: options.message,
      options: [...items, ALERT_BUTTONS.cancel],
      cancelButtonIndex: items.length,
      destructiveButtonIndex: options.destructiveButtonIndex,
      tintColor: options.contentColor ?? LEGACY_COLORS.primaryButton,
    },
    (index) => {
      if (index !== items.length) onSelect(index);
    },
  );
  return undefined;
};

/** Lets the user choose one of a few texts. */
export const showActionSheet = platformSelect<ShowActionSheet>({
  android: showAndroidActionSheet,
  ios: showIosActionSheet,
  web: (items, onSelect, options) => {
    showWebActionSheet(items, onSelect, options);
    return undefined;
  },
});
