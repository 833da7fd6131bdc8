// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { expect, it, vi } from 'vitest';
import { ViewPager, type ViewPagerProps } from './ViewPager';

// The presses come in one go, with no wait for a movement to end, so each one has to count from
// the page chosen before it.
it('turns a page for each press, also while the first still moves', () => {
  // jsdom has no layout and doesn't implement `scrollTo` on elements, so a stub takes its place
  // and nothing really moves.
  HTMLElement.prototype.scrollTo = vi.fn();
  const select = vi.fn();
  const pager = createRef<ViewPager>();
  render(
    <ViewPager ref={pager} onPageSelected={({ nativeEvent }) => select(nativeEvent.position)}>
      {['a', 'b', 'c'].map((page) => (
        <p key={page}>{page}</p>
      ))}
    </ViewPager>,
  );
  pager.current?.onPressNextPage();
  pager.current?.onPressNextPage();
  pager.current?.onPressNextPage();
  pager.current?.onPressPrevPage();
  // The presses lead from 0 to 1 and from 1 to 2. The third asks for page 3, which three pages
  // counted from 0 don't have, so nothing is reported. The step back then leads from 2 to 1.
  expect(select.mock.calls).toEqual([[1], [2], [1]]);
});

const edges = { x: 0, y: 0, top: 0, right: 0, bottom: 0, left: 0 };

it('turns to the page of a dot that is pressed, or by arrows where there are none', () => {
  HTMLElement.prototype.scrollTo = vi.fn();
  const select = vi.fn();
  // The spy comes after the spread props, so it receives the selections of both variants.
  const pages = (props: ViewPagerProps) => (
    <Provider store={createStore(() => ({ preferences: {} }))}>
      <SafeAreaProvider initialMetrics={{ frame: { ...edges, width: 0, height: 0 }, insets: edges }}>
        <ViewPager {...props} onPageSelected={({ nativeEvent }) => select(nativeEvent.position)}>
          {['a', 'b', 'c'].map((page) => (
            <p key={page}>{page}</p>
          ))}
        </ViewPager>
      </SafeAreaProvider>
    </Provider>
  );
  render(pages({ showPageIndicator: true }));
  fireEvent.click(screen.getByRole('tab', { name: 'Page 3 of 3' }));
  // This adds a second pager beside the first, with its own selection starting at 0. That is why
  // Next reports 1, although the first pager is at 2.
  render(pages({ showArrowsInBrowser: true }));
  fireEvent.click(screen.getByRole('button', { name: 'Next' }));
  expect(select.mock.calls).toEqual([[2], [1]]);
});
