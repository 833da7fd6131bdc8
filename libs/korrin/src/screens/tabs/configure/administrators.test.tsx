// @vitest-environment jsdom

import { CAFE, KIOSK } from '@cloud/world/business';
import { openNewerScreen } from '@test/openScreen';
import { press as pressButton } from '@test/press';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './AddAdministratorScreen';
import './AdministratorListScreen';

/**
 * Each test opens its own app and assigns it here, so that it is closed even if the test fails
 * halfway.
 */
let app: Awaited<ReturnType<typeof openNewerScreen>>;
afterEach(() => app.close());

/**
 * Lets queries by role also find elements that are hidden from the accessibility tree.
 */
const hidden = true;
const press = (name: string | RegExp) => pressButton(name, { hidden });
/**
 * Refuses just one request with the given method. The next one goes through, so a test can add a
 * second refusal without clearing the first.
 */
const refuse = (method: string, error: string) =>
  app.cloud.faults.add({ kind: 'refuse', method, path: '*/admins*', status: 400, errors: [error], count: 1 });

it('says why an administrator was neither renamed nor removed, and keeps what was typed', async () => {
  app = await openNewerScreen('Administrators');
  fireEvent.click(await screen.findByText('Jonas Feld'));
  const name = await screen.findByLabelText<HTMLInputElement>('Name');
  fireEvent.change(name, { target: { value: 'Jonas Acker' } });
  // Added only once the form is open, right before the request that it is meant for.
  refuse('PUT', 'This name is taken');
  await press('Save');
  await screen.findByText('This name is taken');
  expect(name.value).toBe('Jonas Acker');

  refuse('DELETE', 'Still on duty');
  await press('Remove admin');
  await press('OK');
  await screen.findByText('Still on duty');
  // Covers both refusals: the administrator still exists, and still under the former name.
  expect(app.cloud.world.admins.some((admin) => admin.name === 'Jonas Feld')).toBe(true);
});

it('leaves a removed administrator no client VPN and no alerts, at any site', async () => {
  const email = 'jonas@feldaccounts.example';
  const nobody = { allAdmins: false, snmp: false, emails: [] };
  const account = { authorizations: [], createdAt: '2026-12-01T08:00:00Z', email, isAdmin: true };
  // Two sites, so that cleaning up can fail at one and succeed at the other.
  const sites = [CAFE, KIOSK];
  app = await openNewerScreen('Administrators', undefined, {
    prepare: ({ world, faults }) => {
      for (const id of sites) {
        // Each site mentions the address in two places, an alert and a VPN account. The default
        // destinations stay empty, so a remaining address can come only from these two.
        const alertDestinations = { ...nobody, emails: [email] };
        const alerts = [{ type: 'switchDown' as const, enabled: true, filters: {}, alertDestinations }];
        world.alertSettings.set(id, { alerts, defaultDestinations: nobody });
        world.authUsers.set(id, [
          { ...account, id: `vpn-${id}`, accountType: 'Client VPN', name: 'Jonas Feld', ssidNumber: 0 },
        ]);
      }
      // Fails the kiosk's VPN accounts once. Its alerts and everything at the café are unaffected.
      faults.add({ kind: 'refuse', path: `/api/v1/networks/${KIOSK}/tavrinAuthUsers`, count: 1 });
    },
  });
  // Returns the sites that still mention the address in either place. It reads the world anew on
  // each call, and may use `world` before its declaration because it is first called after that
  // line.
  const left = () =>
    sites.filter((id) =>
      JSON.stringify([world.alertSettings.get(id), world.authUsers.get(id)]).includes(email),
    );
  const { world } = app.cloud;
  fireEvent.click(await screen.findByText('Jonas Feld'));
  await press('Remove admin');
  await press('OK');
  await screen.findByText(/Station kiosk: /);
  // The café is done. The kiosk is left only because of its VPN account, as the next line shows
  // that its alerts no longer hold the address: one failed step must not hold up the others.
  expect(left()).toEqual([KIOSK]);
  expect(JSON.stringify(world.alertSettings.get(KIOSK))).not.toContain(email);
  // The refusal was used up by the first attempt, so this one can finish the rest.
  await press('Retry');
  await waitFor(() => expect(left()).toEqual([]));
});

it('keeps an invitation that the cloud has refused, and knows one again whose answer was lost', async () => {
  app = await openNewerScreen('AddAdministrator');
  fireEvent.change(await screen.findByLabelText('Name'), { target: { value: 'Ida Holm' } });
  const email = screen.getByLabelText<HTMLInputElement>('Email');
  // This address already belongs to an administrator, so the cloud itself refuses it and no fault
  // is needed.
  fireEvent.change(email, { target: { value: 'jonas@feldaccounts.example' } });
  await press('Save');
  await screen.findByText('Email has already been taken');
  fireEvent.change(email, { target: { value: 'ida@fernhill.example' } });
  fireEvent.click(screen.getByRole('checkbox', { name: 'Read only', hidden }));
  // The cloud carries out the request, but its answer never arrives. The user sees a network error
  // although the administrator now exists.
  app.cloud.faults.add({ kind: 'lostAnswer', method: 'POST', path: '*/admins', count: 1 });
  await press('Save');
  await screen.findByText('Network error');
  // Sends the same invitation again. The address is taken by now, as in the first refusal, but
  // this time by the user's own invitation, so the app has to report success.
  await press('Save');
  await waitFor(() => expect(JSON.stringify(app.opened)).toContain('Invited Ida Holm'));
  const invited = app.cloud.world.admins.find((admin) => admin.email === 'ida@fernhill.example');
  // The access chosen before the lost answer has to be the one that was stored.
  expect(invited).toMatchObject({ name: 'Ida Holm', orgAccess: 'read-only' });
});
