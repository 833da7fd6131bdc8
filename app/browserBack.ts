import { navRef } from '@korrin/domain/navRef';
import { onBrowserBack, setHistoryDepth } from '@korrin/platform/page';
import { type NavigationState, type PartialState, StackActions } from '@react-navigation/native';
import { useEffect } from 'react';

type AnyState = NavigationState | PartialState<NavigationState> | undefined;

/** The stacks on screen that have something to go back to, the innermost last. */
const openStacks = (): { key?: string; index: number }[] => {
  const found: { key?: string; index: number }[] = [];
  let state: AnyState = navRef.getRootState();
  while (state?.index !== undefined) {
    if (state.type === 'stack' && state.index > 0) found.push({ key: state.key, index: state.index });
    state = state.routes[state.index].state;
  }
  return found;
};

const currentDepth = () => openStacks().reduce((sum, { index }) => sum + index, 0);

/** Goes back until at most `depth` screens are below the current one. Returns false if there was nothing to close. */
const goBackTo = (depth: number): boolean => {
  let current = currentDepth();
  if (current <= depth) return false;
  while (current > depth) {
    navRef.dispatch({ ...StackActions.pop(), target: openStacks().at(-1)?.key });
    const left = currentDepth();
    // A screen may refuse to close.
    if (left >= current) break;
    current = left;
  }
  setHistoryDepth(current);
  return true;
};

export const followNavigation = (): void => setHistoryDepth(currentDepth());

/** Lets the browser's Back button go back through the app's screens before it leaves the page. */
export const useBrowserBack = (): void => useEffect(() => onBrowserBack(goBackTo), []);
