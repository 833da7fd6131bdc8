import type { PermissionAnswer } from './permissions.ts';

export type { PermissionAnswer } from './permissions.ts';

export const requestLocation = async (): Promise<PermissionAnswer> => 'unavailable';
/** Downloads go through the browser, which asks by itself where it must. */
export const requestStorage = async (): Promise<PermissionAnswer> => 'granted';
