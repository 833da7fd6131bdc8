import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import PagerView from 'react-native-pager-view';

/** Pages are counted from 0. */
export interface PageEvent {
  nativeEvent: { position: number };
}
/** The page at the leading edge, and how far the view has moved towards the next page, from 0 to 1. */
export interface PageScrollEvent {
  nativeEvent: { position: number; offset: number };
}

export interface PagerHandle {
  setPage: (index: number) => void;
}

export interface PagerProps {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  orientation?: 'horizontal' | 'vertical';
  onPageScroll?: (event: PageScrollEvent) => void;
  /** Called after a swipe and after `setPage`. */
  onPageSelected?: (event: PageEvent) => void;
  ref?: Ref<PagerHandle>;
}

/** Shows its children one at a time; a swipe leads from one to the next. */
export const Pager = ({ ref, ...props }: PagerProps) => {
  const view = useRef<PagerView>(null);
  useImperativeHandle(ref, () => ({ setPage: (index) => view.current?.setPage(index) }));
  return <PagerView {...props} ref={view} />;
};
