const textFields = 'textarea, input:not([type=checkbox])';

/** Where a key that presses buttons writes into the text instead. */
const writesInto: Record<string, string | undefined> = { Enter: 'textarea', ' ': textFields };

const keepFromButtons = (event: DocumentEventMap['keydown']) => {
  const fields = writesInto[event.key];
  if (!fields || (event.target instanceof Element && event.target.matches(fields))) return;
  event.preventDefault();
  // What was pressed before it was covered has to hear that the key is up again.
  if (event.type === 'keydown') event.stopPropagation();
};

/** For what lies over its parent: a keyboard can't press what is under it either. Gives back what ends that. */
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

/** What was pressed, the latest last: what has opened a window is among it. */
let pressed: HTMLElement[] = [];
const REMEMBERED_PRESSES = 20;
let isTouched = false;

const notePress = (target: EventTarget | null) => {
  if (!(target instanceof Element)) return;
  // Some browsers give a button no focus when the mouse presses it.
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
  // The browser's runtime would take a button without one out of the Tab key's way when it gives the focus back.
  document.addEventListener('focusin', ({ target }) => {
    if (target instanceof HTMLButtonElement && !target.hasAttribute('tabindex')) target.tabIndex = 0;
  });
}

/**
 * Brings a lost focus back to what has opened the window that is closing, and to nothing else: whoever presses Enter twice
 * would press that.
 */
const giveFocusBack = (closing?: HTMLElement): void => {
  if (document.activeElement !== document.body) return;
  // The menu that it was chosen from may be gone, but not what opened the menu.
  const opener = pressed.findLast((one) => one.isConnected && !closing?.contains(one));
  // A field would call the keyboard of the phone.
  if (!opener || (isTouched && opener.matches(textFields))) return;
  // What is off while it works can't keep the focus, but then the Tab key goes on from there.
  const isOff = opener.hasAttribute('disabled');
  opener.removeAttribute('disabled');
  opener.focus({ preventScroll: true });
  if (!isOff) return;
  opener.blur();
  opener.setAttribute('disabled', '');
};

/** The chosen one of a group of radio buttons, or the first. */
const entryOfChoices = '[role=radio]:not([tabindex="-1"])';

/**
 * Lets a dialog that opens over another one keep the focus that it takes first. The one underneath doesn't hear of it, or
 * it would fetch the focus back until it has learnt that it is covered.
 */
export const takeFocus = (dialog: unknown): (() => void) => {
  const keep = (event: Event) => {
    if (!(dialog instanceof Node && event.target instanceof Node && dialog.contains(event.target))) return;
    event.stopPropagation();
    stop();
  };
  const stop = () => window.removeEventListener('focus', keep, true);
  window.addEventListener('focus', keep, true);
  // A list of choices doesn't open at its "Close", which a second Enter would press.
  if (dialog instanceof Element && !dialog.contains(document.activeElement))
    dialog.querySelector<HTMLElement>(entryOfChoices)?.focus({ preventScroll: true });
  return () => {
    stop();
    setTimeout(giveFocusBack);
  };
};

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
