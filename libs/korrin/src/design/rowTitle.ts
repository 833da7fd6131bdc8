import { createContext, useContext } from 'react';

export const RowTitleContext = createContext<string | undefined>(undefined);

/**
 * Returns a control's name for screen readers: its label or, without a label, the title of the row that contains it. `undefined`
 * if the label isn't a plain text.
 */
export const useControlName = (label: unknown): string | undefined => {
  const title = useContext(RowTitleContext);
  if (typeof label === 'string') return label;
  return label ? undefined : title;
};
