// biome-ignore lint/correctness/useReactNativePlatformComponents: each dialog is called on its own system.
import { ActionSheetIOS, Alert, type TurboModule, TurboModuleRegistry } from 'react-native';
import { OS } from './build';

export interface DialogButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

export interface NativeAlert {
  title: string;
  message?: string;
  /** The main button first. */
  buttons: DialogButton[];
  /** Android: the back button or a tap outside closes the dialog. */
  cancelable?: boolean;
  /** Android: called if the dialog was closed without a button, or couldn't be shown. */
  onDismiss?: () => void;
}

interface AndroidDialog {
  title?: string;
  message?: string;
  items?: string[];
  buttonPositive?: string;
  buttonNegative?: string;
  buttonNeutral?: string;
  cancelable: boolean;
}

interface DialogManager extends TurboModule {
  showAlert(
    dialog: AndroidDialog,
    onError: (message: string) => void,
    onAction: (action: string, key?: number) => void,
  ): void;
}

/** The number of the button or entry that closed the dialog; null when it closed without one. */
const askAndroid = (dialog: AndroidDialog): Promise<number | null> =>
  new Promise((resolve, reject) => {
    const dialogs = TurboModuleRegistry.get<DialogManager>('DialogManagerAndroid');
    if (!dialogs) {
      reject(new Error('not available'));
      return;
    }
    dialogs.showAlert(
      dialog,
      (problem) => reject(new Error(problem)),
      (action, key) => resolve(action === 'buttonClicked' && key !== undefined ? key : null),
    );
  });

// React Native's own `Alert` reports nothing if Android can't show the dialog, and the caller would wait for ever.
const showAndroidAlert = async ({ title, message, buttons, cancelable, onDismiss }: NativeAlert) => {
  const [positive, negative, neutral] = buttons;
  const pressed = await askAndroid({
    ...(title && { title }),
    ...(message && { message }),
    ...(positive && { buttonPositive: positive.text }),
    ...(negative && { buttonNegative: negative.text }),
    ...(neutral && { buttonNeutral: neutral.text }),
    cancelable: cancelable ?? false,
  }).catch(() => null);
  // Android numbers its buttons from -1 down.
  const button = pressed === null ? undefined : buttons[-1 - pressed];
  if (button) button.onPress?.();
  else onDismiss?.();
};

export const showNativeAlert = (alert: NativeAlert): void => {
  if (OS === 'android') void showAndroidAlert(alert);
  else Alert.alert(alert.title, alert.message, alert.buttons);
};

export interface NativeActionSheet {
  title?: string;
  message?: string;
  options: string[];
  destructiveButtonIndex?: number;
  cancelButtonIndex?: number;
  tintColor?: string;
}

export const showNativeActionSheet = (sheet: NativeActionSheet, onPress: (index: number) => void): void =>
  ActionSheetIOS.showActionSheetWithOptions(sheet, onPress);

export interface NativePicker {
  title?: string;
  message?: string;
  items: string[];
  cancelText: string;
}

/** Android's list of choices; null when the user cancelled. */
export const showNativePicker = async ({ title, message, items, cancelText }: NativePicker) => {
  // The system's dialog shows either a message or a list, so the message joins the title.
  const heading = [title, message].filter(Boolean).join('\n');
  const index = await askAndroid({
    ...(heading && { title: heading }),
    items,
    buttonNeutral: cancelText,
    cancelable: false,
  });
  return index !== null && index >= 0 ? index : null;
};

/** These functions are for the dialogs of a web page. A phone has its own dialogs, so they do nothing here. */
export const getPageDialogRoot = (): HTMLElement | null => null;
export const setPageDialogRoots = (_registry: object): void => {};
export const renderPageDialog = async (
  _component: string,
  _props: Record<string, unknown>,
): Promise<void> => {};
export const removePageDialog = (): void => {};
