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
  /** Android: the back button or a tap outside closes it. */
  cancelable?: boolean;
  /** Android: closed without a button. */
  onDismiss?: () => void;
}

export const showNativeAlert = ({ title, message, buttons, cancelable, onDismiss }: NativeAlert): void => {
  // Android takes its main button from the end of the list.
  const ordered = OS === 'android' ? [...buttons].reverse() : buttons;
  Alert.alert(title, message, ordered, { cancelable: cancelable ?? false, onDismiss });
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

interface DialogManager extends TurboModule {
  showAlert(
    dialog: { title?: string; items: string[]; buttonNeutral: string; cancelable: boolean },
    onError: (message: string) => void,
    onAction: (action: string, key?: number) => void,
  ): void;
}

/** Android's list of choices; null when the user cancelled. */
export const showNativePicker = ({
  title,
  message,
  items,
  cancelText,
}: NativePicker): Promise<number | null> =>
  new Promise((resolve, reject) => {
    const dialogs = TurboModuleRegistry.get<DialogManager>('DialogManagerAndroid');
    if (!dialogs) {
      reject(new Error('not available'));
      return;
    }
    // The system's dialog shows either a message or a list, so the message joins the title.
    const heading = [title, message].filter(Boolean).join('\n');
    dialogs.showAlert(
      { title: heading, items, buttonNeutral: cancelText, cancelable: false },
      (problem) => reject(new Error(problem)),
      (action, key) => resolve(action === 'buttonClicked' && key !== undefined && key >= 0 ? key : null),
    );
  });

/** Dialogs of the web page; a phone has its own. */
export const getPageDialogRoot = (): HTMLElement | null => null;
export const renderPageDialog = async (
  _component: string,
  _props: Record<string, unknown>,
): Promise<void> => {};
export const removePageDialog = (): void => {};
