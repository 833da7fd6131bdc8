import type { ComponentType } from 'react';

/** The browser gets the newest scripts each time the page is loaded. */
export const checkForUpdate = async (): Promise<void> => {};
export const getUpdateLabel = (): string | undefined => undefined;
export const withCodePush = <P extends object>(Component: ComponentType<P>): ComponentType<P> => Component;
