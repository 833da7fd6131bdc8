import { useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { useEffect, useRef } from 'react';

/** The state of the sheet around the caller; nothing outside a sheet. */
export const useSafeBottomSheetInternal = () => useBottomSheetInternal(true);

/** Makes the sheet around a field, if there is one, give way to the keyboard while the field has the focus. */
export const useSheetKeyboard = () => {
  const keyboard = useSafeBottomSheetInternal()?.animatedKeyboardState;
  const isOn = useRef(false);
  const turn = (on: boolean) => {
    if (isOn.current === on) return;
    isOn.current = on;
    keyboard?.set({ ...keyboard.get(), target: on ? 1 : undefined });
  };
  // A field can go away with its focus and never tell.
  useEffect(() => () => turn(false), []);
  return turn;
};
