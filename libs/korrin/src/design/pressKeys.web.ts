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

/** Where the focus has been, the latest place last. What opened a dialog may be off or gone by the time that closes. */
let visited: HTMLElement[] = [];
const REMEMBERED_PLACES = 20;
let isTouched = false;

if (typeof document !== 'undefined') {
  document.addEventListener('focusin', ({ target }) => {
    if (!(target instanceof HTMLElement)) return;
    visited = [...visited.filter((place) => place !== target && place.isConnected), target].slice(
      -REMEMBERED_PLACES,
    );
    // The browser's runtime would take a button without one out of the Tab key's way when it gives the focus back.
    if (target instanceof HTMLButtonElement && !target.hasAttribute('tabindex')) target.tabIndex = 0;
  });
  document.addEventListener('pointerdown', ({ pointerType }) => (isTouched = pointerType === 'touch'), true);
  document.addEventListener('keydown', () => (isTouched = false), true);
}

/** Brings a lost focus to the last place that can have it, outside of what is closing. */
export const giveFocusBack = (closing?: HTMLElement): void => {
  if (document.activeElement !== document.body) return;
  visited.findLast((place) => {
    // A field would call the keyboard of the phone.
    if (closing?.contains(place) || (isTouched && place.matches(textFields))) return false;
    place.focus({ preventScroll: true });
    return document.activeElement === place;
  });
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
