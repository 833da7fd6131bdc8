const textFields = 'textarea, input:not([type=checkbox])';

/** The fields in which a key writes, instead of pressing a button. */
const writesInto: Record<string, string | undefined> = { Enter: 'textarea', ' ': textFields };

const keepFromButtons = (event: DocumentEventMap['keydown']) => {
  const fields = writesInto[event.key];
  if (!fields || (event.target instanceof Element && event.target.matches(fields))) return;
  event.preventDefault();
  // Let `keyup` through: a button that was pressed before it was covered has to be released.
  if (event.type === 'keydown') event.stopPropagation();
};

/** Keeps the keyboard from pressing controls that are covered by an overlay. Returns a function that ends this. */
export const coverPresses = (cover: unknown): (() => void) => {
  const covered = cover instanceof HTMLElement ? cover.parentElement : null;
  const events = ['keydown', 'keyup'] as const;
  for (const name of events) covered?.addEventListener(name, keepFromButtons, true);
  return () => {
    for (const name of events) covered?.removeEventListener(name, keepFromButtons, true);
  };
};

/** What can have the focus. */
const controls = 'a[href], button, input, select, textarea, [tabindex]';

/** The controls that were pressed, the latest last. Normally, one of them has opened the current dialog or sheet. */
let pressed: HTMLElement[] = [];
const REMEMBERED_PRESSES = 20;
let isTouched = false;

const notePress = (target: EventTarget | null) => {
  if (!(target instanceof Element)) return;
  // Some browsers don't focus a button that the mouse has pressed, so `document.activeElement` can't be used.
  const place = target.closest<HTMLElement>(controls) ?? target.closest('div');
  if (!place) return;
  pressed = [...pressed.filter((one) => one !== place && one.isConnected), place].slice(-REMEMBERED_PRESSES);
};

if (typeof document !== 'undefined') {
  const onPointerDown = ({ target, pointerType }: PointerEvent) => {
    isTouched = pointerType === 'touch';
    notePress(target);
  };
  const onKeyDown = ({ target, key }: DocumentEventMap['keydown']) => {
    isTouched = false;
    if (key in writesInto) notePress(target);
  };
  document.addEventListener('pointerdown', onPointerDown, true);
  document.addEventListener('keydown', onKeyDown, true);
  // React Native Web returns the focus after a dialog, and would take a button without a `tabindex` out of the Tab order.
  document.addEventListener('focusin', ({ target }) => {
    if (target instanceof HTMLButtonElement && !target.hasAttribute('tabindex')) target.tabIndex = 0;
  });
}

/**
 * Returns a lost focus to the control that opened the closing dialog or sheet, and to no other: a second press of Enter would
 * press the wrong control.
 */
const giveFocusBack = (closing?: HTMLElement): void => {
  if (document.activeElement !== document.body) return;
  // The control that was pressed last may have been in a menu that is gone. Then take the one that opened the menu.
  const opener = pressed.findLast((one) => one.isConnected && !closing?.contains(one));
  // Focusing a text field would open the phone's keyboard.
  if (!opener || (isTouched && opener.matches(textFields))) return;
  // A disabled button can't keep the focus, but if it had the focus for a moment, the Tab key continues from there.
  const isOff = opener.hasAttribute('disabled');
  opener.removeAttribute('disabled');
  opener.focus({ preventScroll: true });
  if (!isOff) return;
  opener.blur();
  opener.setAttribute('disabled', '');
};

/** The chosen radio button of a group, or the first one. */
const entryOfChoices = '[role=radio]:not([tabindex="-1"])';

/**
 * Keeps the focus in a dialog that opens above another one. Until the lower dialog knows that it's covered, it would take the
 * focus back, so it doesn't get the first focus event. Returns a function that gives the focus back.
 */
export const takeFocus = (dialog: unknown): (() => void) => {
  const keep = (event: Event) => {
    if (!(dialog instanceof Node && event.target instanceof Node && dialog.contains(event.target))) return;
    event.stopPropagation();
    stop();
  };
  const stop = () => window.removeEventListener('focus', keep, true);
  window.addEventListener('focus', keep, true);
  // If the dialog has options, focuses the chosen one. The focus would otherwise be on "Close", and a second Enter would press
  // it.
  if (dialog instanceof Element && !dialog.contains(document.activeElement))
    dialog.querySelector<HTMLElement>(entryOfChoices)?.focus({ preventScroll: true });
  return () => {
    stop();
    setTimeout(giveFocusBack);
  };
};

const isReachable = (element: HTMLElement) =>
  element.tabIndex >= 0 && !element.hasAttribute('disabled') && element.getClientRects().length > 0;

/** The open sheets, the latest last. Only that one handles the Tab key. */
const openSheets = new Set<HTMLElement>();

/** Moves the focus into a sheet and keeps it there. Returns a function that gives the focus back. */
export const holdFocus = (sheet: unknown): (() => void) => {
  if (!(sheet instanceof HTMLElement)) return () => {};
  sheet.style.outline = 'none';
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== 'Tab' || [...openSheets].at(-1) !== sheet) return;
    // The focus is lost after Enter in a text field, or when the focused button is disabled while it saves.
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
  // The sheet is still below the window, and the browser must not scroll to it.
  if (!sheet.contains(document.activeElement)) sheet.focus({ preventScroll: true });
  return () => {
    openSheets.delete(sheet);
    document.removeEventListener('keydown', onKeyDown);
    const { activeElement } = document;
    if (activeElement instanceof HTMLElement && sheet.contains(activeElement)) activeElement.blur();
    giveFocusBack(sheet);
  };
};
