// @vitest-environment jsdom

import type { Cloud } from '@cloud/main';
import { CAFE } from '@cloud/world/business';
import { queryClient } from '@korrin/api/queries';
import { SECONDS_IN_A_WEEK, SECONDS_IN_AN_HOUR } from '@korrin/domain/constants';
import { setTimespan } from '@korrin/store/actions/localState';
import { ActionTypes } from '@korrin/store/actionTypes';
import { getSelectedVlanId } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';
import { openNewerScreen, openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';
import './FailedWirelessConnectionsListScreen';
import './HealthScreen';
import './NetworkEventsListScreen';
import './newer/AlertsScreen';
import './newer/FailedWirelessConnectionsListScreen';
import './newer/TrackedClientsListScreen';
import './PeersOverview';
import './SecurityEventDetailsScreen';

/**
 * The tests share this variable: a test assigns the session that it opens, and `afterEach` closes
 * it.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
// By default, TanStack Query repeats a failed request several times with growing pauses. Without
// this line, a refused request would show its error too late for the tests that wait for it.
beforeAll(() => queryClient.setDefaultOptions({ queries: { retry: false } }));
afterEach(async () => {
  // One test fakes `Date`. Resetting it here rather than in that test brings the real clock back
  // even if the test fails halfway.
  vi.useRealTimers();
  vi.restoreAllMocks();
  // The chosen period stays in the store after the end of a session.
  store.dispatch(setTimespan(SECONDS_IN_A_WEEK));
  await app.close();
});
// The call replaces the defaults as a whole, so an empty object is enough to drop `retry: false`.
afterAll(() => queryClient.setDefaultOptions({}));

/**
 * The fake cloud keeps the settings under this path. The tests write them there and read them back
 * through `exceptions`.
 */
const PROTECTION = `/api/v1/networks/${CAFE}/appliance/skeldra/protection`;
const securityEvent = {
  domain: 'free-prize-wheel.example',
  timestamp: Date.now(),
  internalip: '10.0.0.1',
  policycategories: [{ type: 'security', label: 'Phishing' }],
};
/**
 * One exception exists from the start, so a test can tell whether a save added to the list or
 * replaced it.
 */
const protection = {
  skeldraProtectionEnabled: true,
  skeldraPolicyId: 9102,
  excludedDomains: ['books.example'],
};
/**
 * Reads what the cloud holds and not what the screen shows, so it proves what was really saved.
 */
const exceptions = () => (app.cloud.world.settings.get(PROTECTION) as typeof protection).excludedDomains;

/** The form is another route. This calls the function that the form calls when it saves. */
const saveException = async (url: string) => {
  // The press opens the form, whose params carry the callback. Index 0 is the form only if the
  // test has opened no other route before.
  await press('Unblock this website');
  const { addEditURL } = app.opened[0].params as { addEditURL: (id: undefined, url: string) => unknown };
  await act(async () => addEditURL(undefined, url));
};

// The list in the cloud grows from one domain to two after the event is shown, and must have three
// after the save, with the new one last. A save based on an older copy of the list would lose
// `maps.example`.
it('unblocks a site and keeps what others have unblocked meanwhile', async () => {
  app = await openScreen(
    'SecurityEventDetails',
    { securityEvent },
    { prepare: ({ world }) => void world.settings.set(PROTECTION, protection) },
  );
  await screen.findByText('This website has been reported as a phishing website.');
  const excludedDomains = ['books.example', 'maps.example'];
  app.cloud.world.settings.set(PROTECTION, { ...protection, excludedDomains });
  await saveException(securityEvent.domain);
  await screen.findByText('This website has been unblocked', undefined, { timeout: 4000 });
  expect(exceptions()).toEqual([...excludedDomains, securityEvent.domain]);
});

// The setting can't be read during the whole test. If the app took that for an empty list and
// saved its own domain, `books.example` would be gone.
it('unblocks nothing when the exceptions of others could not be read', async () => {
  app = await openScreen(
    'SecurityEventDetails',
    { securityEvent },
    {
      prepare: ({ world, faults }) => {
        world.settings.set(PROTECTION, protection);
        faults.add({ kind: 'refuse', path: '*/skeldra/protection', status: 500, errors: ['Out of order'] });
      },
    },
  );
  await saveException(securityEvent.domain);
  await screen.findByText('Out of order');
  await press('OK');
  expect(exceptions()).toEqual(['books.example']);
});

// Only the latency request fails at first, so the other cards must appear beside the error. After
// the retry, the test follows the link from a network to its failed connections.
it('shows what it could load of the health, and leads to the failures of one Wi-Fi network', async () => {
  app = await openScreen('Health', undefined, {
    prepare: ({ faults }) => void faults.add({ kind: 'refuse', path: '*/latencyStats', status: 500 }),
  });
  await screen.findByText('Entered password (PSK)', undefined, { timeout: 5000 });
  // Everything is loaded again when the app learns that the site is a VPN hub, and the other sites come last.
  await screen.findByText('Site Details', undefined, { timeout: 5000 });
  await screen.findByText('Network error');
  // The fault has no `count`, so it has to be removed before the press. Otherwise the retry would
  // be refused too.
  app.cloud.faults.clear();
  await press('Retry');
  await screen.findByText('Best effort', undefined, { timeout: 5000 });
  await press(/Fernhill Guests$/);
  expect(app.opened.at(-1)).toMatchObject({
    name: 'FailedWirelessConnectionsList',
    params: { searchPrefill: 'Fernhill Guests' },
  });
});

// An empty list in the store must not pass for an answer. The screen has to show the error first
// and, after the retry, at least one connected site: the pattern `[1-9]` doesn't accept a zero.
it('reads the other sites for whoever opens their page without the one before', async () => {
  app = await openScreen('PeersOverview', undefined, {
    prepare: ({ faults }) => {
      faults.add({ kind: 'refuse', path: '*/appliance/vpn/statuses' });
      // The statuses of the other sites stay in the store after the end of a session.
      store.dispatch({ type: ActionTypes.ORG_VPN_STATUS_SUCCESS, response: [] });
    },
  });
  await screen.findByText('Network error');
  expect(screen.queryByText(/connected to/)).toBeNull();
  app.cloud.faults.clear();
  await press('Retry');
  await screen.findByText(/connected to [1-9]/);
});

// The first answer, for the week, is held back while the period changes to two hours and the new
// figures appear. Only then is the old answer let through, and it must not replace them.
it('shows how clients fared in the period chosen last, whichever answer comes last', async () => {
  // A promise runs its executor at once, so `arrive` is already the real `resolve` when the next
  // statement runs.
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  let late: Response | undefined;
  app = await openScreen('Health', undefined, {
    prepare: () => {
      // Taken before the spy is installed. Otherwise the mock would call itself without end.
      const { fetch } = globalThis;
      vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, init) => {
        const answer = await fetch(address, init);
        // `late` is also the mark that an answer is being held. It is set before the wait, so
        // later requests for the same statistics pass straight through.
        if (late || !String(address).includes('/connectionStats')) return answer;
        late = answer;
        await arrival;
        return answer;
      });
    },
  });
  await waitFor(() => expect(late).toBeDefined());
  await act(async () => void store.dispatch(setTimespan(2 * SECONDS_IN_AN_HOUR)));
  // No connection failed in such a short time, but some did during the week.
  await waitFor(() => expect(screen.getAllByText('100.0%')).toHaveLength(4));
  arrive();
  // `bodyUsed` turns true as soon as the app starts to read the body. That is not yet the end of
  // processing, hence the short wait after it.
  await waitFor(() => expect(late?.bodyUsed).toBe(true));
  // If the late response changed anything, the screen would show it by then.
  await act(() => new Promise<void>((resolve) => setTimeout(resolve, 50)));
  expect(screen.getAllByText('100.0%')).toHaveLength(4);
});

// Only `Date` is faked. The timers stay real, because `waitFor` and the requests depend on them.
it('offers to switch on the DHCP server whose lack an event tells of', async () => {
  // The content of the cloud's log depends on the time.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-12-23T19:38:00Z') });
  app = await openScreen('NetworkEventsList', undefined, {
    prepare: ({ world }) => {
      const guests = world.vlans.get(CAFE)?.find(({ id }) => id === 30);
      if (guests) guests.dhcpHandling = 'Do not respond to DHCP requests';
    },
  });
  await screen.findAllByText('DHCP problem');
  // Looks the buttons up anew at each call, since the list can render again between two attempts.
  const hammers = () => screen.getAllByTestId(/^FIX_EVENT_dhcp_problem_.*ICON$/);
  // The button is disabled until the VLANs are loaded.
  await waitFor(() => {
    // A click on a disabled button does nothing. The next line then throws, and `waitFor` clicks
    // again until the dialog is there.
    fireEvent.click(hammers()[0]);
    screen.getByText(/running a DHCP server on VLAN 30/);
  });
  await press('OK');
  await waitFor(() => expect(app.opened.at(-1)?.name).toBe('DHCPServer'));
  // The route's name doesn't tell which VLAN the screen is about. The selection in the store does.
  expect(getSelectedVlanId(store.getState())).toBe(30);
});

it.each(['FailedWirelessConnectionsList', 'Alerts', 'TrackedClients'] as const)(
  'never takes a list that it could not read for an empty one: %s',
  async (name) => {
    // `prepare` replaces this with the function that removes the faults, because the cloud is only
    // at hand there.
    let makeGood = () => {};
    const prepare = ({ faults }: Cloud) => {
      for (const path of ['*/wireless/failedConnections', '*/alerts/*']) faults.add({ kind: 'refuse', path });
      makeGood = faults.clear;
    };
    app = await openNewerScreen(name, { networkId: CAFE }, { prepare });
    const retry = await screen.findByRole('button', { name: 'Retry' }, { timeout: 4000 });
    makeGood();
    fireEvent.click(retry);
    // One pattern serves all three screens: any of the texts proves that real entries have taken
    // the place of the error.
    await screen.findAllByText(/Fernhill Guests|Device is|Till at the counter/);
  },
);

// Without the company's networks the names are missing, so a row has to fall back to an address of
// six pairs, such as `0a:1b:2c:3d:4e:5f`.
it('lists failed connections by address when nobody can name the clients', async () => {
  app = await openNewerScreen('FailedWirelessConnectionsList', undefined, {
    prepare: ({ faults }) =>
      void faults.add({ kind: 'refuse', path: '*/organizations/*/networks', status: 500 }),
  });
  await screen.findAllByText(/^SSID: Fernhill/);
  expect(screen.getAllByText(/^(\w\w:){5}\w\w$/).length).toBeGreaterThan(0);
});

// This user's site has no gateway. A refused request shows as "Network error" on this screen, so
// the absence of that text after loading and refreshing shows that no request failed.
it('asks nothing of a gateway that the site has not got', async () => {
  app = await openScreen('Health', undefined, { email: 'roaster@fernhill.example' });
  await screen.findByText('Associated');
  await press('Refresh');
  await waitFor(() => expect(screen.getByRole('button', { name: 'Refresh' })).toBeDefined());
  expect(screen.queryByText('Network error')).toBeNull();
});
