// @vitest-environment jsdom
import { render } from '@testing-library/react';
import { createRef, type Ref, useImperativeHandle } from 'react';
import { expect, it, vi } from 'vitest';
import { Pager, type PagerHandle, type PagerProps } from './pager.tsx';

// The fake answers `setPage` at once with `onPageSelected`, so the test passes only if `Pager`
// hands its props on to the native view and forwards calls to the view's handle.
vi.mock('react-native-pager-view', () => ({
  default: ({ ref, onPageSelected }: PagerProps & { ref: Ref<PagerHandle> }) => {
    useImperativeHandle(ref, () => ({
      setPage: (position) => onPageSelected?.({ nativeEvent: { position } }),
    }));
    return null;
  },
}));

it('moves the phone’s pager, which tells of the new page', () => {
  const select = vi.fn();
  const pager = createRef<PagerHandle>();
  render(<Pager ref={pager} onPageSelected={select} />);
  // The index 2 must come back unchanged as the position.
  pager.current?.setPage(2);
  expect(select.mock.calls).toEqual([[{ nativeEvent: { position: 2 } }]]);
});
