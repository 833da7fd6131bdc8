import type { WheelEvent } from 'react';
import {
  type DimensionValue,
  type StyleProp,
  StyleSheet,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { PAGE_MEASURE } from './centred';

const canScroll = (element: Element) =>
  element.scrollHeight > element.clientHeight && /auto|scroll/.test(getComputedStyle(element).overflowY);

/** The margins are outside of the page's list, so the mouse wheel wouldn't scroll the list there. */
const scrollFromMargin = ({ target, currentTarget, deltaY }: WheelEvent) => {
  if (target !== currentTarget) return;
  [...currentTarget.querySelectorAll('*')].find(canScroll)?.scrollBy({ top: deltaY });
};

const withMargin = (own: DimensionValue | undefined) =>
  `calc(${typeof own === 'string' ? own : `${Number(own ?? 0)}px`} + max(0px, (100% - ${PAGE_MEASURE}px) / 2))`;

/** Centres the content by padding, so that the page's background and overlays still fill the whole width. */
export const centredPage = (style: StyleProp<ViewStyle>): ViewProps => {
  const { padding, paddingHorizontal = padding, ...own } = StyleSheet.flatten(style) ?? {};
  // A page with its own `maxWidth` needs no margins.
  if (own.maxWidth !== undefined) return { style };
  const margins: object = {
    paddingLeft: withMargin(own.paddingLeft ?? paddingHorizontal),
    paddingRight: withMargin(own.paddingRight ?? paddingHorizontal),
  };
  const wheel: object = { onWheel: scrollFromMargin };
  return { ...wheel, style: [style, margins] };
};
