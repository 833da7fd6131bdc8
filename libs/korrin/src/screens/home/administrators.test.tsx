// @vitest-environment jsdom

import { CAFE } from '@cloud/world/business';
import { queryClient } from '@korrin/api/queries';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './AdminAndAuthUserScreen';
import './InviteAdministratorScreen';
import './ViewAdministratorScreen';

/**
 * Each test assigns its own app, and the hook closes it afterwards. The helpers below read the
 * variable when they are called, so they see the app of the running test.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

/**
 * Sets the whole value with one change event, not key by key.
 */
const type = (testID: string, value: string) =>
  fireEvent.change(screen.getByTestId(testID), { target: { value } });

const noor = 'viewer@fernhill.example';
const recipients = (emails: string[], mobileAdminIds: string[]) => ({
  allAdmins: false,
  snmp: false,
  emails,
  mobileAdminIds,
});
/**
 * Looks into the simulated cloud and not at the screen, so the tests check what was really stored.
 */
const adminCalled = (email: string) => app.cloud.world.admins.find((admin) => admin.email === email);

// Deletes the same administrator twice: the first request is refused and has to leave everything
// as it was, the second goes through.
it('takes a leaving administrator out of the alerts as they are now, and says when the cloud refuses', async () => {
  let adminId = '';
  const switchDown = { type: 'switchDown' as const, enabled: true, filters: { timeout: 5 } };
  app = await openScreen(
    'ViewAdministrator',
    { adminId: '81001' },
    {
      prepare: ({ world, faults }) => {
        // If nobody has the address, the id becomes an empty text, and the check after opening
        // reports it.
        adminId = world.admins.find(({ email }) => email === noor)?.id ?? '';
        world.alertSettings.set(CAFE, {
          alerts: [{ ...switchDown, alertDestinations: recipients([noor], [adminId]) }],
          defaultDestinations: recipients([], []),
        });
        // With `count: 1` the fault is used up by the first attempt.
        faults.add({ kind: 'refuse', method: 'DELETE', path: '/api/v1/organizations/*', count: 1 });
      },
    },
  );
  expect(adminId).toBe('81001');
  await screen.findByText(noor);
  const remove = async () => {
    await press('Delete');
    // The screen's own button is called "Delete" as well, so the last match is taken, which is the
    // one that confirms.
    fireEvent.click((await screen.findAllByRole('button', { name: 'Delete' })).at(-1) as HTMLElement);
  };
  await remove();
  await screen.findByText('Something went wrong');
  await press('OK');
  expect(adminCalled(noor)).toBeDefined();
  const alerts = () => app.cloud.world.alertSettings.get(CAFE)?.alerts;
  // The refusal must not cost the administrator the alerts: both recipient lists still name them
  // and the alert is still on.
  expect(alerts()).toEqual([{ ...switchDown, alertDestinations: recipients([noor], [adminId]) }]);

  await remove();
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(adminCalled(noor)).toBeUndefined();
  // The administrator was the sole recipient, so the alert is also switched off: `enabled` goes
  // from true to false and both lists are empty, while the timeout of 5 remains.
  expect(alerts()).toEqual([{ ...switchDown, enabled: false, alertDestinations: recipients([], []) }]);
});

it('is done when a colleague has sent the same administrator away', async () => {
  app = await openScreen('ViewAdministrator', { adminId: '81001' });
  await screen.findByText(noor);
  // The administrator disappears from the cloud after the screen has loaded them, so the request
  // is about somebody who no longer exists. The screen has to close as it does after a successful
  // deletion.
  app.cloud.world.admins = app.cloud.world.admins.filter(({ email }) => email !== noor);
  await press('Delete');
  fireEvent.click((await screen.findAllByRole('button', { name: 'Delete' })).at(-1) as HTMLElement);
  await waitFor(() => expect(app.isOpen()).toBe(false));
});

it('gives an administrator the client VPN and takes it away again', async () => {
  app = await openScreen(
    'ViewAdministrator',
    { adminId: '81001' },
    {
      prepare: ({ world }) => {
        const vpn = { enabled: true, sharedSecret: 'beans-and-water' };
        world.settings.set(`/api/v1/networks/${CAFE}/appliance/clientVpn/ipsec`, vpn);
      },
    },
  );
  // Keeps just the address and the account type, so that the comparison doesn't depend on
  // generated values such as ids.
  const users = () =>
    app.cloud.world.authUsers.get(CAFE)?.map(({ email, accountType }) => [email, accountType]);
  // Finds the switch in the opposite state, waits until it can be used and clicks it. Waiting for
  // the new state at the end keeps the next step from acting on the old one.
  const flip = async (isOn: boolean) => {
    const access = await screen.findByRole('switch', { name: 'VPN access', checked: !isOn });
    await waitFor(() => expect(access.getAttribute('aria-disabled')).not.toBe('true'));
    fireEvent.click(access);
    await screen.findByRole('switch', { name: 'VPN access', checked: isOn });
  };
  await flip(true);
  expect(users()).toEqual([[noor, 'Client VPN']]);
  await flip(false);
  // The site's list of users still exists but is empty; undefined would fail here.
  expect(users()).toEqual([]);
});

it('lets nobody delete themselves, however they typed their address', async () => {
  // The session's address has a capital "A" and "F", so the comparison with the administrator's
  // address has to ignore case.
  app = await openScreen('ViewAdministrator', { adminId: '81000' }, { email: 'Ada@Fernhill.example' });
  await screen.findByText('You can not delete yourself from the list of shared admins');
  expect(screen.getByRole('button', { name: 'Delete' }).getAttribute('aria-disabled')).toBe('true');
});

// Goes through three failures in a row: empty fields, an address that is taken, and a lost
// response. The form stays open throughout, so each try builds on what was typed before.
it('keeps a refused invitation, and sends it once it is right', async () => {
  app = await openScreen('InviteAdministrator');
  await press('Send invitation');
  await screen.findByText('Please enter all information');
  await press('OK');
  type('INVITE_ADMIN.NAME', 'Vic Tor');
  type('INVITE_ADMIN.EMAIL', 'ada@fernhill.example');
  await press('Send invitation');
  await screen.findByText('Email has already been taken');
  await press('OK');
  expect(screen.getByDisplayValue('Vic Tor')).toBeDefined();
  type('INVITE_ADMIN.EMAIL', 'vic@tor.example');
  // This choice is what arrives in the cloud as `read-only` at the end of the test.
  fireEvent.click(screen.getByRole('switch', { name: 'Read only' }));
  // The cloud sends the invitation, but its response is lost. The second try finds the invitation.
  app.cloud.faults.add({ kind: 'lostAnswer', method: 'POST', path: '*/admins', count: 1 });
  await press('Send invitation');
  await press('OK');
  await press('Send invitation');
  await press('Done');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(adminCalled('vic@tor.example')).toMatchObject({ name: 'Vic Tor', orgAccess: 'read-only' });
});

it('finds an invitation again that was sent before the list had come, and whose answer was lost', async () => {
  app = await openScreen('InviteAdministrator', undefined, {
    prepare: ({ faults }) => {
      // The list takes 300 ms longer, so the first invitation leaves before the screen knows who
      // is already there. The second try can't rely on a list from before the invitation.
      faults.add({ kind: 'slow', method: 'GET', path: '*/admins', delay: 300 });
      faults.add({ kind: 'lostAnswer', method: 'POST', path: '*/admins', count: 1 });
    },
  });
  type('INVITE_ADMIN.NAME', 'Vic Tor');
  type('INVITE_ADMIN.EMAIL', 'vic@tor.example');
  await press('Send invitation');
  await press('OK');
  await press('Send invitation');
  await press('Done');
  expect(adminCalled('vic@tor.example')).toBeDefined();
});

it('says when the administrators could not be read, and reads them again', async () => {
  app = await openScreen('AdminAndAuthUser', undefined, {
    prepare: ({ faults }) => {
      // Without retries the refusal shows at once. The client is shared by the tests of this file,
      // so the defaults are reset at the end.
      queryClient.setDefaultOptions({ queries: { retry: false } });
      faults.add({ kind: 'refuse', path: '*/admins' });
    },
  });
  const retry = await screen.findByText('Retry');
  // The fault has no `count` and would refuse the reload too, so it has to go before the click.
  app.cloud.faults.clear();
  fireEvent.click(retry);
  await screen.findByText(/Ada Quill/);
  queryClient.setDefaultOptions({});
});
