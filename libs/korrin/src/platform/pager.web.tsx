/*
 * Draws a pager as a scrolling box with CSS snapping, where each child fills one page. Scroll
 * events report the position, and after a rest on a page they lead to `select`. `setPage` scrolls
 * smoothly but calls `select` at once. The last selected page is kept in a ref, so that the end of
 * that scroll doesn't report the same page again.
 */
import { Children, type CSSProperties, useEffect, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import type { PagerProps } from './pager.tsx';

export type { PageEvent, PagerHandle, PagerProps, PageScrollEvent } from './pager.tsx';

/** Milliseconds that the view must rest on a page to select it. A view that rests between two pages is still held by a finger. */
const REST = 120;
/**
 * A share of the page's size: in a box 500 pixels wide, 5 pixels off (0.01) still count as on the
 * page, 20 (0.04) don't.
 */
const ON_PAGE = 0.02;

const page: CSSProperties = {
  flex: '0 0 100%',
  display: 'flex',
  flexDirection: 'column',
  minWidth: 0,
  minHeight: 0,
  scrollSnapAlign: 'start',
  scrollSnapStop: 'always',
};

const scroller = (isVertical: boolean): CSSProperties => ({
  display: 'flex',
  flex: '1 1 auto',
  flexDirection: isVertical ? 'column' : 'row',
  minHeight: 0,
  overflowX: isVertical ? 'hidden' : 'auto',
  overflowY: isVertical ? 'auto' : 'hidden',
  scrollSnapType: isVertical ? 'y mandatory' : 'x mandatory',
  scrollbarWidth: 'none',
});

/** Browsers have no pager component. This is a scrolling box that stops only at whole pages. */
export const Pager = ({
  children,
  style,
  orientation = 'horizontal',
  onPageScroll,
  onPageSelected,
  ref,
}: PagerProps) => {
  const isVertical = orientation === 'vertical';
  const box = useRef<HTMLDivElement>(null);
  const selected = useRef(0);
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Without this, a timer could still report a page after the pager is gone.
  useEffect(() => () => clearTimeout(resting.current), []);

  const select = (position: number) => {
    if (position === selected.current) return;
    selected.current = position;
    onPageSelected?.({ nativeEvent: { position } });
  };

  useImperativeHandle(ref, () => ({
    setPage: (index) => {
      const target = box.current?.children[index];
      if (!(target instanceof HTMLElement)) return;
      box.current?.scrollTo({ left: target.offsetLeft, top: target.offsetTop, behavior: 'smooth' });
      select(index);
    },
  }));

  const scrolled = () => {
    const element = box.current;
    const size = isVertical ? element?.clientHeight : element?.clientWidth;
    // A box that isn't laid out has size 0, which would make the division below meaningless.
    if (!element || !size) return;
    // Scrolled 600 pixels in a box 400 wide, `at` is 1.5: position 1, offset 0.5.
    const at = (isVertical ? element.scrollTop : element.scrollLeft) / size;
    const position = Math.floor(at);
    onPageScroll?.({ nativeEvent: { position, offset: at - position } });
    clearTimeout(resting.current);
    if (Math.abs(at - Math.round(at)) > ON_PAGE) return;
    resting.current = setTimeout(() => select(Math.round(at)), REST);
  };

  return (
    <View style={style}>
      <div ref={box} onScroll={scrolled} style={scroller(isVertical)}>
        {Children.map(children, (child) => (
          <div style={page}>{child}</div>
        ))}
      </div>
    </View>
  );
};
