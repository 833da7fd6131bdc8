// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { expect, it, vi } from 'vitest';
import { PortTroubleshootingTools } from './PortTroubleshootingTools';

/**
 * Vitest lifts `vi.mock` above the imports, so the mock function has to be hoisted as well to
 * exist by then.
 */
const { showAlert } = vi.hoisted(() => ({ showAlert: vi.fn() }));
// Keeps the other exports of the module and replaces only the alert.
vi.mock('@korrin/domain/dialogs', async (original) => ({ ...(await original<object>()), showAlert }));

it('pokes a lone neighbour by its address alone', () => {
  const navigate = vi.fn();
  const tools = (ip?: string) => (
    <Provider store={createStore(() => ({ preferences: { lastThemeSet: 'light' } }))}>
      <PortTroubleshootingTools
        portNumber={3}
        device={{ id: '7' }}
        hosts={[{ ip, name: 'Till' }]}
        navigate={navigate}
      />
    </Provider>
  );
  const { rerender } = render(tools());
  fireEvent.click(screen.getByRole('button', { name: 'Poke Device' }));
  // Without an address, the press leads to one alert and no navigation.
  expect([showAlert.mock.calls.length, navigate.mock.calls.length]).toEqual([1, 0]);
  rerender(tools('192.168.10.30'));
  // Users also press the caption below the icon.
  fireEvent.click(screen.getByText('Poke Device'));
  // The first press didn't navigate, so call 0 belongs to the second press, and its argument 1
  // holds the screen parameters.
  expect(navigate.mock.calls[0][1]).toMatchObject({ params: { host: { ip: '192.168.10.30' } } });
});
