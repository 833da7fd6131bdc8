import { BackHandler } from 'react-native';

/** Hears the phone's back button until it is stopped. A press that was heard goes no further. */
export const onCloseRequest = (close: () => void): (() => void) => {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    close();
    return true;
  });
  return () => subscription.remove();
};

/** Windows of the system hear the back button by themselves. */
export const coverSheets = (): (() => void) => () => {};
