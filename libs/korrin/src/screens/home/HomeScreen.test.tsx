// @vitest-environment jsdom

import { CAFE, ROASTERY, STALL } from '@cloud/world/business';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { orgOverview } from '@korrin/store/actions/switchOrganization';
import {
  getExpandableCards,
  getHomeScreenCardsOrder,
  homeSSIDState,
} from '@korrin/store/selectors/preferences';
import { currentNetworkState } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { afterEach, describe, expect, it } from 'vitest';
import './HomeScreen';
import './WishScreen';

/**
 * The app of the running test. Each test assigns it, and `afterEach` closes it even if the test
 * fails.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

/**
 * Waits for a card by the test ID that `ExpandableCard` builds from its preference key.
 */
const card = (key: string) => screen.findByTestId(`HOME_CARD.${key}`);
/**
 * The time picker is disabled while `reqPending` is true, so this waits for the end of a load. It
 * works only where the cards are shown: without them there is no time picker, and the wait times
 * out.
 */
const loaded = () =>
  waitFor(() => expect(screen.getByTestId('TIME_PICKER').getAttribute('aria-disabled')).not.toBe('true'));

it('shows the figures of the site, of one network alone, and folds a card for good', async () => {
  app = await openScreen('Home');
  await screen.findByText('All networks');
  const devices = within(await card('CLIENTS_OVERVIEW'));
  await devices.findByText('14');
  await card('SECURITY_MEASURES');

  // One step forward from all networks lands on `Fernhill Staff`: the count of devices falls from
  // 14 to 2, and the security card goes. The step back undoes this.
  fireEvent.click(screen.getByTestId('NEXT_NETWORK.TOUCHABLE'));
  await screen.findByText('Fernhill Staff');
  expect(screen.queryByTestId('HOME_CARD.SECURITY_MEASURES')).toBeNull();
  await devices.findByText('2');
  fireEvent.click(screen.getByTestId('PREVIOUS_NETWORK.TOUCHABLE'));
  await screen.findByText('All networks');
  // Showing all networks is stored as a number of its own, here 4, and not as a missing value.
  expect(homeSSIDState(store.getState())).toBe(4);

  // Matches the start of the name only, as the header's button may hold more text than the
  // heading.
  fireEvent.click(devices.getByRole('button', { name: /^Devices/ }));
  await waitFor(() => expect(devices.queryByText('14')).toBeNull());
  // Only the pressed card gets an entry; a card without one counts as open. Closing a card doesn't
  // take it out of the order, which still has 6 keys.
  expect(getExpandableCards(store.getState())).toEqual({ CLIENTS_OVERVIEW: false });
  expect(getHomeScreenCardsOrder(store.getState())).toHaveLength(6);
});

it('stays usable when nothing can be loaded', async () => {
  app = await openScreen('Home', undefined, {
    // Without a `path` the fault isn't limited to one kind of call. Even so the load has to end,
    // or the time picker would stay disabled.
    prepare: ({ faults }) => void faults.add({ kind: 'refuse' }),
  });
  await screen.findByText('All networks');
  await loaded();
});

describe('a site without hardware on show', () => {
  const DEVICES = '/api/v1/networks/*/devices';
  const press = async (name: string) => fireEvent.click(await screen.findByRole('button', { name }));
  // Asks the simulated cloud and not the app's store, so it tells whether a deletion has really
  // happened.
  const has = (networkId: string) => app.cloud.world.networks.some(({ id }) => id === networkId);
  // Opens the app on a site that has no hardware at first.
  const openStall = () =>
    openScreen('Home', undefined, {
      prepare: () => void store.dispatch(setCurrentNetwork(STALL, false)),
    });

  it.each([
    ['the cloud refuses the devices', { kind: 'refuse', path: DEVICES }],
    ['a page comes in their place', { kind: 'page', path: DEVICES }],
  ] as const)('is not called empty when %s, and can be read again', async (_, fault) => {
    app = await openScreen('Home', undefined, {
      prepare: ({ faults }) => {
        // Puts an empty device list into the store, as if an earlier load had found no hardware.
        // The failing call must keep the screen from taking that list for the truth.
        store.dispatch({ type: 'NODES_SUCCESS', response: { entities: {}, result: [] }, meta: {} });
        faults.add(fault);
      },
    });
    await screen.findByText('Network error');
    // Neither deleting the site nor adding hardware may be offered while nobody knows what the
    // site contains.
    expect(screen.queryByText('Delete site')).toBeNull();
    expect(screen.queryByText('Add hardware')).toBeNull();
    // The faults have to go before the press on Retry, or the second load would fail like the
    // first.
    app.cloud.faults.clear();
    fireEvent.click(screen.getByText('Retry'));
    await card('CLIENTS_OVERVIEW');
    await loaded();
  });

  it('is waited for while its devices are late and another call has failed', async () => {
    app = await openScreen('Home', undefined, {
      prepare: ({ faults }) => {
        store.dispatch({ type: 'NODES_SUCCESS', response: { entities: {}, result: [] }, meta: {} });
        // The refused call fails early, while the devices take 700 longer. A load that ended at
        // its first failure would leave the empty list in the store to be judged.
        faults.add({ kind: 'refuse', path: '/api/v1/organizations/*/networks' });
        faults.add({ kind: 'slow', path: DEVICES, delay: 700 });
      },
    });
    // Each attempt of `waitFor` looks for the texts, and `||=` keeps a hit. So a message that
    // flashes up during the load is noticed even if it is gone at the end.
    let isGivenUp = false;
    await waitFor(() => {
      isGivenUp ||= screen.queryByText(/Delete site|Network error/) !== null;
      expect(screen.getByTestId('TIME_PICKER').getAttribute('aria-disabled')).not.toBe('true');
    });
    expect(isGivenUp).toBe(false);
  });

  it('stays when a colleague has added hardware meanwhile, and when nobody can say', async () => {
    app = await openStall();
    const remove = async () => {
      await press('Delete site');
      await press('OK');
    };
    await screen.findByText("You don't have any hardware");
    // `count: 1` uses the fault up at the next call for the devices. The check before the deletion
    // fails, and the later Retry gets through.
    app.cloud.faults.add({ kind: 'refuse', path: DEVICES, count: 1 });
    await remove();
    // `remove` has already confirmed the deletion with its own OK; this one closes the message
    // that follows.
    await press('OK');
    expect(has(STALL)).toBe(true);

    fireEvent.click(await screen.findByText('Retry'));
    await screen.findByText("You don't have any hardware");
    // Moves a device in the cloud only. The screen still calls the site empty, so nothing but a
    // fresh look before the deletion can find the device.
    const [device] = app.cloud.world.devices.filter(({ networkId }) => networkId === CAFE);
    device.networkId = STALL;
    await remove();
    await screen.findByText('Equipment still needs to be removed from this site.');
    expect(has(STALL)).toBe(true);
    await press('OK');
    // The site now has a device, so the cards take the place of the empty state.
    await card('CLIENTS_OVERVIEW');
  });

  // In the second case the cloud deletes the site, but the app doesn't get the answer. Both cases
  // must end at the choice of a site, with the site gone from the cloud.
  it.each([
    ['it is empty', {}],
    ['its answer is lost', { kind: 'lostAnswer', method: 'DELETE', count: 1 }],
  ] as const)('is deleted when %s', async (_, fault) => {
    app = await openStall();
    await screen.findByText('Delete site');
    // The first case has no `kind` and so adds no fault; the check also narrows the type for the
    // spread.
    if ('kind' in fault) app.cloud.faults.add({ ...fault, path: '/api/v1/networks/*' });
    await press('Delete site');
    await press('OK');
    await waitFor(() => expect(app.opened.at(-1)?.name).toBe('OrgChoose'));
    expect(has(STALL)).toBe(false);
  });

  it('is not called empty when its only device is newer than the app', async () => {
    app = await openScreen('Home', undefined, {
      prepare: ({ world }) => {
        const [device] = world.devices.filter(({ networkId }) => networkId === CAFE);
        // Leaves a single device in the whole cloud, with a model the app doesn't know. If unknown
        // models were dropped without a trace, the site would look empty and could be deleted.
        world.devices = [{ ...device, model: 'QX40' }];
      },
    });
    await card('CLIENTS_OVERVIEW');
    await loaded();
    expect(screen.queryByText('Delete site')).toBeNull();
  });
});

it('asks nobody for the site that is left while another company is on its way', async () => {
  app = await openScreen('Home', undefined, { staysOnMove: true });
  await card('CLIENTS_OVERVIEW');
  await loaded();
  const { faults, world } = app.cloud;
  // A trap for calls that should not happen: the first request for the old site's devices would
  // use this fault up.
  faults.add({ kind: 'refuse', path: `/api/v1/networks/${CAFE}/devices`, count: 1 });
  // Holds up the switch, so that the press on Refresh falls in the middle of it.
  faults.add({ kind: 'slow', path: '/o/*/overview', delay: 300 });
  const roastery = world.organizations.find(({ id }) => id === ROASTERY)?.eid ?? '';
  await act(async () => void store.dispatch(orgOverview(roastery)));
  fireEvent.click(screen.getByRole('button', { name: 'Refresh' }));
  await waitFor(() => expect(currentNetworkState(store.getState())).not.toBe(CAFE));
  await loaded();
  // The fault is still in the list, so nobody has asked for the devices of the site that was left.
  expect(faults.list().map(({ kind }) => kind)).toContain('refuse');
});

it('goes on to another site when a colleague has deleted the one on show', async () => {
  app = await openScreen('Home');
  await card('CLIENTS_OVERVIEW');
  await loaded();
  // Deleted in the cloud only, so the app learns of it through the refresh and has to move to the
  // site that remains.
  app.cloud.world.networks = app.cloud.world.networks.filter(({ id }) => id !== CAFE);
  fireEvent.click(screen.getByRole('button', { name: 'Refresh' }));
  await waitFor(() => expect(currentNetworkState(store.getState())).toBe(STALL));
});

it('offers a company without a site to create one', async () => {
  app = await openScreen('Home', undefined, {
    // The cloud and the store have to agree that there are no sites, or a load could bring them
    // back.
    prepare: ({ world }) => {
      world.networks = [];
      store.dispatch({ type: 'ORG_NETWORKS_GET_SUCCESS', response: [] });
      store.dispatch(setCurrentNetwork(null, false));
    },
  });
  await screen.findByText("This company doesn't have any sites");
  fireEvent.click(screen.getByRole('button', { name: 'Create new site' }));
  // Comparing the whole list also proves that no other screen was opened.
  expect(app.opened).toEqual([expect.objectContaining({ name: 'CreateNetwork' })]);
});

it('sends a wish as it was typed, and keeps it when that fails', async () => {
  app = await openScreen('Wish');
  const field = await screen.findByPlaceholderText(/It would be great/);
  const send = () => fireEvent.click(screen.getByRole('button', { name: 'Make a wish' }));
  // Spaces alone are no wish: a message comes up, and once it is closed the same field can be
  // filled again.
  fireEvent.change(field, { target: { value: '   ' } });
  send();
  fireEvent.click(await screen.findByText('OK'));

  // The line break at the end shows that the text survives the failure exactly as typed, without
  // being trimmed.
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
