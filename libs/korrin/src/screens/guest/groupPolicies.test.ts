/*
 * Checks the texts that describe group policies, and the way from a client's policies to a list of
 * choices and back to form data. Both are plain functions, so the tests compare their results
 * directly without opening a screen. The fixtures `options`, `ssids` and `everywhere` supply the
 * input for the tests of the choices.
 */
import { expect, it } from 'vitest';
import { getAllPolicies, getPolicyFormData, getPolicyStatus, type PolicyChoice } from './clientPolicyChoices';
import { formatLayer3, formatSchedule, getActiveRules } from './groupPolicyRules';

it.each([
  ['deny all', '- Deny Any destination Any port Any '],
  ['allow to 10.0.0.1 // Till', '- Allow Any destination 10.0.0.1 port Any (Till)'],
  ['deny tcp from any 10.0.0.0/8', '- Deny TCP destination 10.0.0.0/8 port Any '],
  ['deny udp from any 10.0.0.2 with the port 53', '- Deny UDP destination 10.0.0.2 port 53 '],
  ['one two three four', 'Unable to show Layer 3 rule details'],
])('says what the firewall rule "%s" does', (rule, text) => {
  // The added second rule shows that lines are formatted independently, even after one that can't
  // be read.
  expect(formatLayer3(`${rule}\ndeny all`)).toBe(`${text}\n- Deny Any destination Any port Any `);
});

it('says when a policy counts, and what it does', () => {
  const days = [
    { name: 'Monday', state: 'enabled', start: '0', end: '48' },
    { name: 'Tuesday', state: 'enabled', start: '19', end: '34' },
    { name: 'Sunday', state: 'disabled', start: '0', end: '48' },
  ];
  // Times count in half hours: 19 is 9:30 and 34 is 17:00. A day from 0 to 48 shows no times, and
  // neither does a disabled one.
  expect(formatSchedule(JSON.stringify(days))).toBe(
    '- Monday enabled\n- Tuesday enabled 9:30 -> 17:00\n- Sunday disabled',
  );
  const policy = {
    splash_enabled: true,
    splash_captive_portal_enabled: true,
    splash_url: 'https://hello.example',
    vlan_tagging_enabled: false,
    vlan_tag: 20,
    enable_scheduling: true,
    schedule_json: 'always',
    firewall_enabled: true,
    firewall_layer7_rules: 'deny games',
  };
  // Both splash flags lead to `splash_url`, which still appears once. The VLAN tag is left out
  // because its flag is off, and a schedule that isn't valid JSON leaves just the heading.
  expect(getActiveRules(policy)).toEqual([
    'Schedule:',
    'Layer 7 firewall:\n- deny games',
    'Splash: https://hello.example',
  ]);
});

/**
 * The keys are out of order, so the label order expected below depends on the numeric sort.
 */
const options = {
  '102': { name: 'Slow' },
  '-1': { name: 'normal' },
  '1': { name: 'blocked' },
  '0': { name: 'allowed' },
};
/**
 * "Staff" has the number 0, so code that treats 0 as missing would lose its policy in the last
 * test.
 */
const ssids = [
  { name: 'Staff', number: 0, enabled: true },
  { name: 'Guests', number: 1, enabled: true },
  { name: 'Old', number: 2, enabled: false },
];
const everywhere = { hasWired: true, hasWireless: true };
/**
 * Stands for the user picking one row and sending it, with whatever is already marked in the lists
 * below it.
 */
const choose = (list: PolicyChoice[], value: string) =>
  getPolicyFormData(list.filter((choice) => choice.value === value));

it.each([
  [undefined, '-1'],
  [[], '-1'],
  [[{ policy: '1' }], '1'],
  [[{ policy: '102' }], 'group'],
  [[{ policy: '1', type: 'wired' }], 'custom'],
  [[{ policy: '1' }, { policy: '0' }], 'custom'],
])('tells how the policies %j apply', (entries, status) => {
  expect(getPolicyStatus(entries)).toBe(status);
});

it('sends back the policies that a client had', () => {
  const group = getAllPolicies(options, [{ policy: '102' }], everywhere, ssids).policies;
  expect(group.map(({ label }) => label)).toEqual([
    'Normal',
    'Allowed',
    'Blocked',
    'Group policy',
    'Per SSID',
  ]);
  expect(choose(group, 'group')).toEqual({ access: 'group', group_policy: '102' });
  // The picked row decides what is sent, even though the client had a group policy.
  expect(choose(group, '1')).toEqual({ access: 'blocked' });

  const entries = [
    { policy: '1', type: 'wired' },
    { policy: '102', type: 'ssid', ssidName: 'Staff' },
  ];
  const custom = getAllPolicies(options, entries, everywhere, ssids).policies;
  expect(choose(custom, 'custom')).toEqual({ access: 'custom', custom_policy: { wired: '1', 0: '102' } });
});
