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
  // Without alerts, notifications only appear in a list. That isn't enough for this app.
  if (status === 'granted' && ios?.allowsAlert === false) return 'denied';
  // Android reports "denied" even before the user was asked.
  const isUnasked = OS === 'android' && !storage.getBoolean(ASKED_KEY);
  return status === 'denied' && isUnasked ? 'undetermined' : status;
};

export const getPermission = async (): Promise<PushPermission> => permissionOf(await getPermissionsAsync());

export const requestPermission = async (): Promise<PushPermission> => {
  // Android asks the user only if the app has a notification channel.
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

/** Returns what the cloud put into the notification. Fields of its `data` record replace fields of the same name beside it. */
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

/** Returns the notification whose tap started the app. Only the first call gets it. */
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
