import type { KeyboardEvent } from 'react';
import type { GestureResponderEvent } from 'react-native';

const markAsButton = (element: unknown) => {
  if (element instanceof HTMLElement) element.setAttribute('role', 'button');
};

/** A block gets the role alone: a real button element must not hold other buttons, and a card may. */
export const buttonRole = { ref: markAsButton };

type Press = ((event: GestureResponderEvent) => void) | null | undefined;

const pressedBy =
  (key: string) =>
  (onPress: Press): object =>
    onPress
      ? {
          // Some blocks keep the event itself for their own use.
          onKeyDownCapture: (event: KeyboardEvent & GestureResponderEvent) => {
            if (event.key !== key || event.target !== event.currentTarget) return;
            event.preventDefault();
            onPress(event);
          },
        }
      : {};

/** The browser's runtime presses every block with Enter, but only buttons with the space bar. */
export const pressedBySpace = pressedBy(' ');

/** Texts that can be pressed get no key from it at all. */
export const pressedByEnter = pressedBy('Enter');

/** For a button in a field: whoever presses it goes on typing. */
export const staysInField: object = { onMouseDown: (event: Event) => event.preventDefault() };

/** For a button that empties its field: pressing it leaves the focus there, and the Tab key leads on to the next field. */
export const leavesFocus: object = { ...staysInField, tabIndex: -1 };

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
export const controls = 'a[href], button, input, select, textarea, [tabindex]';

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
export const giveFocusBack = (closing?: HTMLElement): void => {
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
  return () => {
    stop();
    setTimeout(giveFocusBack);
  };
};

const arrows: Record<string, number | undefined> = {
  ArrowDown: 1,
  ArrowRight: 1,
  ArrowUp: -1,
  ArrowLeft: -1,
};

/** For a group of radio buttons: it is one stop for the Tab key, and the arrows lead from one button to the next. */
export const movedByArrows: object = {
  onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
    const step = arrows[event.key];
    const radios = [
      ...event.currentTarget.querySelectorAll<HTMLElement>('[role=radio]:not([aria-disabled])'),
    ];
    const place = event.target instanceof HTMLElement ? radios.indexOf(event.target) : -1;
    if (!step || place < 0) return;
    event.preventDefault();
    radios.at((place + step) % radios.length)?.focus();
  },
};
