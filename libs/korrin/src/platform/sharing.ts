import { isAvailableAsync, shareAsync } from 'expo-sharing';
import { Share } from 'react-native';

export const shareFile = async (uri: string, title?: string): Promise<void> => {
  if (!(await isAvailableAsync())) throw new Error('not available');
  await shareAsync(uri, { dialogTitle: title });
};

export const shareText = async (text: string): Promise<void> => {
  await Share.share({ message: text });
};
