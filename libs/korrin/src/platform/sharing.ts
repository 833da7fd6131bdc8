import { isAvailableAsync, shareAsync } from 'expo-sharing';
import { Share } from 'react-native';

export const shareFile = async (uri: string, title?: string): Promise<void> => {
  if (!(await isAvailableAsync())) throw new Error('not available');
  await shareAsync(uri, { dialogTitle: title });
};

export interface Shared {
  /** The app or action that the user chose for sharing, if the system reports it. */
  activityType?: string;
}

/** Null if the user closed the share sheet without sharing. Android doesn't report that. */
export const shareText = async (text: string): Promise<Shared | null> => {
  const { action, activityType } = await Share.share({ message: text });
  return action === Share.dismissedAction ? null : { activityType: activityType ?? undefined };
};
