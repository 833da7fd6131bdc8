import { useState } from 'react';

let last = 0;
const numbered = (name: string) => {
  last += 1;
  return `${name}${last}`;
};

/**
 * Returns an id for a mask, gradient or pattern that no other drawing has. In a browser, all drawings share one page, and a
 * duplicate id refers to its first element, even if that is in a hidden drawing.
 */
export const useDrawingId = (name: string): string => useState(() => numbered(name))[0];
