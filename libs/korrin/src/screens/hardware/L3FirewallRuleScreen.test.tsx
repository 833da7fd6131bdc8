// @vitest-environment jsdom
import { firewallRule } from '@test/firewallRule';
import { openScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './L3FirewallRuleScreen';

/**
 * Assigned by each test and closed after it, so that no test sees the screen or cloud of the one
 * before.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

it('adds a rule once, though the first answer was lost and more was typed since', async () => {
  app = await openScreen('L3FirewallRule', { rules: [] });
  const name = (title: string) =>
    fireEvent.change(screen.getByLabelText('Title'), { target: { value: title } });
  await screen.findByLabelText('Title');
  name('No cameras');
  fireEvent.click(screen.getByRole('radio', { name: 'Deny' }));
  // The label can occur again further down the screen; the first match belongs to the protocol
  // choice, which comes before the source and destination.
  fireEvent.click(screen.getAllByRole('radio', { name: 'Any' })[0]);
  // Only the first PUT loses its answer, so the second attempt gets through normally.
  app.cloud.faults.add({ kind: 'lostAnswer', method: 'PUT', path: '*l3FirewallRules', count: 1 });
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  fireEvent.click(await screen.findByRole('button', { name: 'OK' }));
  name('No cameras at the tills');
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await waitFor(() => expect(app.isOpen()).toBe(false));
  const path = `/api/v1/networks/${app.cloud.world.networks[0].id}/appliance/firewall/l3FirewallRules`;
  // The screen was opened with an empty list, yet the other rules must survive, since a save works
  // on the cloud's current list. Arrays must match in length here, so a leftover "No cameras"
  // would fail the test.
  expect(app.cloud.world.settings.get(path)).toMatchObject({
    rules: [
      { comment: 'Guests stay away from the tills' },
      { comment: 'No cameras at the tills' },
      { comment: 'Default rule' },
    ],
  });
});

// A host name, a list of ranges and an IPv6 range.
it.each([['ads.example.com'], ['192.168.20.0/24,192.168.30.0/24'], ['fd::/8']])(
  'leaves %s as it is, which its fields could not hold',
  async (destCidr) => {
    const rule = firewallRule('Website', { destCidr, destPort: '80,443', srcCidr: '10.0.0.0/8' });
    // Adds a field that the app doesn't know, and which saving must keep.
    const opened = { ...rule, ruleId: 7 };
    // Set in prepare, where the network's id is first known, and read again after the save.
    let path = '';
    app = await openScreen(
      'L3FirewallRule',
      { rules: [opened], idx: 0 },
      {
        prepare: ({ world }) => {
          path = `/api/v1/networks/${world.networks[0].id}/appliance/firewall/l3FirewallRules`;
          world.settings.set(path, { rules: [opened] });
        },
      },
    );
    await screen.findByText(destCidr);
    fireEvent.change(screen.getByLabelText('Title'), { target: { value: 'No adverts' } });
    fireEvent.change(screen.getByLabelText('CIDR address 2'), { target: { value: '1' } });
    fireEvent.click(screen.getByRole('button', { name: 'Save' }));
    await waitFor(() => expect(app.isOpen()).toBe(false));
    const [saved] = (app.cloud.world.settings.get(path) as { rules: object[] }).rules;
    // Compares the whole rule, so the unknown ruleId and the port list "80,443" must come back
    // unchanged as well.
    expect(saved).toEqual({ ...opened, comment: 'No adverts', srcCidr: '10.1.0.0/8' });
  },
);
