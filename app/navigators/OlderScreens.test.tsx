// @vitest-environment jsdom
import { KIOSK } from '@cloud/world/business';
import { navRef } from '@korrin/domain/navRef';
import { newerScreens } from '@korrin/screens/newerScreens';
import { olderScreens } from '@korrin/screens/olderScreens';
import { loadNodesAndStatuses } from '@korrin/store/actions/devices';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { getCurrentNetworkId } from '@korrin/store/session';
import { store } from '@korrin/store/store';
import { openOwnScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import OlderScreens, { routes } from './OlderScreens';

// The routes that OlderScreens registers carry their `names`, so the check needs no rendering.
it('has every name that means another screen in the newer layout, where it would lead otherwise', () => {
  const shared = Object.keys(olderScreens).filter((name) => name in newerScreens);
  // Proves that the filter found something. With an empty `shared`, the next expectation would
  // pass without checking a name.
  expect(shared).toContain('ClientDetails');
  // Comparing a list with `[]` makes a failure print the missing names.
  expect(shared.filter((name) => !routes.names.includes(name))).toEqual([]);
});

it('reads what older screens expect in the store before it shows one', async () => {
  const devices = `/api/v1/networks/${KIOSK}/devices`;
  const app = await openOwnScreen(
    'OlderScreens',
    OlderScreens,
    { screen: 'HardwareDetails', params: { serialNumber: 'P6ZK-4M6N-L8FP' } },
    {
      // The site is chosen and its device request refused in advance, so the first loading fails
      // and the waiting view offers Retry.
      prepare: ({ faults }) => {
        store.dispatch(setCurrentNetwork(KIOSK));
        faults.add({ kind: 'refuse', path: devices });
      },
    },
  );
  await screen.findByText('Network error');
  app.cloud.faults.clear();
  fireEvent.click(await screen.findByText('Retry'));
  await screen.findAllByText('Kiosk gateway');

  // The same request now fails after the screen has opened. `isOpen` is already true in
  // OlderScreens, so the device must remain in view. The `catch` keeps the expected rejection from
  // failing the test.
  app.cloud.faults.add({ kind: 'refuse', path: devices });
  await act(() => store.dispatch(loadNodesAndStatuses(KIOSK)).catch(() => {}));
  expect(screen.queryAllByText('Kiosk gateway')).not.toEqual([]);
  await app.close();
});

it('leaves a site that somebody else has deleted, and waits for it no longer', async () => {
  const params = { screen: 'L3FirewallRulesList' };
  const app = await openOwnScreen('OlderScreens', OlderScreens, params, {
    prepare: ({ world }) => {
      store.dispatch(setCurrentNetwork(KIOSK));
      // The site is taken out of both the store and the cloud. Loading then succeeds while `eid`
      // stays empty, which is the condition on which OlderScreens sets the current network to
      // null.
      store.dispatch({ type: 'ORG_NETWORKS_GET_SUCCESS', response: [] });
      world.networks = world.networks.filter(({ id }) => id !== KIOSK);
    },
  });
  await waitFor(() => expect(getCurrentNetworkId(store.getState())).not.toBe(KIOSK));
  await app.close();
});

it('stays where a second factor is turned off, though that ends at the first screen', async () => {
  const params = { screen: 'IntroTwoFactor', params: { isOnboarding: false } };
  const app = await openOwnScreen('OlderScreens', OlderScreens, params, {
    prepare: ({ world }) => {
      for (const user of world.users) user.twoFactor.enabled = true;
    },
  });
  await press('Disable multi-factor authentication');
  // An empty display value identifies the password field, so it must be the only empty field on
  // the screen.
  fireEvent.change(await screen.findByDisplayValue(''), { target: { value: 'flat-white-4' } });
  // The label occurs more than once, and index 1 takes the second in document order. `hidden:
  // true` also counts buttons outside the accessibility tree, which the query would otherwise skip
  // and so shift the index.
  fireEvent.click(
    screen.getAllByRole('button', { name: 'Disable multi-factor authentication', hidden: true })[1],
  );
  await screen.findByText('Download an auth app');
  expect(navRef.getCurrentRoute()?.name).toBe('IntroTwoFactor');
  await app.close();
});
