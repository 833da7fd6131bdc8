// @vitest-environment jsdom
import { render } from '@testing-library/react';
import { createRef } from 'react';
import { expect, it, vi } from 'vitest';
import { ViewPager } from './ViewPager';

it('turns a page for each press, also while the first still moves', () => {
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
  expect(select.mock.calls).toEqual([[1], [2], [1]]);
});
