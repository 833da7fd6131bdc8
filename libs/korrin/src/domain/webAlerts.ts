import { getPageDialogRoot, removePageDialog, renderPageDialog } from '@korrin/platform/nativeDialogs';
import type { ActionSheetOptions, AlertCallback, AlertOptions } from './platformAlerts';

/** The page's element for dialogs, if the page has it. */
export const getAlertRoot = () => getPageDialogRoot();

/** Resolves when the alert has gone. */
export const showWebAlert = (
  title: string,
  message?: string,
  onPress?: AlertCallback,
  options: AlertOptions = {},
): Promise<void> => renderPageDialog('WebAlert', { title, message, onPress, ...options });

export const showWebActionSheet = (
  items: readonly string[],
  onPress: (index: number) => unknown,
  options: ActionSheetOptions = {},
): void => {
  void renderPageDialog('WebActionSheet', { items, onPress, ...options });
};

export const removeWebAlertComponent = (): void => removePageDialog();
