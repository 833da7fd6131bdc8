type Close = () => void;

/** The functions that wait for the Escape key, the latest last. Only that one is called. */
const open: Close[] = [];

let isComposing = false;

const onKeyDown = (event: KeyboardEvent) => {
  // Escape also cancels a Chinese or Japanese character that is being typed. Safari reports this by key code 229 only.
  isComposing = event.isComposing || event.keyCode === 229;
  if (event.key === 'Escape' && !isComposing) open.at(-1)?.();
};

/** Dialogs of React Native Web close when Escape is released. They must not get the key if it cancelled a character. */
const onKeyUp = (event: KeyboardEvent) => {
  if (event.key === 'Escape' && isComposing) event.stopPropagation();
};

/** Calls `close` when the Escape key is pressed, unless a later function waits for it. Returns a function that stops this. */
export const onCloseRequest = (close: Close): (() => void) => {
  const entry = () => close();
  if (open.length === 0) {
    // Text fields stop the propagation of their keys, so listen in the capture phase.
    document.addEventListener('keydown', onKeyDown, true);
    document.addEventListener('keyup', onKeyUp, true);
  }
  open.push(entry);
  return () => {
    const at = open.indexOf(entry);
    if (at >= 0) open.splice(at, 1);
    if (open.length > 0) return;
    document.removeEventListener('keydown', onKeyDown, true);
    document.removeEventListener('keyup', onKeyUp, true);
  };
};

/** Call this when a dialog opens above a sheet, so that Escape closes only the dialog. Returns a function that ends this. */
export const coverSheets = (): (() => void) => onCloseRequest(() => {});
