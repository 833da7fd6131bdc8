import { useState } from 'react';
import type { TextInputProps } from 'react-native';
import { useSheetKeyboard } from './BottomSheet/keyboard';

/** A field whose value goes away is empty. Without this it would keep the last text, as a field without a value does. */
export const useFieldText = (value: string | null | undefined): string | undefined => {
  const [hadValue, setHadValue] = useState(false);
  const hasValue = value !== undefined && value !== null;
  if (hasValue && !hadValue) setHadValue(true);
  return hasValue ? value : hadValue ? '' : undefined;
};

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
