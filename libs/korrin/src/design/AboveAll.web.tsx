/*
 * Returns the children unchanged; `isModal` has no effect here.
 */
import type { ReactNode } from 'react';

export const AboveAll = ({ children }: { isModal?: boolean; children?: ReactNode }) => children;
