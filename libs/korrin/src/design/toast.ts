export interface Toast {
  text: string;
  position: 'top' | 'bottom';
}

const SHOWN_FOR = 2500;

let current: Toast | null = null;
let timer: ReturnType<typeof setTimeout> | undefined;
const listeners = new Set<() => void>();

const change = (toast: Toast | null) => {
  current = toast;
  for (const listener of listeners) listener();
};

/** Says something in passing. A newer toast takes the place of the one before. */
export const showToast = (text: string, position: Toast['position'] = 'bottom'): void => {
  clearTimeout(timer);
  change({ text, position });
  timer = setTimeout(() => change(null), SHOWN_FOR);
};

export const currentToast = (): Toast | null => current;

export const onToastChange = (listener: () => void): (() => void) => {
  listeners.add(listener);
  return () => listeners.delete(listener);
};
