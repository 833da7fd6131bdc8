import type { PermissionAnswer } from './permissions.ts';

export type { PermissionAnswer } from './permissions.ts';

export const requestLocation = async (): Promise<PermissionAnswer> => 'unavailable';
/** The browser saves downloads, and asks the user itself if it has to. */
export const requestStorage = async (): Promise<PermissionAnswer> => 'granted';
