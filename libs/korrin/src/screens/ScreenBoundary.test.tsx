// @vitest-environment jsdom
import { queryClient } from '@korrin/api/queries';
import { recordedReports } from '@korrin/platform/crashReports';
import { store } from '@korrin/store/store';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { ScreenBoundary } from './ScreenBoundary';

/**
 * Draws 'UTC' when nothing is cached. A cached text has no `zones`, so `join` is called on
 * undefined and throws a TypeError.
 */
const Clock = () => {
  const answer = queryClient.getQueryData<{ zones: string[] }>(['zones']);
  return (answer ?? { zones: ['UTC'] }).zones.join();
};

it('keeps a screen that cannot be drawn from taking the others along, and asks anew for what it could not draw', () => {
  // React logs errors that a boundary catches, which would clutter the test's output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  queryClient.setQueryData(['zones'], 'a page of the hotel');
  render(
    <Provider store={store}>
      <ScreenBoundary>
        <input aria-label="Name" />
      </ScreenBoundary>
      <ScreenBoundary>
        <Clock />
      </ScreenBoundary>
    </Provider>,
  );
  const name = screen.getByLabelText<HTMLInputElement>('Name');
  fireEvent.change(name, { target: { value: 'Fernhill' } });
  expect(recordedReports().at(-1)?.error).toBeInstanceOf(TypeError);

  // `Clock` reads the cache without subscribing, so the query is inactive and the retry removes
  // it. Then the default is drawn.
  fireEvent.click(screen.getByText('Retry'));
  expect(screen.getByText('UTC')).toBeTruthy();
  // The same element with its text shows that the first boundary's children were never mounted
  // again.
  expect(screen.getByLabelText('Name')).toBe(name);
  expect(name.value).toBe('Fernhill');
});
