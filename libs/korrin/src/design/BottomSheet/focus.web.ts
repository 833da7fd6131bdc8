import { controls, giveFocusBack } from '../pressKeys.web';

const isReachable = (element: HTMLElement) =>
  element.tabIndex >= 0 && !element.hasAttribute('disabled') && element.getClientRects().length > 0;

/** The one that was opened last has the Tab key. */
const openSheets = new Set<HTMLElement>();

/** Takes the keyboard's focus into a sheet, keeps it there, and gives it back in the end. */
export const holdFocus = (sheet: unknown): (() => void) => {
  if (!(sheet instanceof HTMLElement)) return () => {};
  sheet.style.outline = 'none';
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== 'Tab' || [...openSheets].at(-1) !== sheet) return;
    // Enter in a field drops the focus, and so does a button that is off while it saves.
    const isLost = document.activeElement === document.body;
    if (!isLost && !sheet.contains(document.activeElement)) return;
    const stops = [...sheet.querySelectorAll<HTMLElement>(controls)].filter(isReachable);
    const [first, last] = [stops.at(0), stops.at(-1)];
    const isAtEnd = event.shiftKey
      ? document.activeElement === first || document.activeElement === sheet
      : document.activeElement === last;
    if (first && !isAtEnd && !isLost) return;
    event.preventDefault();
    (event.shiftKey ? last : first)?.focus();
  };
  openSheets.add(sheet);
  document.addEventListener('keydown', onKeyDown);
  // The sheet is still below the window: the browser must not scroll to it.
  if (!sheet.contains(document.activeElement)) sheet.focus({ preventScroll: true });
  return () => {
    openSheets.delete(sheet);
    document.removeEventListener('keydown', onKeyDown);
    const { activeElement } = document;
    if (activeElement instanceof HTMLElement && sheet.contains(activeElement)) activeElement.blur();
    giveFocusBack(sheet);
  };
};
