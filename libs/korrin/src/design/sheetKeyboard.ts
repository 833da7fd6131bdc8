import { createContext, useContext, useEffect, useRef } from 'react';

/** Lets the sheet around a field make room for the keyboard. `undefined` outside of sheets. */
export const SheetKeyboardContext = createContext<((isOn: boolean) => void) | undefined>(undefined);

export const useIsInSheet = (): boolean => useContext(SheetKeyboardContext) !== undefined;

/** Returns the function to call when a field gets or loses the focus, so that the sheet around it makes room for the keyboard. */
export const useSheetKeyboard = () => {
  const turnSheet = useContext(SheetKeyboardContext);
  const isOn = useRef(false);
  const turn = (on: boolean) => {
    if (isOn.current === on) return;
    isOn.current = on;
    turnSheet?.(on);
  };
  // A focused field can unmount without a blur event.
  useEffect(() => () => turn(false), []);
  return turn;
};
