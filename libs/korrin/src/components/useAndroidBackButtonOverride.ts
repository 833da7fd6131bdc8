import { platformSelect } from '@korrin/platform/build';
import { useEffect } from 'react';
import { BackHandler } from 'react-native';

const hasBackKey = platformSelect({ ios: false, android: true, web: false });

/** Takes the hardware back key over for as long as the component is mounted. */
const useAndroidBackButtonOverride = (callback?: () => void): void => {
  useEffect(() => {
    if (!hasBackKey) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      callback?.();
      return true;
    });
    return () => subscription.remove();
  });
};

export const useDisableAndroidBackButton = (): void => useAndroidBackButtonOverride();

export default useAndroidBackButtonOverride;
