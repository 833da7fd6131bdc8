/*
 * Stands in for the push functions where notifications don't exist: permission is `unavailable`,
 * the token and the launch notification are null, and listeners are dropped uncalled, with an
 * unsubscribe function that does nothing.
 */
import type { PushPayload, PushPermission } from './push.ts';

export type { PushPayload, PushPermission } from './push.ts';

type Listener = (payload: PushPayload) => void;

/** The cloud pushes to phones only. */
export const getPermission = async (): Promise<PushPermission> => 'unavailable';
export const requestPermission = async (): Promise<PushPermission> => 'unavailable';
export const getPushToken = async (): Promise<string | null> => null;
export const onNotificationTap =
  (_listener: Listener): (() => void) =>
  () => {};
export const getLaunchNotification = async (): Promise<PushPayload | null> => null;
export const onForegroundNotification =
  (_listener: Listener): (() => void) =>
  () => {};
