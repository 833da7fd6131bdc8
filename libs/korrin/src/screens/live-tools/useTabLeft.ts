import { type ScreenNavigation, useScreenNavigation } from '@korrin/components/navigation';
import { useEffect, useEffectEvent } from 'react';

const tabOf = (navigation: ScreenNavigation | undefined): ScreenNavigation | undefined =>
  !navigation || navigation.getState().type === 'tab' ? navigation : tabOf(navigation.getParent());

/**
 * Calls `onLeave` when the user opens another tab of the app. In the browser, an open tool doesn't cover the tabs, and has to
 * stop when the user leaves its tab.
 */
export const useTabLeft = (onLeave: () => void) => {
  const navigation = useScreenNavigation();
  const leave = useEffectEvent(onLeave);
  useEffect(() => tabOf(navigation)?.addListener('blur', () => leave()), [navigation]);
};
