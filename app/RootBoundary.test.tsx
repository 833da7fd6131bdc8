// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { RootBoundary } from './RootBoundary';

it('says so and begins again when the frame of the app itself cannot be drawn', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  let theme: { name: string } | undefined;
  // React throws on a plain object as a child, so the first draw fails. Once `theme` is set, the
  // same component returns text.
  const Frame = () => theme?.name ?? [{ name: 'no element' }];
  render(
    <RootBoundary>
      {/* @ts-expect-error: what a broken answer may lead to */}
      <Frame />
    </RootBoundary>,
  );
  // Set before the click, because the retry draws Frame again at once.
  theme = { name: 'light' };
  fireEvent.click(screen.getByRole('button', { name: 'Retry' }));
  expect(screen.getByText('light')).toBeTruthy();
});
