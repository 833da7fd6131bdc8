// @vitest-environment jsdom
import { CAFE } from '@cloud/world/business';
import { queryClient } from '@korrin/api/queries';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { currentNetworkState } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';
import { openNewerScreen } from '@test/openScreen';
import { press } from '@test/press';
import { screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './HelpScreen';
import './SupportCasesListScreen';

let app: Awaited<ReturnType<typeof openNewerScreen>>;
// Each test puts the app it opens into `app`, so this one hook can close it, even after a failed
// expectation.
afterEach(() => app.close());

it('asks which site a new case is about where all sites are on show: its form lists the hardware of one', async () => {
  app = await openNewerScreen('SupportCasesList', undefined, {
    // `null` means that all sites are on show, so `useOpenCase` finds no site id and goes to the
    // site selection instead of the search.
    prepare: () => void store.dispatch(setCurrentNetwork(null)),
  });
  await press('New');
  expect(app.opened.at(-1)).toMatchObject({
    name: 'NetworkSelection',
    params: { opens: 'OlderScreens', params: { screen: 'SearchSubject' } },
  });
});

it('turns to the site of the device that gives trouble first: a support case about it lists the hardware there', async () => {
  app = await openNewerScreen('Help', undefined, {
    prepare: () => void store.dispatch(setCurrentNetwork(null)),
  });
  // The statuses must have arrived before the press. Without them the app can't tell which device
  // is in trouble and asks for a site, as the next test shows.
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  await press('Troubleshooting');
  await screen.findByText('Change site');
  await press('OK');
  await waitFor(() => expect(currentNetworkState(store.getState())).toBe(CAFE));
});

it('asks for the site first while the hardware is unknown', async () => {
  app = await openNewerScreen('Help', undefined, {
    prepare: ({ faults }) => {
      store.dispatch(setCurrentNetwork(null));
      // With this request refused, the app never learns the state of the devices.
      faults.add({ kind: 'refuse', path: '*/devices/statuses*' });
    },
  });
  await press('Troubleshooting');
  // `toMatchObject` compares the length of arrays too, so this also proves that no other screen
  // was opened.
  expect(app.opened).toMatchObject([
    { name: 'NetworkSelection', params: { opens: 'OlderScreens', params: { screen: 'Troubleshooting' } } },
  ]);
});
