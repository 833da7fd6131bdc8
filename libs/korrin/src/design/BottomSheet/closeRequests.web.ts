type Close = () => void;

/** What is open, the topmost last. */
const open: Close[] = [];

const onKeyDown = (event: KeyboardEvent) => {
  if (event.key === 'Escape' && !event.defaultPrevented) open.at(-1)?.();
};

/** The browser's back button is the Escape key, and it closes the topmost sheet. */
export const onCloseRequest = (close: Close): (() => void) => {
  const entry = () => close();
  if (open.length === 0) document.addEventListener('keydown', onKeyDown);
  open.push(entry);
  return () => {
    const at = open.indexOf(entry);
    if (at >= 0) open.splice(at, 1);
    if (open.length === 0) document.removeEventListener('keydown', onKeyDown);
  };
};

/** While a dialog lies over a sheet, the key is the dialog's. */
export const coverSheets = (): (() => void) => onCloseRequest(() => {});
