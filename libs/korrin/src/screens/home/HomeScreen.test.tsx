// @vitest-environment jsdom

import {
  getExpandableCards,
  getHomeScreenCardsOrder,
  homeSSIDState,
} from '@korrin/store/selectors/preferences';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './HomeScreen';
import './WishScreen';

let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

const card = (key: string) => screen.findByTestId(`HOME_CARD.${key}`);

it('shows the figures of the site, of one network alone, and folds a card for good', async () => {
  app = await openScreen('Home');
  await screen.findByText('All networks');
  const devices = within(await card('CLIENTS_OVERVIEW'));
  await devices.findByText('14');
  await card('SECURITY_MEASURES');

  fireEvent.click(screen.getByTestId('NEXT_NETWORK.TOUCHABLE'));
  await screen.findByText('Fernhill Staff');
  expect(screen.queryByTestId('HOME_CARD.SECURITY_MEASURES')).toBeNull();
  await devices.findByText('2');
  fireEvent.click(screen.getByTestId('PREVIOUS_NETWORK.TOUCHABLE'));
  await screen.findByText('All networks');
  expect(homeSSIDState(store.getState())).toBe(4);

  fireEvent.click(devices.getByRole('button', { name: /^Devices/ }));
  await waitFor(() => expect(devices.queryByText('14')).toBeNull());
  expect(getExpandableCards(store.getState())).toEqual({ CLIENTS_OVERVIEW: false });
  expect(getHomeScreenCardsOrder(store.getState())).toHaveLength(6);
});

it('stays usable when nothing can be loaded', async () => {
  app = await openScreen('Home', undefined, {
    prepare: ({ faults }) => void faults.add({ kind: 'refuse' }),
  });
  await screen.findByText('All networks');
  await waitFor(() =>
    expect(screen.getByTestId('TIME_PICKER').getAttribute('aria-disabled')).not.toBe('true'),
  );
});

it('sends a wish as it was typed, and keeps it when that fails', async () => {
  app = await openScreen('Wish');
  const field = await screen.findByPlaceholderText(/It would be great/);
  const send = () => fireEvent.click(screen.getByRole('button', { name: 'Make a wish' }));
  fireEvent.change(field, { target: { value: '   ' } });
  send();
  fireEvent.click(await screen.findByText('OK'));

  fireEvent.change(field, { target: { value: 'Quieter\n' } });
  app.cloud.faults.add({ kind: 'refuse', path: '*/wish' });
  send();
  fireEvent.click(await screen.findByText('OK'));
  expect(field).toHaveProperty('value', 'Quieter\n');
  app.cloud.faults.clear();
  send();
  await screen.findByText('Thanks!');
  expect(screen.queryByTestId('CANCEL_BUTTON')).toBeNull();
});
