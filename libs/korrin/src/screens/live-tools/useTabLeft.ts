import { type ScreenNavigation, useScreenNavigation } from '@korrin/components/navigation';
import { useEffect, useEffectEvent } from 'react';

const tabOf = (navigation: ScreenNavigation | undefined): ScreenNavigation | undefined =>
  !navigation || navigation.getState().type === 'tab' ? navigation : tabOf(navigation.getParent());

/** The browser keeps the tabs beside an open tool, which stays where it is and must not go on for nobody. */
export const useTabLeft = (onLeave: () => void) => {
  const navigation = useScreenNavigation();
  const leave = useEffectEvent(onLeave);
  useEffect(() => tabOf(navigation)?.addListener('blur', () => leave()), [navigation]);
};
