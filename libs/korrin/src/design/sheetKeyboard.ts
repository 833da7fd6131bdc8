import { createContext, useContext, useEffect, useRef } from 'react';

/** Makes the sheet around a field give way to the keyboard. There is none outside of sheets. */
export const SheetKeyboardContext = createContext<((isOn: boolean) => void) | undefined>(undefined);

export const useIsInSheet = (): boolean => useContext(SheetKeyboardContext) !== undefined;

/** Makes the sheet around a field, if there is one, give way to the keyboard while the field has the focus. */
export const useSheetKeyboard = () => {
  const turnSheet = useContext(SheetKeyboardContext);
  const isOn = useRef(false);
  const turn = (on: boolean) => {
    if (isOn.current === on) return;
    isOn.current = on;
    turnSheet?.(on);
  };
  // A field can go away with its focus and never tell.
  useEffect(() => () => turn(false), []);
  return turn;
};
