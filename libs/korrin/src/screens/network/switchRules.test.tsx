// @vitest-environment jsdom
import type { SwitchQoSRule } from '@korrin/api/resources/switchQosRules';
import { openScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './SwitchQoSRuleScreen';
import './SwitchQoSRulesListScreen';

/**
 * Taken from what `openScreen` resolves to, so the helpers below follow its shape without a type
 * of their own.
 */
type App = Awaited<ReturnType<typeof openScreen>>;
/**
 * Shared by all tests, so each one must assign it, directly or through `openRule`, before it calls
 * `rulesOf(app.cloud)`.
 */
let app: App;
afterEach(() => app.close());

/**
 * Reads the first network, the same one that the tests fill in `prepare`, so the expectations
 * compare what the cloud holds and not what the screen shows.
 */
const rulesOf = ({ world }: App['cloud']) => world.qosRules.get(world.networks[0].id);
/**
 * Replaces the field's whole text instead of adding to it. A test that adds a digit has to read
 * the field's value first and pass the combined text.
 */
const type = (name: string, text: string) =>
  fireEvent.change(screen.getByLabelText(name), { target: { value: text } });
const save = () => fireEvent.click(screen.getByTestId('SAVE_BUTTON'));

/** Opens a rule as the list knows it. The cloud may hold a newer one. */
const openRule = async (rule: SwitchQoSRule, held = rule) => {
  app = await openScreen(
    'SwitchQoSRule',
    { rule },
    { prepare: ({ world }) => void world.qosRules.set(world.networks[0].id, [held]) },
  );
};

it('adds a rule as it is first shown', async () => {
  app = await openScreen('SwitchQoSRule', {});
  await screen.findByLabelText('VLAN');
  save();
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // `toEqual` ignores properties that are `undefined`, but a VLAN or port with a value would fail
  // here.
  expect(rulesOf(app.cloud)).toEqual([{ id: expect.any(String), protocol: 'tcp' }]);
});

it('adds a rule once, though the first answer was lost', async () => {
  app = await openScreen('SwitchQoSRule', {});
  await screen.findByLabelText('VLAN');
  type('VLAN', '20');
  // Only the first POST loses its answer, so the second save gets through. The single rule
  // expected at the end shows that the repeated save didn't add a duplicate.
  app.cloud.faults.add({ kind: 'lostAnswer', method: 'POST', path: '*/qosRules', count: 1 });
  save();
  fireEvent.click(await screen.findByRole('button', { name: 'OK' }));
  save();
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(rulesOf(app.cloud)).toEqual([{ id: expect.any(String), protocol: 'tcp', vlan: 20 }]);
});

it('sends one port or a range on each side, and none once any protocol will do', async () => {
  const rule = { id: '7', protocol: 'TCP', vlan: 20, srcPort: 443, dstPortRange: '80-90', dscp: -1 };
  await openRule(rule);
  await screen.findByLabelText('VLAN');
  // The letter O is a typing mistake. It must not make the rule apply to every VLAN.
  type('VLAN', '3O');
  // The start port 443 stays in the first field, so this makes the single port a range, 443-445.
  type('Source port(s) 2', '445');
  // Without its end, the range 80-90 becomes the single port 80.
  type('Destination port(s) 2', '');
  // Only the first PUT is refused. The second save must still send all the edits, though nothing
  // is typed again.
  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', count: 1, errors: ['The switch is busy'] });
  save();
  await screen.findByText('The switch is busy');
  fireEvent.click(screen.getByRole('button', { name: 'OK' }));
  save();
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // Takes out the two fields that the edits replace. What is left, such as `dscp`, must come back
  // unchanged.
  const { dstPortRange, srcPort, ...kept } = rule;
  expect(rulesOf(app.cloud)).toEqual([{ ...kept, vlan: 3, srcPortRange: '443-445', dstPort: 80 }]);
});

it('reads a range that is typed or pasted into the first field, and lets its first digit be corrected', async () => {
  app = await openScreen('SwitchQoSRule', {});
  await screen.findByLabelText('VLAN');
  type('Source port(s) 1', '0');
  expect(screen.getByLabelText('Source port(s) 1')).toHaveProperty('value', '');
  type('Source port(s) 1', ' 8000 - 8100');
  // What remains of 8000 when its first digit is deleted. The field must keep all three zeros, or
  // the 7 put in front of them wouldn't make 7000.
  type('Source port(s) 1', '000');
  type('Source port(s) 1', `7${screen.getByLabelText<HTMLInputElement>('Source port(s) 1').value}`);
  type('Destination port(s) 1', '80-');
  type('Destination port(s) 2', '90');
  type('Destination port(s) 1', '10000');
  type('Destination port(s) 2', '90-');
  // Continues from whatever the field shows after "90-". The end port must become 20000, with
  // nothing of the 90 left in it.
  type(
    'Destination port(s) 2',
    `${screen.getByLabelText<HTMLInputElement>('Destination port(s) 2').value}20000`,
  );
  save();
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(rulesOf(app.cloud)).toMatchObject([{ srcPortRange: '7000-8100', dstPortRange: '10000-20000' }]);
});

it('replaces the second port when five digits of the first one have moved the focus there', async () => {
  const rule = { id: '7', protocol: 'TCP', srcPortRange: '4000-5000' };
  await openRule(rule);
  await screen.findByLabelText('VLAN');
  type('Source port(s) 1', '10000');
  // Reads the field again before each digit. If the old 5000 stayed there, the first digit would
  // make it 50003 and the range couldn't end at 30000.
  for (const digit of '30000') {
    type('Source port(s) 2', screen.getByLabelText<HTMLInputElement>('Source port(s) 2').value + digit);
  }
  save();
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(rulesOf(app.cloud)).toMatchObject([{ srcPortRange: '10000-30000' }]);
});

it('forgets the ports of a rule for any protocol, also on the screen', async () => {
  const rule = { id: '7', protocol: 'udp', srcPort: 443 };
  await openRule(rule);
  fireEvent.click(await screen.findByRole('radio', { name: /Any/ }));
  expect(screen.getByLabelText<HTMLInputElement>('Source port(s) 1').value).toBe('');
  // Going back to UDP shows that the port was really dropped: a port that was merely hidden would
  // be saved again.
  fireEvent.click(screen.getByRole('radio', { name: /UDP/ }));
  save();
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(rulesOf(app.cloud)).toEqual([{ id: '7', protocol: 'udp' }]);
});

it('keeps what somebody else has changed of a rule meanwhile', async () => {
  const rule = { id: '7', protocol: 'tcp', vlan: 20, srcPort: 443, dstPort: 80 };
  // Differs from the opened rule in its VLAN, its source ports and `dscp`. The user edits only the
  // source port.
  const current = { id: '7', protocol: 'tcp', vlan: 30, srcPortRange: '1-9', dstPort: 80, dscp: 46 };
  await openRule(rule, current);
  await screen.findByLabelText('VLAN');
  type('Source port(s) 1', '444');
  save();
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // The new port 444 takes the place of the range 1-9, since one side can't have both. VLAN 30 and
  // `dscp` 46 must survive.
  const { srcPortRange, ...kept } = current;
  expect(rulesOf(app.cloud)).toEqual([{ ...kept, srcPort: 444 }]);
});

it('deletes the rule whose button was pressed', async () => {
  const rules = ['tcp', 'udp'].map((protocol, index) => ({ id: String(index), protocol, vlan: 0 }));
  app = await openScreen('SwitchQoSRulesList', undefined, {
    prepare: ({ world }) => void world.qosRules.set(world.networks[0].id, rules),
  });
  await screen.findByText('udp on any VLAN');
  fireEvent.click(screen.getByRole('button', { name: 'Edit' }));
  // The buttons follow the order of the rules, so index 1 belongs to the UDP rule.
  fireEvent.click(screen.getAllByRole('button', { name: 'Delete' })[1]);
  await waitFor(() => expect(screen.queryByText('udp on any VLAN')).toBeNull());
  expect(rulesOf(app.cloud)).toEqual([rules[0]]);
});
