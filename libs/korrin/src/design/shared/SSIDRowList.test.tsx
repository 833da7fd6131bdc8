// @vitest-environment jsdom
import { useSsids } from '@korrin/api/resources/ssids';
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { afterEach, expect, it } from 'vitest';
import { Form, useForm, useWatch } from '../form';
import { SSIDRowList } from './SSIDRowList';

const networkId = 'N_1';
/**
 * The reducer ignores actions, so the state is the same in all tests.
 */
const store = createStore(() => ({
  kvoconf: { currentNetwork: networkId },
  preferences: { lastThemeSet: 'light' },
}));

/**
 * Prints the form value as JSON. An `output` element has the role `status`, by which the test
 * finds it.
 */
const Picked = () => <output>{JSON.stringify(useWatch({ name: 'ssidNumbers' }))}</output>;
const Sheet = () => (
  <Form {...useForm({ defaultValues: { ssidNumbers: [2] } })}>
    <SSIDRowList />
    <Picked />
  </Form>
);

const draw = (...names: string[]) => {
  // With an endless stale time, the answer put into the cache below counts as fresh and isn't
  // fetched again.
  const client = new QueryClient({ defaultOptions: { queries: { staleTime: Number.POSITIVE_INFINITY } } });
  // The position of a name becomes the number of the SSID.
  client.setQueryData(
    useSsids.queryKey({ networkId }),
    names.map((name, number) => ({ name, number })),
  );
  render(
    <Provider store={store}>
      <QueryClientProvider client={client}>
        <Sheet />
      </QueryClientProvider>
    </Provider>,
  );
};

// Otherwise the checkboxes of the first test would still be there when the second one counts them.
afterEach(cleanup);

// Guests has number 0, Staff 2 and Till 3; the form starts with 2 chosen.
it('chooses SSIDs that are set up, one by one or all together', () => {
  draw('Guests', 'Unconfigured SSID 2', 'Staff', 'Till');
  const press = (name: string) => {
    fireEvent.click(screen.getByRole('checkbox', { name }));
    return screen.getByRole('status').textContent;
  };
  const all = 'All SSIDs (3 SSIDs)';
  // Three SSIDs that are set up, and the row for all of them.
  expect(screen.getAllByRole('checkbox')).toHaveLength(4);
  expect(press('Guests')).toBe('[2,0]');
  expect(press('Staff')).toBe('[0]');
  // With only 0 chosen, the row selects all three in list order; the next press clears them.
  expect(press(all)).toBe('[0,2,3]');
  expect(press(all)).toBe('[]');
  // Pressing the text of a row must work like pressing its checkbox.
  fireEvent.click(screen.getByText('Till'));
  expect(screen.getByRole('status').textContent).toBe('[3]');
});

it('has no row for all of a single SSID', () => {
  draw('Guests', 'Unconfigured SSID 2');
  expect(screen.getAllByRole('checkbox')).toHaveLength(1);
});
