import { useState } from 'react';

/**
 * Returns the props of a field whose screen stores the text as a number. While the user types, the text keeps its first zeros: "00"
 * on the way from "100" to "200".
 */
export const useNumberText = (text: string, onChangeText: (text: string) => void) => {
  const [typed, setTyped] = useState('');
  const hasZeros = /^0\d*$/.test(typed) && Number(typed) === Number(text);
  return {
    value: hasZeros ? typed : text,
    onChangeText: (next: string) => {
      setTyped(next);
      onChangeText(next);
    },
    onBlur: () => setTyped(''),
  };
};
