import { useLayoutEffect } from 'react';
import { CloseButton } from './headerButtons';
import { type ScreenNavigation, useScreenNavigation } from './navigation';

interface CloseButtonOptions {
  side?: 'headerLeft' | 'headerRight';
  isShown?: boolean;
  /** Closes the whole stack that the screen is in. */
  closesStack?: boolean;
}

/** Puts a Close button into the header of a screen; answers the screen's navigation. */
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
      // Further into a stack the way back leads elsewhere; else two buttons would do the same.
      ...(!isDeepInStack && { headerBackVisible: false, headerLeft: () => null }),
      [side]: () => <CloseButton onPress={close} />,
    });
  }, [navigation, side, isShown, closesStack]);
  return navigation;
};
