import { useEffect, useState } from 'react';
import type { TextInputProps } from 'react-native';
import { useCaret } from './caret';
import { useIsInSheet, useSheetKeyboard } from './sheetKeyboard';

/** The text that a field shows, and what to do when it changes. */
export const useFieldText = (
  value: string | null | undefined,
  onChangeText?: (text: string) => void,
): { value: string | undefined; onChangeText: (text: string) => void } => {
  const [hadValue, setHadValue] = useState(false);
  const hasValue = value !== undefined && value !== null;
  if (hasValue && !hadValue) setHadValue(true);

  // A sheet renders its content slightly later than the screen that has the value. Until then, the field shows the typed text,
  // since the old value would remove characters that the user has just typed.
  const isInSheet = useIsInSheet();
  const [typed, setTyped] = useState<{ text: string }>();
  const keepCaret = useCaret();
  useEffect(() => setTyped((latest) => (latest === typed ? undefined : latest)), [typed]);

  // A field must be empty after its value was removed. With `undefined`, it would keep its last text.
  const settled = hasValue ? value : hadValue ? '' : undefined;
  return {
    value: typed && hasValue ? typed.text : settled,
    onChangeText: (text) => {
      keepCaret();
      if (isInSheet) setTyped({ text });
      onChangeText?.(text);
    },
  };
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
