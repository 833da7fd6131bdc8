import { BackHandler } from 'react-native';

/** Calls `close` instead of going back when the phone's back button is pressed. Returns a function that stops this. */
export const onCloseRequest = (close: () => void): (() => void) => {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    close();
    return true;
  });
  return () => subscription.remove();
};

/** Does nothing: a phone's dialogs are system windows, which get the back button before any sheet. */
export const coverSheets = (): (() => void) => () => {};
