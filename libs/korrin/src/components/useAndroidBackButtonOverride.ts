/*
 * Hands Android's back key to the mounted component, and does nothing on other platforms.
 */
import { platformSelect } from '@korrin/platform/build';
import { useEffect } from 'react';
import { BackHandler } from 'react-native';

const hasBackKey = platformSelect({ ios: false, android: true, web: false });

/** While `isActive` is true, Android's back key calls `callback` instead of going back. */
const useAndroidBackButtonOverride = (callback?: () => void, isActive = true): void => {
  // Without a dependency list, this subscribes again after each render, so the listener calls the
  // latest `callback`.
  useEffect(() => {
    if (!hasBackKey || !isActive) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      callback?.();
      // Marks the press as handled even without a callback, which disables the key.
      return true;
    });
    return () => subscription.remove();
  });
};

export const useDisableAndroidBackButton = (): void => useAndroidBackButtonOverride();

export default useAndroidBackButtonOverride;
