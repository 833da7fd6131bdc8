import type { NativeActionSheet, NativeAlert, NativePicker } from './nativeDialogs.ts';

export type { DialogButton, NativeActionSheet, NativeAlert, NativePicker } from './nativeDialogs.ts';

const unavailable = (): never => {
  throw new Error('not available');
};

export const showNativeAlert = (_alert: NativeAlert): void => unavailable();
export const showNativeActionSheet = (_sheet: NativeActionSheet, _onPress: (index: number) => void): void =>
  unavailable();
export const showNativePicker = async (_picker: NativePicker): Promise<number | null> => unavailable();

export const getPageDialogRoot = (): HTMLElement | null =>
  typeof document === 'undefined' ? null : document.getElementById('web-alert');

interface Application {
  unmount(): void;
}
let shown: Application | undefined;
// Only the last request counts when several come before the first is drawn.
let request = 0;

/** Draws a registered root component into the page's dialog element, in place of the one before. */
export const renderPageDialog = async (component: string, props: Record<string, unknown>): Promise<void> => {
  const rootTag = getPageDialogRoot();
  if (!rootTag) return;
  request += 1;
  const current = request;
  // Loaded here, so that logic which only might show a dialog stays free of the user interface.
  const { AppRegistry } = await import('./pageRoots');
  if (current !== request) return;
  shown?.unmount();
  const application: unknown = AppRegistry.runApplication(component, { initialProps: props, rootTag });
  shown = isApplication(application) ? application : undefined;
};

const isApplication = (value: unknown): value is Application =>
  typeof value === 'object' && value !== null && 'unmount' in value && typeof value.unmount === 'function';

export const removePageDialog = (): void => {
  request += 1;
  shown?.unmount();
  shown = undefined;
};
