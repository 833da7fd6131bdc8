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

/** The margins belong to no list, but whoever turns the wheel over them means the one between them. */
const scrollFromMargin = ({ target, currentTarget, deltaY }: WheelEvent) => {
  if (target !== currentTarget) return;
  [...currentTarget.querySelectorAll('*')].find(canScroll)?.scrollBy({ top: deltaY });
};

const withMargin = (own: DimensionValue | undefined) =>
  `calc(${typeof own === 'string' ? own : `${Number(own ?? 0)}px`} + max(0px, (100% - ${PAGE_MEASURE}px) / 2))`;

/** Margins inside the page, so that it keeps its background and whatever lies over all of it. */
export const centredPage = (style: StyleProp<ViewStyle>): ViewProps => {
  const { padding, paddingHorizontal = padding, ...own } = StyleSheet.flatten(style) ?? {};
  // A page with a measure of its own has no room for margins.
  if (own.maxWidth !== undefined) return { style };
  const margins: object = {
    paddingLeft: withMargin(own.paddingLeft ?? paddingHorizontal),
    paddingRight: withMargin(own.paddingRight ?? paddingHorizontal),
  };
  const wheel: object = { onWheel: scrollFromMargin };
  return { ...wheel, style: [style, margins] };
};
