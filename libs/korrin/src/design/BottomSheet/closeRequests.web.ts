type Close = () => void;

/** What is open, the topmost last. */
const open: Close[] = [];

let isComposing = false;

const onKeyDown = (event: KeyboardEvent) => {
  // The key also takes back a character that is still being chosen. Only Safari tells so by the old code alone.
  isComposing = event.isComposing || event.keyCode === 229;
  if (event.key === 'Escape' && !isComposing) open.at(-1)?.();
};

/** The browser's dialogs close when the key goes up, and the choice of the character is over by then. */
const onKeyUp = (event: KeyboardEvent) => {
  if (event.key === 'Escape' && isComposing) event.stopPropagation();
};

/** The browser's back button is the Escape key, and it closes the topmost sheet. */
export const onCloseRequest = (close: Close): (() => void) => {
  const entry = () => close();
  if (open.length === 0) {
    // Text fields keep their keys to themselves, so the page has to hear them first.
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

/** While a dialog lies over a sheet, the key is the dialog's. */
export const coverSheets = (): (() => void) => onCloseRequest(() => {});
