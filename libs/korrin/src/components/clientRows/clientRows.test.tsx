// @vitest-environment jsdom
import { cleanup, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { afterEach, expect, it } from 'vitest';
import { ClientListRow, ClientListRowComponent, type ClientListRowProps } from './ClientListRow';

// Removes the rendered rows, so that `screen` doesn't find those of an earlier test.
afterEach(cleanup);

/**
 * The state never changes. 86,400 seconds are one day, which the last test expects to read as "the
 * past day".
 */
const store = createStore(() => ({ preferences: { lastThemeSet: 'light', timespan: 86_400 } }));
const draw = (element: ReactNode) =>
  render(element, { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> });

const blockedMessage = 'Blocked on Staff';
const limitedMessage = 'Limited on Guests';

// 1536 KiB / 1024 gives 1.5 MB. A usage of 0 is still shown, while a missing one leaves just the
// name. Messages about blocking or limits win over the chosen format.
it.each<[ClientListRowProps, string]>([
  [{ usage: 0 }, 'Till0 B'],
  [{ usage: 1536 }, 'Till1.5 MB'],
  [{}, 'Till'],
  [{ usage: 1536, subtitleFormat: 'hide' }, 'Till'],
  [{ usage: 1536, subtitleFormat: 'custom', customSubtitle: 'Till 2' }, 'TillTill 2'],
  [{ usage: 1536, subtitleFormat: 'ip', ip: '10.0.0.2' }, 'Till10.0.0.2'],
  [{ blockedMessage, subtitleFormat: 'ip', ip: '10.0.0.2' }, `Till${blockedMessage}`],
  [{ blockedMessage, limitedMessage }, `Till${blockedMessage}\n${limitedMessage}`],
])('says below the name of a client with %j what counts most', (props, text) => {
  const { container } = draw(<ClientListRowComponent {...props}>Till</ClientListRowComponent>);
  // Keeps printable ASCII and the line break that joins two messages, so other symbols don't
  // affect the comparison.
  expect(container.textContent?.replace(/[^\x20-\x7e\n]/g, '')).toBe(text);
});

it('names the time that the usage is of, and is drawn anew when a client becomes limited', () => {
  const row = (more: Omit<ClientListRowProps, 'timespanName'>) => (
    <ClientListRow usage={1536} subtitleFormat="withTimespan" {...more}>
      Till
    </ClientListRow>
  );
  const { rerender } = draw(row({}));
  expect(screen.getByText('1.5 MB in the past day')).toBeTruthy();
  // `limitedMessage` is among the props that the row's `memo` compares, so the new text must
  // appear.
  rerender(row({ limitedMessage }));
  expect(screen.getByText(limitedMessage)).toBeTruthy();
});
