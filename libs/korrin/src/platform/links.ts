import { Linking } from 'react-native';

export const canOpenURL = (url: string): Promise<boolean> => Linking.canOpenURL(url);

export const openURL = async (url: string): Promise<void> => {
  await Linking.openURL(url);
};

/** The link that started the app, if one did. */
export const getInitialURL = (): Promise<string | null> => Linking.getInitialURL();

export const onURL = (listener: (url: string) => void): (() => void) => {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
};

/** Opens the app's page in the system settings. */
export const openSettings = (): Promise<void> => Linking.openSettings();
