// @vitest-environment jsdom

import { FERNHILL, ROASTERY } from '@cloud/world/business';
import { navRef } from '@korrin/domain/navRef';
import { setSearchText } from '@korrin/store/actions/lists';
import { fetchUserData, getOrgCookie } from '@korrin/store/actions/organizations';
import { currentOrganization, getOrgNetworks } from '@korrin/store/selectors/organizations';
import { getCurrentOrganization, getSSOAccessOrg, isAuthenticatedState } from '@korrin/store/selectors/root';
import { setCurrentOrganization } from '@korrin/store/session';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './CreateNetworkScreen';
import './CreateOrganizationScreen';
import './OrgChooseScreen';
import './OrgDeleteScreen';

let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

/**
 * The id that the session holds and the id of the company that the selector finds. Comparing both
 * reveals a change that was carried out only halfway, which would give two different ids.
 */
const openCompany = () => [
  getCurrentOrganization(store.getState()),
  currentOrganization(store.getState()).id,
];

// Walks through a failed move, a successful one and the way back, and checks after each which
// company is open.
it('opens a company that a helper has found, and leaves nothing of it behind', async () => {
  app = await openScreen('OrgChoose', undefined, {
    staysOnMove: true,
    email: 'helper@lumo.example',
    prepare: async () => {
      await store.dispatch(fetchUserData());
      // Leaves a search text in the store that matches no company. The roastery must appear all
      // the same, so an old search may not filter a newly opened chooser.
      store.dispatch(setSearchText('ORGANIZATIONS', 'nothing is called so'));
    },
  });
  const search = async (value: string) =>
    fireEvent.change(await screen.findByPlaceholderText('Search Lumo companies by ID or name'), {
      target: { value },
    });
  const find = async () => {
    await search('coffee');
    fireEvent.click(await screen.findByText('Fernhill Coffee'));
  };
  await screen.findByText('Fernhill Roastery');
  await search('nobody');
  await screen.findByText('No companies found');

  // Refuses the first overview request, so the move to the found company breaks off. Both ids must
  // still be those of the roastery.
  app.cloud.faults.add({ kind: 'refuse', path: '/o/*/overview', count: 1 });
  await find();
  await press('OK');
  expect(openCompany()).toEqual([ROASTERY, ROASTERY]);

  // The navigation changes React state from outside a component, so `act` makes sure that the
  // update is applied before the search goes on.
  await act(async () => navRef.navigate('OrgChoose'));
  await find();
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(openCompany()).toEqual([FERNHILL, FERNHILL]);

  await act(async () => navRef.navigate('OrgChoose'));
  fireEvent.click(await screen.findByText('Fernhill Roastery'));
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(openCompany()).toEqual([ROASTERY, ROASTERY]);
  // Back in the user's own company, no company may remain noted as opened through the helper's
  // access.
  expect(getSSOAccessOrg(store.getState())).toBeUndefined();
});

// The chosen site is the one already open, so the chooser can't wait for a change of site before
// it closes.
it('closes the chooser when the current site is chosen again', async () => {
  app = await openScreen('OrgChoose');
  await press('Fernhill Coffee');
  fireEvent.click(await screen.findByText('Harbour Street Café'));
  await waitFor(() => expect(app.isOpen()).toBe(false));
});

/**
 * Reads the cloud anew at each call, so it can be used before and after a deletion.
 */
const isDeleted = () => !app.cloud.world.organizations.some(({ id }) => id === FERNHILL);

it('deletes no company before it knows what is left in it', async () => {
  app = await openScreen('OrgDelete', undefined, {
    // Refuses the first four requests for devices. `void` drops the result of `add`, so that
    // `prepare` returns nothing.
    prepare: ({ faults }) =>
      void faults.add({ kind: 'refuse', path: '/api/v1/networks/*/devices', count: 4 }),
  });
  await press('OK');
  await press('Delete Fernhill Coffee');
  await press('OK');
  // By this press the refusals are used up, so the equipment is known and the alert can name both
  // obstacles in one text. Before that, the presses end in an error and not in a question whether
  // to delete.
  await press('Delete Fernhill Coffee');
  await screen.findByText(/Too many administrators.*Equipment still needs/);
  expect(isDeleted()).toBe(false);
});

it('goes on with the sites that are left when a deletion broke off', async () => {
  app = await openScreen('OrgDelete', undefined, {
    staysOnMove: true,
    prepare: ({ world }) => {
      // Without equipment and with one administrator left, neither obstacle of the test above
      // applies, and the deletion can start.
      world.devices = [];
      world.admins = world.admins.filter(({ email }) => email === 'ada@fernhill.example');
    },
  });
  const sites = () => getOrgNetworks(store.getState())?.map(({ name }) => name);
  // The order of the list matters: the fault below hits the second site, so the first is already
  // deleted when the process stops.
  const [, second] = getOrgNetworks(store.getState()) ?? [];
  app.cloud.faults.add({ kind: 'refuse', method: 'DELETE', path: `/api/v1/networks/${second.id}`, count: 1 });
  const remove = async () => {
    // The progress bar stands for loading that is still under way, and a press before its end
    // would come too early.
    await waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
    await press('Delete Fernhill Coffee');
    await screen.findByText(/cannot be undone/);
    await press('OK');
  };
  await remove();
  await screen.findByText('Something went wrong');
  await press('OK');
  // The store has to drop the deleted site as well. Of the three sites, the refused second one and
  // the third are left, and the next try goes on with these two.
  await waitFor(() => expect(sites()).toEqual(['Market stall', 'Station kiosk']));
  await remove();
  // Once the company is gone, the user is signed out. That comes last, so it also tells the test
  // that the deletion is finished.
  await waitFor(() => expect(isAuthenticatedState(store.getState())).toBe(false));
  expect(isDeleted()).toBe(true);
});

it('ends the session when only the answer to the deletion of a company was lost', async () => {
  app = await openScreen('OrgDelete', undefined, {
    staysOnMove: true,
    prepare: ({ world }) => {
      world.devices = [];
      world.admins = world.admins.filter(({ email }) => email === 'ada@fernhill.example');
    },
  });
  // The cloud deletes the company but its answer doesn't arrive. There is no `count`, so a
  // repeated request would lose its answer as well, and the app has to learn of the success in
  // another way.
  app.cloud.faults.add({ kind: 'lostAnswer', method: 'DELETE', path: '/api/v1/organizations/*' });
  await waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
  await press('Delete Fernhill Coffee');
  await screen.findByText(/cannot be undone/);
  await press('OK');
  await waitFor(() => expect(isAuthenticatedState(store.getState())).toBe(false));
  expect(isDeleted()).toBe(true);
});

it('says beforehand that an account ends with its last company', async () => {
  app = await openScreen('OrgDelete', undefined, {
    prepare: ({ world }) => {
      world.devices = [];
      world.admins = world.admins.filter(({ email }) => email === 'ada@fernhill.example');
      // Leaves each user with this one company, so its deletion takes the last one from the
      // signed-in user, too.
      for (const user of world.users) user.organizationIds = [FERNHILL];
    },
  });
  await waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
  await press('Delete Fernhill Coffee');
  await screen.findByText(/Your account ends with it/);
});

it('counts what colleagues have added since it opened', async () => {
  // Holds the equipment back while the screen opens. The type is derived from what `openScreen`
  // returns.
  let left: Awaited<ReturnType<typeof openScreen>>['cloud']['world']['devices'] = [];
  app = await openScreen('OrgDelete', undefined, {
    prepare: ({ world }) => {
      left = world.devices;
      world.devices = [];
      world.admins = world.admins.filter(({ email }) => email === 'ada@fernhill.example');
    },
  });
  await waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
  // The equipment returns after the screen has loaded a company without any. The press must
  // therefore count again and not use the number from the opening.
  app.cloud.world.devices = left;
  await press('Delete Fernhill Coffee');
  await screen.findByText(/Equipment still needs/);
  await press('OK');
  expect(isDeleted()).toBe(false);
});

// Both faults strike after the cloud has made the company: one refuses the list that is read next,
// the other loses the answer to the creation itself. In either case the user sees an error
// although the company exists.
it.each([
  ['something failed', { kind: 'refuse', method: 'GET', path: '/api/v1/organizations' }],
  ['its answer was lost', { kind: 'lostAnswer', method: 'POST', path: '*/create_organization' }],
] as const)('goes on to a company that was made before %s, and makes no second one', async (_, fault) => {
  app = await openScreen('CreateOrganization');
  // Returns all companies of that name, so a duplicate would show as a length of 2.
  const made = () => app.cloud.world.organizations.filter(({ name }) => name === 'Quay Bakery');
  fireEvent.change(await screen.findByPlaceholderText('Central Perk'), { target: { value: 'Quay Bakery' } });
  app.cloud.faults.add({ ...fault, count: 1 });
  await press('Create company');
  await press('OK');
  expect(made()).toHaveLength(1);

  await press('Create company');
  // The second press has to open the existing company, and the number of companies must still be
  // 1.
  await waitFor(() => expect(openCompany()).toEqual([made()[0].id, made()[0].id]));
  expect(made()).toHaveLength(1);
});

it('adds a site to the company on show, though another tab has gone on to another one', async () => {
  app = await openScreen('CreateNetwork');
  const roastery = app.cloud.world.organizations.find(({ id }) => id === ROASTERY);
  Object.assign(roastery ?? {}, { shardId: 1 });
  // Fetches the roastery's cookie, as another tab would, while this screen still shows the coffee
  // company. The new site must go to the company on show, whatever the cookie last fetched.
  await store.dispatch(getOrgCookie(roastery?.eid ?? ''));
  fireEvent.change(await screen.findByPlaceholderText('My new site'), { target: { value: 'Market hall' } });
  await press('Create new site');
  await screen.findByText(/Market hall has been created/);
  await press('OK');
  const site = app.cloud.world.networks.find(({ name }) => name === 'Market hall');
  expect(site?.organizationId).toBe(FERNHILL);
});

it('tells whoever may only look since a minute ago', async () => {
  app = await openScreen('CreateNetwork');
  await screen.findByText('Harbour Street Café');
  // The right to make changes is withdrawn in the cloud after the screen has loaded, so the
  // refusal only comes to light when the site is sent.
  for (const user of app.cloud.world.users) user.readOnly = true;
  fireEvent.change(screen.getByTestId('CREATE_SITE.NAME'), { target: { value: 'Pier' } });
  await press('Create new site');
  await screen.findByText('Changes cannot be made from a read-only account');
  await press('OK');
});

it('doesn’t take the answers that a filter has emptied for a new site', async () => {
  app = await openScreen('CreateNetwork');
  await screen.findByText('Harbour Street Café');
  fireEvent.change(screen.getByTestId('CREATE_SITE.NAME'), { target: { value: 'Pier' } });
  // The fault names no path, so it isn't limited to the creation. An emptied answer must count as
  // an error, and the site may not be reported as created.
  app.cloud.faults.add({ kind: 'emptied' });
  await press('Create new site');
  await screen.findByText('Invalid response');
  await press('OK');
  // The cloud has no such site either, so a message of success would have been wrong.
  expect(app.cloud.world.networks.some(({ name }) => name === 'Pier')).toBe(false);
});

it('takes no name for a site along to another company', async () => {
  app = await openScreen('CreateNetwork', undefined, { staysOnMove: true });
  // Looks the field up at each call, because a change of company may put a new element in its
  // place.
  const field = () => screen.getByTestId('CREATE_SITE.NAME');
  fireEvent.change(await screen.findByTestId('CREATE_SITE.NAME'), { target: { value: 'Pier' } });
  // Changes the company while a name is typed in. "Pier" was meant for the former company, so the
  // field has to be empty afterwards.
  await act(async () => void store.dispatch(setCurrentOrganization(ROASTERY)));
  expect(field()).toHaveProperty('value', '');
});

it('finds the site that a lost answer was about', async () => {
  app = await openScreen('CreateNetwork');
  const made = () => app.cloud.world.networks.filter(({ name }) => name === 'Pier');
  await screen.findByText('Harbour Street Café');
  fireEvent.change(screen.getByTestId('CREATE_SITE.NAME'), { target: { value: 'Pier' } });
  // The site is created, but the app gets an error in place of the answer.
  app.cloud.faults.add({ kind: 'lostAnswer', path: '*/create_network', count: 1 });
  await press('Create new site');
  await press('OK');
  expect(made()).toHaveLength(1);

  // The same name is sent again. The app has to recognise the site from the first try and report
  // it as created, not complain that the name is taken.
  await press('Create new site');
  await screen.findByText(/^Pier has been created/);
  await press('OK');
});
