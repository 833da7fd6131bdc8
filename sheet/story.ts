import type { ReactNode } from 'react';

/** One picture on the sheet: a component in one of its states, or several side by side. */
export interface Story {
  name: string;
  /** A component of its own: it may use hooks. */
  draw: () => ReactNode;
  /** Gets a page to itself: for what covers the screen, such as dialogs and sheets. */
  alone?: boolean;
}
