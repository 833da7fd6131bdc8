import { createContext, useContext } from 'react';

export const RowTitleContext = createContext<string | undefined>(undefined);

/** What a screen reader calls a control: its label, or the title of the row in which it stands. */
export const useControlName = (label: unknown): string | undefined => {
  const title = useContext(RowTitleContext);
  if (typeof label === 'string') return label;
  return label ? undefined : title;
};
