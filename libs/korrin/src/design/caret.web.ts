import { useLayoutEffect, useRef } from 'react';

/**
 * A browser puts the caret at the end of a text that its owner changes on the way, say to capitals. The rest of a word
 * that is typed in the middle would follow it there. What comes back is called at each change of the field.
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
      // Whoever comes back to the field later has put the caret where it is.
      if (isLeft) return;
      const at = Math.max(field.value.length - lettersBehind, 0);
      field.setSelectionRange(at, at);
    };
    // A letter that its owner refuses leads to no new drawing.
    queueMicrotask(() => putBack.current?.());
  };
};

/** A browser puts the caret before a password that it begins to show, or to hide. */
export const withCaret = (change: () => void): void => {
  change();
  const field = document.activeElement;
  if (!(field instanceof HTMLInputElement)) return;
  const { selectionStart, selectionEnd } = field;
  if (selectionStart === null) return;
  // It does so once the press is over.
  setTimeout(() => field.setSelectionRange(selectionStart, selectionEnd));
};
