// @vitest-environment jsdom

import { CAFE, KIOSK } from '@cloud/world/business';
import { queryClient } from '@korrin/api/queries';
import { useSsids } from '@korrin/api/resources/ssids';
import { afterExitQuestions, noteExitQuestion } from '@korrin/domain/exitQuestions';
import { navRef } from '@korrin/domain/navRef';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { getSsids } from '@korrin/store/actions/ssids';
import { currentNetworkState, getPendingAppLink } from '@korrin/store/selectors/root';
import { slimSsidsSelector } from '@korrin/store/selectors/ssids';
import { store } from '@korrin/store/store';
import { QueryObserver } from '@tanstack/react-query';
import { openNewerScreen, openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import './newer/AddSSIDScreen';
import './SSIDPasswordScreen';
import './SSIDSchedulesScreen';

let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

type Cloud = typeof app.cloud;

/**
 * Waits until no spinner is shown. It passes at once if there is none yet, so the tests first wait
 * for something that the screen shows.
 */
const untilIdle = () => waitFor(() => expect(screen.queryByTestId('KVO_SPINNER')).toBeNull());
/**
 * Finds the site by a part of its name. Without a match the id is '', under which the lookups
 * below find nothing.
 */
const cafe = ({ world }: Cloud) => world.networks.find(({ name }) => name.includes('Café'))?.id ?? '';
const isChosen = (name: string) =>
  screen.getByRole('radio', { name }).getAttribute('aria-checked') === 'true';

// The ranges count seconds from the start of Sunday. 118,800 is 86,400 + 32,400, which is Monday
// at 9:00 am, and 136,800 is Monday at 2:00 pm. Two breaks in one day are more than the screen can
// edit, so it only lists them.
it('keeps the breaks of a day that it cannot edit, and saves the change of another day alone', async () => {
  const breaks = [
    { start: 118_800, end: 122_400 },
    { start: 136_800, end: 140_400 },
  ];
  // Gives the object that the simulated cloud itself holds, so changing it changes the cloud
  // without a request.
  const kept = (cloud: Cloud) =>
    cloud.world.settings.get(`/api/v1/networks/${cafe(cloud)}/wireless/ssids/0/schedules`);
  app = await openScreen(
    'SSIDSchedules',
    { ssidNumber: 0 },
    {
      prepare: (cloud) => {
        cloud.world.settings.set(`/api/v1/networks/${cafe(cloud)}/wireless/ssids/0/schedules`, {
          enabled: true,
          rangesInSeconds: breaks,
        });
      },
    },
  );
  await screen.findByText('Unavailable: 9:00 am - 10:00 am, 2:00 pm - 3:00 pm');
  // Nothing has been changed yet, so there is nothing to save.
  expect(screen.getByRole('button', { name: 'Save' })).toHaveProperty('disabled', true);
  // The first of these tabs belongs to Sunday, which becomes the range from 0 to 86,400.
  fireEvent.click(screen.getAllByRole('tab', { name: 'Unavailable' })[0]);
  // Meanwhile, another administrator adds Friday to the times when the network is off.
  const friday = { start: 432_000, end: 518_400 };
  Object.assign(kept(app.cloud) ?? {}, { rangesInSeconds: [...breaks, friday] });
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // Friday was added after the screen had read the schedule. It survives only if the save puts
  // Sunday's change into the cloud's present ranges instead of sending back the ones that were
  // read.
  expect(kept(app.cloud)).toMatchObject({ rangesInSeconds: [{ start: 0, end: 86_400 }, ...breaks, friday] });
});

it('leaves a password that a colleague has changed meanwhile', async () => {
  app = await openScreen(
    'SSIDPassword',
    { ssidNumber: 0 },
    {
      // The console also accepts a key instead of a password. The app must accept it as long as it's unchanged.
      prepare: async (cloud) => {
        // 'a1' repeated 32 times gives 64 characters, the length of a key in hexadecimal digits.
        Object.assign(cloud.world.ssids.get(cafe(cloud))?.[0] ?? {}, { psk: 'a1'.repeat(32) });
        // Brings the key into the store before the screen opens, so that the form starts from it.
        await store.dispatch(getSsids(cafe(cloud)));
      },
    },
  );
  await screen.findByRole('radio', { name: 'Password' });
  // The form must have finished loading before the password changes in the cloud. Otherwise it
  // could read the colleague's password as its starting value, and there would be no conflict to
  // test.
  await untilIdle();
  const [ssid] = app.cloud.world.ssids.get(cafe(app.cloud)) ?? [];
  ssid.psk = 'set by a colleague';
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // The user has typed nothing, so saving must not send the old key back over the newer password.
  expect(ssid.psk).toBe('set by a colleague');
});

it('tells of a password that a colleague has changed before it sets another one', async () => {
  app = await openScreen('SSIDPassword', { ssidNumber: 0 });
  const field = await screen.findByLabelText('Password', { selector: 'input[type=password]' });
  await untilIdle();
  // Unlike in the test above, the user has typed a password, so the two changes collide and the
  // user has to decide.
  fireEvent.change(field, { target: { value: 'oat-milk-only' } });
  const [ssid] = app.cloud.world.ssids.get(cafe(app.cloud)) ?? [];
  ssid.psk = 'set by a colleague';
  await press('Save');
  await screen.findByText(/in the meantime/);
  // The first attempt only warns and must leave the cloud as it is.
  expect(ssid.psk).toBe('set by a colleague');
  await press('OK');
  // Saving again after the warning counts as consent, so this time the typed password replaces the
  // colleague's.
  await press('Save');
  await waitFor(() => expect(ssid.psk).toBe('oat-milk-only'));
});

it('offers passwords of single persons only where all access points know them', async () => {
  app = await openScreen('SSIDPassword', { ssidNumber: 0 });
  await screen.findByRole('radio', { name: 'Password' });
  await untilIdle();
  fireEvent.click(screen.getByRole('radio', { name: 'Unique Passwords' }));
  await screen.findByText(/Only QW17\/QW67 Access Points/);
  // The refused choice must not stick: the message appears and the selection stays where it was.
  expect(isChosen('Password')).toBe(true);

  // Seven digits and a space make exactly 8 characters. That meets the usual minimum, but a
  // password that ends in a space needs more than 8.
  fireEvent.change(screen.getByPlaceholderText('Minimum 8 characters'), { target: { value: '1234567 ' } });
  await press('Save');
  await screen.findByText('The password must be longer than 8 characters to end in a space');
  await press('OK');
  // Choosing an open network makes the faulty password irrelevant, so the same form can now be
  // saved.
  fireEvent.click(screen.getByRole('radio', { name: 'Open' }));
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(slimSsidsSelector(store.getState())[0].authMode).toBe('open');
});

/**
 * Gives every access point a model that knows personal passwords, and stores two of them for the
 * first network of the café.
 */
const withPersonalPasswords = (cloud: Cloud) => {
  for (const device of cloud.world.devices) if (device.productType === 'wireless') device.model = 'QW17';
  const psk = (id: string, name: string) => ({ id, name, passphrase: `latte-${name}`, groupPolicyId: '100' });
  // The key joins the site's id and the slot number with a space. Only slot 0 gets passwords, so
  // slot 1 can serve as the network that has none.
  cloud.world.psks.set(`${cafe(cloud)} 0`, [psk('1', 'Bea'), psk('2', 'Cem')]);
};

it('opens no network whose users have passwords of their own, though an access point does not know them', async () => {
  const prepare = async (cloud: Cloud) => {
    withPersonalPasswords(cloud);
    const accessPoint = cloud.world.devices.find(({ productType }) => productType === 'wireless');
    // Has to come after `withPersonalPasswords`, which sets the model of all access points. One
    // older model among them is enough for the message.
    Object.assign(accessPoint ?? {}, { model: 'QW15' });
    Object.assign(cloud.world.ssids.get(cafe(cloud))?.[0] ?? {}, { authMode: 'ipsk-without-radius' });
    await store.dispatch(getSsids(cafe(cloud)));
  };
  app = await openScreen('SSIDPassword', { ssidNumber: 0 }, { prepare });
  await screen.findByText(/Only QW17\/QW67 Access Points/);
  await untilIdle();
  // The message alone must not change the choice: switching to another mode here would take the
  // network's users off their own passwords.
  expect(isChosen('Unique Passwords')).toBe(true);
  // Whoever has touched another choice can return.
  fireEvent.click(screen.getByRole('radio', { name: 'Open' }));
  fireEvent.click(screen.getByRole('radio', { name: 'Unique Passwords' }));
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(app.cloud.world.ssids.get(cafe(app.cloud))?.[0].authMode).toBe('ipsk-without-radius');
});

it('wants a password before it is one for each person', async () => {
  // Slot 1 has no personal passwords, while the access points would support them, so only the
  // missing password can stop the save.
  app = await openScreen('SSIDPassword', { ssidNumber: 1 }, { prepare: withPersonalPasswords });
  await screen.findByRole('radio', { name: 'Unique Passwords' });
  await untilIdle();
  fireEvent.click(screen.getByRole('radio', { name: 'Unique Passwords' }));
  await press('Save');
  await screen.findByText('Please add at least one unique passphrase for this configuration.');
  expect(app.isOpen()).toBe(true);
});

it('shows the password of one person without those of the others, and opens it', async () => {
  app = await openScreen('SSIDPassword', { ssidNumber: 0 }, { prepare: withPersonalPasswords });
  await screen.findByRole('radio', { name: 'Unique Passwords' });
  await untilIdle();
  fireEvent.click(screen.getByRole('radio', { name: 'Unique Passwords' }));
  await screen.findByText('Cem');
  // The first button belongs to Bea, whose password is the first in the list. Cem's must stay
  // hidden.
  fireEvent.click(screen.getAllByTestId('REVEAL_PASSWORD_BUTTON')[0]);
  expect(screen.getByText('latte-Bea')).toBeTruthy();
  expect(screen.queryByText('latte-Cem')).toBeNull();
  fireEvent.click(screen.getByText('Cem'));
  // The opened page gets the entry that was pressed, with the id '2', and not the one that was
  // revealed before.
  expect(app.opened).toMatchObject([
    { name: 'ConfigureIpsk', params: { ssidNumber: 0, ipsk: { id: '2', name: 'Cem' } } },
  ]);
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(slimSsidsSelector(store.getState())[0].authMode).toBe('ipsk-without-radius');
});

// The second attempt has to recognise the network that the first one made, although the app never
// heard that it succeeded.
it('makes a network once when the connection was lost right after it, and no second of the same name', async () => {
  const names = () => app.cloud.world.ssids.get(cafe(app.cloud))?.map(({ name }) => name);
  app = await openNewerScreen('AddSsid');
  const save = async (name: string) => {
    fireEvent.change(await screen.findByPlaceholderText('Write Name'), { target: { value: name } });
    await press('Save');
  };
  fireEvent.click(await screen.findByRole('radio', { name: /Café/ }));
  // The café's first network already has this name.
  await save('Fernhill Staff');
  await screen.findByText('You cannot use the same network name for more than one network.');
  await press('OK');
  // The cloud carries out the change, but its answer doesn't arrive.
  app.cloud.faults.add({ kind: 'lostAnswer', method: 'PUT', count: 1 });
  // Lets the first request through, which looks for a free slot. Only the later ones fail.
  app.cloud.faults.add({ kind: 'slow', method: 'GET', path: '*/ssids/', delay: 0, count: 1 });
  // Keeps the app from looking up whether the network was made, so the first attempt ends in an
  // error. The returned function removes this fault again.
  const reconnect = app.cloud.faults.add({ kind: 'cut', method: 'GET', path: '*/ssids/' });
  await save('Terrace');
  await screen.findByText('Network error');
  reconnect();
  await press('OK');
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // These are the slots 2 to 4. Slot 3 holds the new network and slot 4 is still free, which shows
  // that the second attempt didn't take another slot.
  expect(names()?.slice(2, 5)).toEqual(['Terrace Till', 'Terrace', 'Unconfigured SSID 5']);
});

/**
 * Fills in the form but leaves saving to the caller, since the tests differ in how and when they
 * save. `getByRole` throws unless the form has exactly one switch.
 */
const addOpenNetwork = async () => {
  fireEvent.change(await screen.findByPlaceholderText('Write Name'), { target: { value: 'Terrace' } });
  fireEvent.click(await screen.findByRole('radio', { name: /Café/ }));
  fireEvent.click(screen.getByRole('switch'));
};
/**
 * The empty objects match whatever the lower two routes are, but the number of routes must be
 * three, with the password page on top.
 */
const passwordPage = [
  { name: 'ConfigureTab', params: { state: { routes: [{}, {}, { name: 'PasswordSettings' }] } } },
];

// The kiosk's answer takes 60 seconds, far longer than `waitFor` waits by default. The test fails
// if the app waits for every site before it opens the page.
it('adds a network and opens its password page without waiting for the other sites', async () => {
  app = await openNewerScreen('AddSsid', undefined, {
    prepare: ({ faults }) =>
      void faults.add({ kind: 'slow', path: `*/${KIOSK}/wireless/ssids*`, delay: 60_000 }),
  });
  await addOpenNetwork();
  await press('Save');
  await waitFor(() => expect(app.opened).toMatchObject(passwordPage));
});

// Each case saves the form in its own way and may hand `move` to `afterExitQuestions` as the
// journey that the user had begun. The password page must open in all of them, and `move` must not
// run.
it.each([
  [
    'its answer was lost',
    async () => {
      app.cloud.faults.add({ kind: 'lostAnswer', method: 'PUT', count: 1 });
      await press('Save');
    },
  ],
  [
    'its form was left meanwhile',
    async () => {
      // The delay of 300 ms keeps the request under way while the form is closed.
      app.cloud.faults.add({ kind: 'slow', method: 'PUT', delay: 300, count: 1 });
      await press('Save');
      await act(async () => navRef.goBack());
      expect(app.isOpen()).toBe(false);
    },
  ],
  [
    'its user was asked about another form just then',
    async (move: () => void) => {
      app.cloud.faults.add({ kind: 'slow', method: 'PUT', delay: 300, count: 1 });
      await press('Save');
      await act(async () => navRef.goBack());
      // This question takes 1500 ms to be answered and the request only 300 ms, so the network is
      // made while the user is still being asked. The question must be noted before `move` is
      // handed over, or there would be nothing to wait for.
      const forget = noteExitQuestion(() => new Promise((stay) => setTimeout(stay, 1500)));
      afterExitQuestions(move);
      forget();
    },
  ],
  [
    'it was saved on the way to another site',
    async (move: () => void) => {
      // Leaving the filled-in form brings up the warning, whose own Save button is the last one on
      // the screen.
      await act(async () => navRef.navigate('Start'));
      afterExitQuestions(move);
      await screen.findByText('Warning');
      fireEvent.click(screen.getAllByRole('button', { name: 'Save' }).slice(-1)[0]);
      // The user was on the way to another site, so an alert names the site of the new Wi-Fi network.
      await screen.findByText('Change site');
      await press('OK');
    },
  ],
])('opens the password page of a new network though %s', async (_, save) => {
  app = await openNewerScreen('AddSsid');
  await addOpenNetwork();
  const move = vi.fn();
  await save(move);
  await waitFor(() => expect(app.opened).toMatchObject(passwordPage));
  expect(move).not.toHaveBeenCalled();
});

/**
 * Sets the current site before the form opens. Whether the chosen site differs from it decides if
 * the user is asked to change site.
 */
const openAt = (networkId: string | null) =>
  openNewerScreen('AddSsid', undefined, {
    prepare: () => void store.dispatch(setCurrentNetwork(networkId)),
  });

// The current site is the kiosk and the new network belongs to the café, so saving brings up the
// question.
it('asks nobody to another site once the session has ended', async () => {
  app = await openAt(KIOSK);
  await addOpenNetwork();
  await press('Save');
  await screen.findByText('Change site');
  // Wipes the store while the question is still open, so that the OK comes after the end of the
  // session.
  act(() => void store.dispatch({ type: 'WIPE_REDUX' }));
  await press('OK');
  await waitFor(() => expect(screen.queryByText('Change site')).toBeNull());
  // Lets the remaining promise callbacks run. Without it, a link stored slightly later would
  // escape the check below.
  await act(async () => {});
  expect(getPendingAppLink(store.getState())).toBeUndefined();
});

it('shows a new network in the lists, though they could not be read right after it', async () => {
  app = await openAt(CAFE);
  const place = { networkId: CAFE };
  // Watches the same query key as the app's list of this site, so the test sees what a screen with
  // that list would show.
  const list = new QueryObserver(queryClient, {
    queryKey: useSsids.queryKey(place),
    queryFn: useSsids.queryFn(place),
  });
  // Without a subscriber the observer would not fetch the list or follow its changes.
  const leave = list.subscribe(() => {});
  await addOpenNetwork();
  // The observer's own reading has to be over. It could otherwise use up one of the faults below,
  // each of which counts for a single request.
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  // Lets the first request through, which looks for a free slot. Only the second one fails.
  app.cloud.faults.add({ kind: 'slow', method: 'GET', path: '*/ssids/', delay: 0, count: 1 });
  app.cloud.faults.add({ kind: 'refuse', method: 'GET', path: '*/ssids/', count: 1 });
  await press('Save');
  // The reading after the save was refused, so the new name has to get into the list without that
  // answer.
  await waitFor(() =>
    expect(list.getCurrentResult().data).toContainEqual(expect.objectContaining({ name: 'Terrace' })),
  );
  leave();
});

it('says to which site the password page of a new network leads', async () => {
  app = await openAt(CAFE);
  const here = currentNetworkState(store.getState());
  fireEvent.change(await screen.findByPlaceholderText('Write Name'), { target: { value: 'Platform' } });
  fireEvent.click(await screen.findByRole('radio', { name: 'Station kiosk' }));
  fireEvent.click(screen.getByRole('switch'));
  await press('Save');
  await screen.findByText('Change site');
  // Saving alone must not move the user to the other site. Only the OK below does.
  expect(currentNetworkState(store.getState())).toBe(here);
  await press('OK');
  const kiosk = app.cloud.world.networks.find(({ name }) => name === 'Station kiosk');
  await waitFor(() => expect(currentNetworkState(store.getState())).toBe(kiosk?.id));
});

// After a lost answer, the app may take an existing network of the same name for its own. This
// network resembles one the app has made, but it is switched off, so the name must count as taken.
it("never takes somebody else's open network for one that it has made", async () => {
  app = await openNewerScreen('AddSsid', undefined, {
    prepare: (cloud) => {
      const [, guests] = cloud.world.ssids.get(cafe(cloud)) ?? [];
      Object.assign(guests, { name: 'Garden', enabled: false, authMode: 'open' });
    },
  });
  fireEvent.change(await screen.findByPlaceholderText('Write Name'), { target: { value: 'Garden' } });
  fireEvent.click(await screen.findByRole('radio', { name: /Café/ }));
  await press('Save');
  await screen.findByText('You cannot use the same network name for more than one network.');
});

it('creates a network in the first free slot, and none on a full site', async () => {
  app = await openNewerScreen('AddSsid', undefined, {
    prepare: (cloud) => {
      const [, second, third] = cloud.world.ssids.get(cafe(cloud)) ?? [];
      // A name that a user has chosen, though it sounds like that of a free slot.
      Object.assign(second, { name: 'My Unconfigured SSID 2' });
      // Frees slot 2. It is the first free one, because the name in slot 1 only contains the words
      // of a free slot's name.
      Object.assign(third, { name: 'Unconfigured SSID 3' });
      const full = cloud.world.networks.find(({ name }) => name === 'Market stall');
      // Renames every slot of the market stall, so that none is left for a new network.
      for (const ssid of cloud.world.ssids.get(full?.id ?? '') ?? []) ssid.name = `Taken ${ssid.number}`;
    },
  });
  fireEvent.change(await screen.findByPlaceholderText('Write Name'), { target: { value: 'Terrace' } });
  fireEvent.click(await screen.findByRole('radio', { name: 'Market stall' }));
  await press('Save');
  await screen.findByText(/already reached your maximum limit/);
  // The refused form keeps the typed name, so only the site needs to change before the second
  // attempt.
  fireEvent.click(screen.getByRole('radio', { name: /Café/ }));
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  const names = app.cloud.world.ssids.get(cafe(app.cloud))?.map(({ name }) => name);
  // The new network took slot 2, while the similar name in slot 1 and the free slot 3 are
  // untouched.
  expect(names?.slice(0, 4)).toEqual([
    'Fernhill Staff',
    'My Unconfigured SSID 2',
    'Terrace',
    'Unconfigured SSID 4',
  ]);
});
