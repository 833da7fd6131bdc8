// @vitest-environment jsdom

import { CAFE } from '@cloud/world/business';
import { queryClient } from '@korrin/api/queries';
import { openNewerScreen } from '@test/openScreen';
import { press as pressButton } from '@test/press';
import { screen } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './ConfigureRoot';

let app: Awaited<ReturnType<typeof openNewerScreen>>;
// The query client is shared by the tests of this file. Without the reset, a test's `retry: false`
// would carry over to the next one.
afterEach(async () => {
  queryClient.setDefaultOptions({});
  await app.close();
});

const hidden = true;
const press = (name: string | RegExp) => pressButton(name, { hidden });
/**
 * Waits for the row whose accessible name matches, and returns its whole text, including the count
 * or error at the right.
 */
const row = async (name: RegExp) => (await screen.findByRole('button', { name, hidden })).textContent;

it('never says that there are no rules when they could not be read', async () => {
  // Lets a query fail at its first refusal. With the library's default retries and their growing
  // delays, the error would appear much later.
  queryClient.setDefaultOptions({ queries: { retry: false } });
  app = await openNewerScreen('Configure', undefined, {
    prepare: ({ faults }) => {
      for (const path of ['*/firewall/*', '*/policies/*', '*/trafficShaping/*'])
        faults.add({ kind: 'refuse', path });
    },
  });
  for (const name of [
    /^Web blocking/,
    /^Limited & Blocked/,
    /^L3 firewall/,
    /^Traffic shaping/,
    /^Port forw/,
  ])
    expect(await row(name)).toContain('Network error');
});

it('deletes no network that has hardware', async () => {
  app = await openNewerScreen('Configure');
  await press('Delete network');
  await press('OK');
  await screen.findByText(/Equipment still needs to be removed/);
  // The confirmation was given, so it is the refusal that kept the site.
  expect(app.cloud.world.networks.some(({ id }) => id === CAFE)).toBe(true);
});

it('counts no local networks that it could not read, and tries again', async () => {
  queryClient.setDefaultOptions({ queries: { retry: false } });
  app = await openNewerScreen('Configure', undefined, {
    prepare: ({ faults }) => void faults.add({ kind: 'refuse', path: '*/vlans' }),
  });
  // The retry button shows that the failure has been drawn. Only then does the missing "0 VLANs"
  // prove anything, since it would be missing while loading too.
  await screen.findByRole('button', { name: 'Retry', hidden });
  expect(screen.queryByText('0 VLANs')).toBeNull();
  // The fault has no `count` and would refuse the retry as well.
  app.cloud.faults.clear();
  await press('Retry');
  await screen.findByText('3 VLANs');
});
