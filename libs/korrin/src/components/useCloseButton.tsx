import { useLayoutEffect } from 'react';
import { CloseButton } from './headerButtons';
import { type ScreenNavigation, useScreenNavigation } from './navigation';

interface CloseButtonOptions {
  side?: 'headerLeft' | 'headerRight';
  isShown?: boolean;
  /** Closes the whole stack that the screen is in. */
  closesStack?: boolean;
}

/** Adds a Close button to the header of a screen. Returns the screen's navigation. */
export const useCloseButton = ({
  side = 'headerRight',
  isShown = true,
  closesStack = false,
}: CloseButtonOptions = {}): ScreenNavigation => {
  const navigation = useScreenNavigation();
  useLayoutEffect(() => {
    if (!isShown) return;
    const close = () => ((closesStack && navigation.getParent()) || navigation).goBack();
    const isDeepInStack = closesStack && navigation.getState().index > 0;
    navigation.setOptions({
      // Hide the back button, which does the same as Close. It's kept where Close leaves a whole stack, and back only one screen.
      ...(!isDeepInStack && { headerBackVisible: false, headerLeft: () => null }),
      [side]: () => <CloseButton onPress={close} />,
    });
  }, [navigation, side, isShown, closesStack]);
  return navigation;
};
