// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { expect, it, vi } from 'vitest';
import { KvoActionSheet } from './sheets';

/**
 * Hoisted because the mock below needs it before the imports run.
 */
const { goBack } = vi.hoisted(() => ({ goBack: vi.fn() }));
vi.mock('@react-navigation/native', () => ({ useNavigation: () => ({ goBack }) }));
// The real sheet slides by gestures, which don't work in jsdom.
vi.mock('./KvoBottomSheet', () => ({
  // Draws the rows alone and ignores `onClose`, so `goBack` can only come from a press.
  KvoBottomSheet: ({ children }: { children: ReactNode }) => children,
}));

it('takes one choice, also from a hurried finger', () => {
  const choose = vi.fn();
  render(
    <Provider store={createStore(() => ({ preferences: {} }))}>
      <KvoActionSheet data={['Guest', 'Guest']} onPress={choose} />
    </Provider>,
  );
  // Both rows have the same text, so only the index tells which was chosen.
  const rows = screen.getAllByRole('button');
  // The second press repeats the choice and the third tries another row; both come after the sheet
  // has left.
  for (const row of [rows[1], rows[1], rows[0]]) fireEvent.click(row);
  expect(choose.mock.calls).toEqual([[1]]);
  expect(goBack).toHaveBeenCalledOnce();
});
