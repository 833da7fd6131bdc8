import {
  AndroidImportance,
  addNotificationReceivedListener,
  addNotificationResponseReceivedListener,
  clearLastNotificationResponse,
  getDevicePushTokenAsync,
  getLastNotificationResponse,
  getPermissionsAsync,
  type Notification,
  type NotificationPermissionsStatus,
  requestPermissionsAsync,
  setNotificationChannelAsync,
} from 'expo-notifications';
import { OS } from './build';
import { storage } from './storage';

export type PushPermission = 'granted' | 'denied' | 'undetermined' | 'unavailable';
export type PushPayload = Record<string, unknown>;

const ASKED_KEY = 'askedForNotifications';

const permissionOf = ({ status, ios }: NotificationPermissionsStatus): PushPermission => {
  // Notifications that may only sit in a list, without an alert, are no permission for us.
  if (status === 'granted' && ios?.allowsAlert === false) return 'denied';
  // Android has them denied from the start, before anybody was asked.
  const isUnasked = OS === 'android' && !storage.getBoolean(ASKED_KEY);
  return status === 'denied' && isUnasked ? 'undetermined' : status;
};

export const getPermission = async (): Promise<PushPermission> => permissionOf(await getPermissionsAsync());

export const requestPermission = async (): Promise<PushPermission> => {
  // Android asks only once the app has a channel.
  if (OS === 'android') {
    await setNotificationChannelAsync('default', { name: 'Alerts', importance: AndroidImportance.DEFAULT });
  }
  const answer = await requestPermissionsAsync();
  storage.set(ASKED_KEY, true);
  return permissionOf(answer);
};

/** The token by which the phone's push service finds this installation. */
export const getPushToken = async (): Promise<string | null> => {
  const { data } = await getDevicePushTokenAsync();
  return typeof data === 'string' ? data : null;
};

const isRecord = (value: unknown): value is PushPayload => typeof value === 'object' && value !== null;

/** What the cloud put into the notification; its `data` record counts over the fields beside it. */
const payloadOf = ({ request }: Notification): PushPayload => {
  const { trigger, content } = request;
  const sent = isRecord(trigger) && 'payload' in trigger && isRecord(trigger.payload) ? trigger.payload : {};
  const merged: PushPayload = { ...sent, ...content.data };
  return isRecord(merged.data) ? { ...merged, ...merged.data } : merged;
};

export const onNotificationTap = (listener: (payload: PushPayload) => void): (() => void) => {
  const subscription = addNotificationResponseReceivedListener(({ notification }) => {
    clearLastNotificationResponse();
    listener(payloadOf(notification));
  });
  return () => subscription.remove();
};

/** The notification whose tap started the app; it is handed out once. */
export const getLaunchNotification = async (): Promise<PushPayload | null> => {
  const response = getLastNotificationResponse();
  if (!response) return null;
  clearLastNotificationResponse();
  return payloadOf(response.notification);
};

export const onForegroundNotification = (listener: (payload: PushPayload) => void): (() => void) => {
  const subscription = addNotificationReceivedListener((notification) => listener(payloadOf(notification)));
  return () => subscription.remove();
};
