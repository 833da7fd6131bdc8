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

/** Shows a short message for a moment. A new toast replaces the one before it. */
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
