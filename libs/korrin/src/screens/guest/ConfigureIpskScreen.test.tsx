// @vitest-environment jsdom

import { CAFE } from '@cloud/world/business';
import { blankSsid } from '@cloud/world/wireless';
import { queryClient } from '@korrin/api/queries';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import './ConfigureIpskScreen';

let app: Awaited<ReturnType<typeof openScreen>>;
// The faked date and the query defaults are global, so both are reset after every test, including
// those that don't touch them. Otherwise they would leak into the next one.
afterEach(async () => {
  vi.useRealTimers();
  queryClient.setDefaultOptions({});
  await app.close();
});

/**
 * Takes the callback's type from `openScreen` itself. Its third parameter is optional, hence
 * `NonNullable`.
 */
type Prepare = NonNullable<Parameters<typeof openScreen>[2]>['prepare'];

const ssidNumber = 0;
const bea = { id: '1', name: 'Bea', passphrase: 'latte-macchiato', groupPolicyId: '104' };
/**
 * A function, so that each assertion reads the cloud's present state. The key is the network's id
 * and the Wi-Fi network's number with a space between them.
 */
const passwords = () => app.cloud.world.psks.get(`${CAFE} ${ssidNumber}`);
const policies = () => app.cloud.world.groupPolicies.get(CAFE);

/**
 * Opens the form for a new password, or for an existing one if `ipsk` is given. `prepare` runs
 * after the standard data is in place, so a test can alter that data before the screen reads it.
 */
const open = async (ipsk?: typeof bea & { expiresAt?: Date }, prepare?: Prepare) => {
  app = await openScreen(
    'ConfigureIpsk',
    { ssidNumber, ipsk },
    {
      prepare: async (cloud) => {
        // Copies `bea`, so that tests which alter the cloud's entry leave the constant as it was.
        cloud.world.psks.set(`${CAFE} ${ssidNumber}`, [{ ...bea, expiresAt: '2031-05-01T10:00:00.000Z' }]);
        const limit = (groupPolicyId: string, limitDown: number) => ({
          groupPolicyId,
          name: groupPolicyId,
          bandwidth: { settings: 'custom', bandwidthLimits: { limitUp: limitDown, limitDown } },
        });
        // No policy has the limit 2441, so the first test has to make one.
        cloud.world.groupPolicies.set(CAFE, [limit('104', 4882), limit('105', 4882), limit('106', 244)]);
        await prepare?.(cloud);
      },
    },
  );
  await screen.findByText('Limitations');
  await waitFor(() => expect(screen.queryByTestId('KVO_SPINNER')).toBeNull());
};
const type = (placeholder: string, value: string) =>
  fireEvent.change(screen.getByPlaceholderText(placeholder), { target: { value } });
/**
 * The screen closes after the success message is confirmed, so the message has to be answered
 * first.
 */
const hearThat = async (text: string) => {
  await screen.findByText(text);
  await press('OK');
  await waitFor(() => expect(app.isOpen()).toBe(false));
};
const slider = () => screen.getByRole<HTMLInputElement>('slider');

it('makes the limit that a new password needs, once, and keeps what the cloud refused', async () => {
  await open();
  // Nothing has been typed, and a new password needs both a name and a passphrase.
  expect(screen.getByRole('button', { name: 'Save' })).toHaveProperty('disabled', true);
  type('Write Name', 'Cem');
  // Five characters, three short of the minimum, so the form's own check refuses it.
  type('Write Password', 'latte');
  await press('Save');
  await screen.findByText(/^The password must be at least 8 characters long/);
  await press('OK');
  // Long enough, but Bea has it already, so this time the refusal comes from the cloud. The
  // limit's policy is made before the password, so it exists by then.
  type('Write Password', bea.passphrase);
  fireEvent.change(slider(), { target: { value: '2' } });
  await press('Save');
  await screen.findByText('Passphrase has already been taken');
  await press('OK');
  type('Write Password', 'flat-white');
  await press('Save');
  await hearThat('Your unique password has been created!');
  // Three policies were set up, so the rest were made by the screen. A single one shows that the
  // last try reused the policy from the refused one.
  const made = policies()?.slice(3);
  expect(made).toMatchObject([
    { name: 'Usage limit - 2.5 Mb', bandwidth: { bandwidthLimits: { limitUp: 2441, limitDown: 2441 } } },
  ]);
  expect(passwords()?.[1]).toMatchObject({ name: 'Cem', groupPolicyId: made?.[0].groupPolicyId });
  // A new password without an end is sent without this field, whereas a changed one gets null.
  expect(passwords()?.[1]).not.toHaveProperty('expiresAt');
});

it('lets no password end at once, nor never where its user wants an end', async () => {
  // Fakes `Date` alone, so that the waiting helpers keep running on real timers. Months count from
  // 0, so this is 1 May, 14:11.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2030, 4, 1, 14, 11) });
  await open();
  type('Write Name', 'Painter');
  type('Write Password', 'wet-paint');
  fireEvent.click(screen.getByRole('switch', { name: 'Automatically Delete' }));
  // The proposal for 14:11: rounding down gives 14:00, which has passed, so it becomes 15:00, and
  // seven days later is 8 May.
  await press('Expiration, 05/08/30 15:00');
  const field = screen.getByLabelText('Expiration', { selector: 'input' });
  // 14:30 is rounded down to 14:00, which is before 14:11, so the password ends at 15:00 on the
  // same day.
  fireEvent.change(field, { target: { value: '2030-05-01T14:30' } });
  fireEvent.click(screen.getByTestId('DATE_PICKER.CONFIRM'));
  await press('Save');
  await hearThat('Your unique password has been created!');
  const expiresAt = new Date(2030, 4, 1, 15).toISOString();
  expect(passwords()?.[1]).toMatchObject({ name: 'Painter', expiresAt });
});

it('changes the password as the cloud has it, and takes its end away', async () => {
  // The cloud's entry differs from the `bea` that the screen is opened with, as if the list had
  // been outdated.
  await open(bea, ({ world }) => {
    Object.assign(world.psks.get(`${CAFE} ${ssidNumber}`)?.[0] ?? {}, { passphrase: 'changed-elsewhere' });
  });
  // The limit of policy 104, 4882, is the slider's step 3.
  expect(slider().value).toBe('3');
  fireEvent.click(screen.getByRole('switch', { name: 'Automatically Delete' }));
  await press('Save');
  await hearThat('Your unique password has been updated!');
  // The passphrase is the cloud's, not the one handed to the screen, and null removes the end.
  expect(passwords()).toEqual([{ ...bea, passphrase: 'changed-elsewhere', expiresAt: null }]);
});

it('leaves what a colleague changed while the screen was open', async () => {
  await open(bea);
  // Changed after the form was filled, so the save has to apply the new name to the current entry
  // instead of sending all the fields it shows.
  Object.assign(passwords()?.[0] ?? {}, { passphrase: 'changed-meanwhile', groupPolicyId: '106' });
  type('Write Name', 'Beatrice');
  await press('Save');
  await hearThat('Your unique password has been updated!');
  expect(passwords()).toMatchObject([
    { name: 'Beatrice', passphrase: 'changed-meanwhile', groupPolicyId: '106' },
  ]);
});

it('does not slow anybody down with a new name while the limits are not known', async () => {
  // Without retries, the refused request for the policies fails at once, with no waiting between
  // tries.
  queryClient.setDefaultOptions({ queries: { retry: false } });
  await open(bea, ({ faults }) => {
    faults.add({ kind: 'refuse', path: '*/groupPolicies' });
  });
  type('Write Name', 'Beatrice');
  await press('Save');
  await hearThat('Your unique password has been updated!');
  // The slider stands at 0 because the stored limit is unknown. Saving that position would replace
  // Bea's policy, though the user never moved it.
  expect(passwords()).toMatchObject([{ name: 'Beatrice', groupPolicyId: bea.groupPolicyId }]);
});

it('ends a password', async () => {
  await open(bea);
  type('Write Name', 'Beatrice');
  await press('Delete Password');
  // The question uses the name in the draft, even though it hasn't been saved.
  await press('Delete Beatrice?');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(passwords()).toEqual([]);
});

it('gives nobody a password to a network that somebody has deleted', async () => {
  await open();
  type('Write Name', 'Painter');
  type('Write Password', 'wet-paint');
  // Blanks the network after the form has opened, so the check made during the save has to notice
  // it.
  Object.assign(app.cloud.world.ssids.get(CAFE)?.[ssidNumber] ?? {}, blankSsid(ssidNumber));
  await press('Save');
  await screen.findByText('This WiFi network no longer exists.');
  await press('OK');
  expect(passwords()).toHaveLength(1);
});

it('keeps the last password of a network that nobody joins without one', async () => {
  await open(bea, ({ world }) => {
    // In this mode, nobody can join without a personal password, so the last one has to stay.
    Object.assign(world.ssids.get(CAFE)?.[ssidNumber] ?? {}, { authMode: 'ipsk-without-radius' });
  });
  await press('Delete Password');
  await press('Delete Bea?');
  await screen.findByText('Please add at least one unique passphrase for this configuration.');
  await press('OK');
  expect(passwords()).toHaveLength(1);
});

it('saves what was changed after the answer to an earlier try was lost', async () => {
  await open();
  type('Write Name', 'Painter');
  type('Write Password', 'wet-paint');
  // The cloud creates the password, but the screen never hears of it and treats the save as
  // failed.
  app.cloud.faults.add({ kind: 'lostAnswer', method: 'POST', path: '*/identityPsks', count: 1 });
  await press('Save');
  await press('OK');
  expect(passwords()).toHaveLength(2);
  // A change between the two tries: finding the password already made isn't enough, it also has to
  // be updated with the new end.
  fireEvent.click(screen.getByRole('switch', { name: 'Automatically Delete' }));
  await press('Save');
  await hearThat('Your unique password has been created!');
  // Still two entries, so the second save updated the password instead of creating it again.
  expect(passwords()).toMatchObject([bea, { name: 'Painter', expiresAt: expect.any(String) }]);
});
