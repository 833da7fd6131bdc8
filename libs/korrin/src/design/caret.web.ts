import { useLayoutEffect, useRef } from 'react';

/**
 * Keeps the caret in place when a component changes the text that was typed into its field, such as to capitals. Browsers would
 * move the caret to the end, and the next characters would land there. Call the returned function at each change of the field.
 */
export const useCaret = (): (() => void) => {
  const putBack = useRef<() => void>(undefined);
  useLayoutEffect(() => putBack.current?.());
  return () => {
    const field = document.activeElement;
    if (!(field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement)) return;
    const { value: typed, selectionEnd } = field;
    if (selectionEnd === null) return;
    const lettersBehind = typed.length - selectionEnd;
    putBack.current = () => {
      const isLeft = document.activeElement !== field;
      if (field.value === typed && !isLeft) return;
      putBack.current = undefined;
      // The focus has left the field. When the user returns to it, the caret is where the user puts it.
      if (isLeft) return;
      const at = Math.max(field.value.length - lettersBehind, 0);
      field.setSelectionRange(at, at);
    };
    // If the component rejects a character, there is no new render that would call this.
    queueMicrotask(() => putBack.current?.());
  };
};

/** Selects the text of the field that has the focus, as the Tab key does. */
export const selectFocused = (): void => {
  const field = document.activeElement;
  if (field instanceof HTMLInputElement) field.select();
};

/** Runs a change that shows or hides a password, and keeps the caret in place. Browsers would move it to the start. */
export const withCaret = (change: () => void): void => {
  change();
  const field = document.activeElement;
  if (!(field instanceof HTMLInputElement)) return;
  const { selectionStart, selectionEnd } = field;
  if (selectionStart === null) return;
  // The browser moves the caret after the press has ended.
  setTimeout(() => field.setSelectionRange(selectionStart, selectionEnd));
};
