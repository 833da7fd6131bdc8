import { useState } from 'react';
import type { TextInputProps } from 'react-native';
import { useSheetKeyboard } from './BottomSheet/keyboard';

export const useFieldFocus = ({ onFocus, onBlur }: Pick<TextInputProps, 'onFocus' | 'onBlur'>) => {
  const [focused, setFocused] = useState(false);
  const turnSheetKeyboard = useSheetKeyboard();
  const handlers: Required<Pick<TextInputProps, 'onFocus' | 'onBlur'>> = {
    onFocus: (event) => {
      setFocused(true);
      turnSheetKeyboard(true);
      onFocus?.(event);
    },
    onBlur: (event) => {
      setFocused(false);
      turnSheetKeyboard(false);
      onBlur?.(event);
    },
  };
  return { focused, ...handlers };
};
