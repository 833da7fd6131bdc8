import type { ComponentType } from 'react';

/** A page is as new as its last load. */
export const checkForUpdate = async (): Promise<void> => {};
export const getUpdateLabel = (): string | undefined => undefined;
export const withCodePush = <P extends object>(Component: ComponentType<P>): ComponentType<P> => Component;
