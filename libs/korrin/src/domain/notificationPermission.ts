import { getPermission } from '@korrin/platform/push';

export type AlertPermission = 'none' | 'denied' | 'granted';

const answers = {
  granted: 'granted',
  denied: 'denied',
  undetermined: 'none',
  unavailable: 'none',
} as const;

/** Whether the system lets the app show push notifications; "none" if the user wasn't asked yet, or if it isn't known. */
export const checkHasAlertNotificationPermissions = async (): Promise<AlertPermission> => {
  try {
    return answers[await getPermission()];
  } catch {
    return 'none';
  }
};
