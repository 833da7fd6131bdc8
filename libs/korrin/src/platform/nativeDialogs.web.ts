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
interface Roots {
  runApplication(component: string, parameters: { initialProps: object; rootTag: HTMLElement }): unknown;
}
let roots: Roots | undefined;
let shown: Application | undefined;
let tellGone = () => {};

/**
 * Sets the registry of the components that draw the dialogs, so that code which may open a dialog needn't import them. Call this
 * at start-up: a dialog may have to report a lost connection, when no more code can be fetched.
 */
export const setPageDialogRoots = (registry: Roots): void => {
  roots = registry;
};

/**
 * Renders a registered component in the page's dialog element, and removes the dialog before it. Resolves when the dialog was
 * closed or another one has replaced it.
 */
export const renderPageDialog = async (component: string, props: Record<string, unknown>): Promise<void> => {
  const rootTag = getPageDialogRoot();
  if (!rootTag || !roots) return;
  removePageDialog();
  const gone = new Promise<void>((resolve) => {
    tellGone = resolve;
  });
  const application = roots.runApplication(component, { initialProps: props, rootTag });
  shown = isApplication(application) ? application : undefined;
  await gone;
};

const isApplication = (value: unknown): value is Application =>
  typeof value === 'object' && value !== null && 'unmount' in value && typeof value.unmount === 'function';

export const removePageDialog = (): void => {
  shown?.unmount();
  shown = undefined;
  tellGone();
};
