import { useState } from 'react';

let last = 0;
const numbered = (name: string) => {
  last += 1;
  return `${name}${last}`;
};

/**
 * A name for a mask, gradient or pattern that no other drawing has. In a browser all drawings share one page, and
 * a name that is there twice means the first, even in a drawing that is out of sight.
 */
export const useDrawingId = (name: string): string => useState(() => numbered(name))[0];
