/*
 * In the browser, the component is returned as it is.
 */
import type { ComponentType } from 'react';

export const withGestureRoot = (Component: ComponentType): ComponentType => Component;
