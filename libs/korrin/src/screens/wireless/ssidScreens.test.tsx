// @vitest-environment jsdom

import { CAFE } from '@cloud/world/business';
import { blankSsid } from '@cloud/world/wireless';
import { getSsids, setSsid } from '@korrin/store/actions/ssids';
import { slimSsidsByIdSelector } from '@korrin/store/selectors/ssids';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import '../onboarding/SSIDShareScreen';
import './CreateSSIDScreen';
import './NATBridgeScreen';
import './SSIDConfigureScreen';
import './SSIDDetailsScreen';
import './SSIDsListScreen';

/**
 * Each test opens one screen and keeps it here for the hook below to close. A second screen opened
 * in the same test would replace the first, which would then stay open.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

/**
 * Reads the store anew at each call, so it can be polled inside `waitFor`. It gives `undefined`
 * for a number that the store has no network for, which is how the tests recognise a deleted one.
 */
const stored = (ssidNumber: number) => slimSsidsByIdSelector(store.getState())[ssidNumber];
const isOn = (name: string) => screen.getByRole<HTMLInputElement>('switch', { name }).checked;
/**
 * Also passes at once if no spinner has been drawn yet, so some tests wait for a text of the
 * screen first.
 */
const untilIdle = () => waitFor(() => expect(screen.queryByTestId('KVO_SPINNER')).toBeNull());

it('lists the networks that are on first, and lets one be chosen for a setting', async () => {
  app = await openScreen(
    'SSIDsList',
    { detailsScreenOverride: { name: 'NATBridge' } },
    {
      prepare: ({ world }) => {
        // Turns off the first network of every site before the screen reads them, so that the
        // order by state differs from the order by number.
        for (const ssids of world.ssids.values()) ssids[0].enabled = false;
      },
    },
  );
  // The names below are read once, without waiting, so the store must have the changed network by
  // then.
  await waitFor(() => expect(stored(0)?.enabled).toBe(false));
  const names = screen.getAllByText(/Fernhill|Terrace/).map(({ textContent }) => textContent);
  // `Fernhill Staff` has number 0 but comes last because it is off, after `Terrace Till` with
  // number 2.
  expect(names).toEqual(['Fernhill Guests', 'Terrace Till', 'Fernhill Staff']);
  fireEvent.click(screen.getByText('Terrace Till'));
  // `detailsScreenOverride` decides which screen a tap opens, and that screen gets both the number
  // and the name of the network.
  expect(app.opened).toEqual([
    expect.objectContaining({ name: 'NATBridge', params: { ssidNumber: 2, ssidName: 'Terrace Till' } }),
  ]);
});

it('keeps guests out of the shop, shows no state that the cloud refused, and no name twice', async () => {
  app = await openScreen('SSIDConfigure', { ssidNumber: 0 });
  await screen.findByText('Fernhill Staff');
  await untilIdle();
  // One press has to change several fields together: the guest flag, the NAT addressing and
  // `c2cEnabled`. The password is checked as well, since it must be there afterwards.
  fireEvent.click(screen.getByRole('switch', { name: 'Guest network' }));
  await waitFor(() =>
    expect(stored(0)).toMatchObject({
      isGuestNetwork: true,
      ipAssignmentMode: 'NAT mode',
      c2cEnabled: false,
      psk: 'crema-and-crumb',
    }),
  );
  // The fault below refuses just one PUT. If the guest setting were still being saved, that
  // request could use it up in place of the next one.
  await untilIdle();

  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', count: 1, errors: ['Not now'] });
  fireEvent.click(screen.getByRole('switch', { name: 'Active' }));
  await screen.findByText('Not now');
  // The press asked for the network to be turned off. As the cloud refused, the switch must still
  // show it as on.
  expect(isOn('Active')).toBe(true);
  await press('OK');

  await press('Edit network name');
  // An unused slot is named after its number plus one: slot 4 is `Unconfigured SSID 5` in the
  // tests below, so this is the name of slot 3 and counts as taken.
  fireEvent.change(screen.getByDisplayValue('Fernhill Staff'), { target: { value: 'Unconfigured SSID 4' } });
  await press('Save');
  await screen.findByText('You cannot use the same network name for more than one network.');
  expect(stored(0)?.name).toBe('Fernhill Staff');
});

it('moves a network into another mode only once the cloud has done so', async () => {
  app = await openScreen('NATBridge', { ssidNumber: 0, ssidName: 'Fernhill Staff' });
  // Reads `aria-checked`, which holds the text 'true' or 'false', so it is compared as a string.
  const isChosen = (name: string) =>
    screen.getByRole('radio', { name }).getAttribute('aria-checked') === 'true';
  await waitFor(() => expect(isChosen('Bridge')).toBe(true));
  await untilIdle();
  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', count: 1, errors: ['Not now'] });
  fireEvent.click(screen.getByRole('radio', { name: 'NAT' }));
  // Runs straight after the click, before the cloud can have answered. A screen that showed the
  // new choice ahead of the answer would fail here.
  expect(isChosen('Bridge')).toBe(true);
  await screen.findByText('Not now');
  await press('OK');
  // The single refusal is used up, so the same press now gets through.
  fireEvent.click(screen.getByRole('radio', { name: 'NAT' }));
  await waitFor(() => expect(isChosen('NAT')).toBe(true));
});

it('creates one network, however often Save is pressed', async () => {
  app = await openScreen('CreateSSID');
  await untilIdle();
  const password = await screen.findByPlaceholderText('Minimum 8 characters');
  // Five characters are under the minimum of eight, so Save has to end in a message and leave the
  // form open for another try.
  fireEvent.change(password, { target: { value: 'short' } });
  await press('Save');
  await screen.findByText(/must be at least 8 characters/);
  await press('OK');
  fireEvent.change(password, { target: { value: 'oat-milk-only' } });
  const save = screen.getByRole('button', { name: 'Save' });
  // The two clicks follow each other without an `await`, so the second arrives while the first is
  // still being saved.
  fireEvent.click(save);
  fireEvent.click(save);
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(stored(3)).toMatchObject({ authMode: 'psk', psk: 'oat-milk-only', enabled: true });
  const slots = [...app.cloud.world.ssids.values()].find(([{ name }]) => name === 'Fernhill Staff');
  // Slot 3 has taken the new network. Slot 4 still bears its unused name, which shows that the
  // second click created nothing.
  expect(slots?.[4].name).toBe('Unconfigured SSID 5');
});

it('finds the network in the last free place that it has made without hearing of it', async () => {
  app = await openScreen('CreateSSID');
  await untilIdle();
  // The cloud carries out this PUT, but the app gets no answer, so slot 3 is filled while the
  // store knows nothing of it.
  app.cloud.faults.add({ kind: 'lostAnswer', method: 'PUT', count: 1 });
  await press('Save');
  await waitFor(() => expect(stored(3)).toBeUndefined());
  await press('OK');
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  const names = app.cloud.world.ssids.get(CAFE)?.map(({ name }) => name);
  // Slots 3 and 4 after the second Save: the network is there once, and the next slot is still
  // unused. A retry that simply took another free slot would have filled both.
  expect(names?.slice(3, 5)).toEqual([expect.stringContaining('WiFi'), 'Unconfigured SSID 5']);
});

it.each(['SSIDDetails', 'SSIDConfigure'] as const)(
  'says in %s that somebody has deleted the network, and changes its slot no more',
  async (name) => {
    app = await openScreen(name, { ssidNumber: 2 });
    await screen.findByText('Terrace Till');
    const [, , till] = app.cloud.world.ssids.get(CAFE) ?? [];
    // Overwrites the cloud's own object in place, without telling the store, which goes on holding
    // the network as it was.
    Object.assign(till, blankSsid(2));
    await expect(store.dispatch(setSsid(CAFE, { number: 2, enabled: true }))).rejects.toThrow(
      'no longer exists',
    );
    // The rejected change asked for `enabled: true`, so the slot must still match a blank one in
    // every field.
    expect(till).toMatchObject(blankSsid(2));
    await screen.findByText('This WiFi network no longer exists.');
    await press('Close');
    await waitFor(() => expect(app.isOpen()).toBe(false));
  },
);

it('hands a set-up flow one next step when its user would rather connect later', async () => {
  const onboardingCallback = vi.fn();
  const stepObject = { primaryNextStep: 'joined', notConnectedNextStep: 'not joined' };
  app = await openScreen('CreateSSID', { onboardingCallback, stepObject });
  await untilIdle();
  // In a set-up flow the form doesn't offer the guest setting, and the network is created with it
  // off, as the last line checks.
  expect(screen.queryByText('Guest network')).toBeNull();
  await press('Create and connect');
  const later = await screen.findByRole('button', { name: 'Connect later' });
  expect(screen.queryByRole('button', { name: 'Cancel' })).toBeNull();
  // Both clicks hit the same button before the screen has closed, yet the flow may be moved on
  // only once, with `notConnectedNextStep`.
  fireEvent.click(later);
  fireEvent.click(later);
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(onboardingCallback).toHaveBeenCalledExactlyOnceWith('not joined');
  // No password was typed, so the network is an open one.
  expect(stored(3)).toMatchObject({ authMode: 'open', isGuestNetwork: false });
});

it('stays with a network that could not be deleted, and leaves one that was', async () => {
  app = await openScreen('SSIDDetails', { ssidNumber: 0 });
  await screen.findByText('Fernhill Staff');
  // The path limits the fault to the request that resets the slot, so reading the networks still
  // works.
  app.cloud.faults.add({ kind: 'refuse', path: '*/reset', count: 1, errors: ['Not now'] });
  const remove = async () => {
    await press('Delete network');
    // The page's button and the one that confirms have the same name. The last in document order
    // is taken as the confirming one.
    fireEvent.click((await screen.findAllByRole('button', { name: 'Delete network' })).at(-1) as HTMLElement);
  };
  await remove();
  await screen.findByText('Not now');
  await press('OK');
  expect(app.isOpen()).toBe(true);
  await remove();
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(stored(0)).toBeUndefined();
});

it('gives guests the password that counts now, and no code as long as that is unknown', async () => {
  const params = { name: 'Fernhill Staff', encryptionMode: 'wpa', ssid: { number: 0 } };
  app = await openScreen('SSIDShare', params, {
    prepare: async ({ faults, world }) => {
      // The order matters: the store first loads the old password, then the cloud gets a new one,
      // and only then is the fault added. Added earlier, it would be used up by this load and not
      // by the screen's own.
      await store.dispatch(getSsids(CAFE));
      const [staff] = world.ssids.get(CAFE) ?? [];
      staff.psk = 'set by a colleague';
      faults.add({ kind: 'refuse', path: '*/wireless/ssids', count: 1 });
    },
  });
  const retry = await screen.findByText('Retry');
  // The store does hold a password by now, but an outdated one, so no code may be drawn from it.
  expect(screen.queryByTestId('WIFI_CODE')).toBeNull();
  fireEvent.click(retry);
  const code = async () => (await screen.findByTestId('WIFI_CODE')).innerHTML;
  const before = await code();
  await act(async () => void (await store.dispatch(getSsids(CAFE))));
  // Loading the networks again changes nothing, so the code after Retry was already made from the
  // colleague's password.
  expect(await code()).toBe(before);
  await act(async () => void (await store.dispatch(setSsid(CAFE, { number: 0, psk: 'changed-since' }))));
  expect(await code()).not.toBe(before);
});
