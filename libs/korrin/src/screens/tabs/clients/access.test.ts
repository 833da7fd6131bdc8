/*
 * Checks how a client's assigned policies are read, changed, written back and described, without
 * rendering a screen. Most tests start from the same laptop: `accessOf` turns its assignments into
 * policies by number, and the results go to `withPolicy`, `writtenAccess` or `accessQuestion`. The
 * last test passes the raw assignments to `policyRows`.
 */
import type { PolicyByClient } from '@korrin/api/resources/clients';
import { expect, test } from 'vitest';
import { accessOf, accessQuestion, BLOCKED, CABLE, limitedBy, withPolicy, writtenAccess } from './access';
import { policyRows } from './policyRows';

const onSsid = (number: number, name: string, groupPolicyId?: string) =>
  ({ type: 'ssid', name, groupPolicyId, ssid: { number } }) as const;

const ssids = [
  { number: 0, name: 'Staff' },
  { number: 2, name: 'Guests' },
  { number: 5, name: 'Till' },
];

/**
 * Covers each way that a policy is read: a built-in name, a group policy with an ID, and
 * "Whitelisted", which becomes "Allowed". The appliance entry stands for the cable.
 */
const laptop: PolicyByClient = {
  clientId: 'k1',
  mac: 'a6:83:e7:4d:00:41',
  name: 'Laptop',
  assigned: [
    { type: 'appliance', name: 'Blocked' },
    onSsid(0, 'Blocked'),
    onSsid(2, 'Slow lane', '101'),
    onSsid(5, 'Whitelisted'),
  ],
};

test('sends all that a client is under, and changes what was chosen', () => {
  // Without a gateway the appliance entry is dropped, so the result has no `CABLE` key.
  const held = accessOf(laptop, false);
  const allowed = { devicePolicy: 'Allowed' };
  expect(held).toEqual({ 0: BLOCKED, 2: limitedBy('101'), 5: allowed });
  // `before` is what was blocked when the sheet was opened, by default SSID 0. With nothing
  // chosen, that block is lifted and the other two policies stay.
  const block = (chosen: number[], before = [0]) => withPolicy(held, { policy: BLOCKED, chosen, before });
  expect(block([])).toEqual({ 2: limitedBy('101'), 5: allowed });
  expect(block([2])).toEqual({ 2: BLOCKED, 5: allowed });
  // Another administrator has blocked the client on SSID 0 since the sheet was opened. That block must stay.
  expect(block([5], [])).toEqual({ 0: BLOCKED, 2: limitedBy('101'), 5: BLOCKED });
  // SSID 0 was blocked and SSID 2 had limit 101. Both are chosen, so the new limit replaces either
  // policy.
  expect(withPolicy(held, { policy: limitedBy('102'), chosen: [0, 2], before: [2] })).toEqual({
    0: limitedBy('102'),
    2: limitedBy('102'),
    5: allowed,
  });
});

test('names the cable only where somebody holds it back, or frees it', () => {
  const held = accessOf(laptop, true);
  const policiesBySsid = { 2: limitedBy('101'), 5: { devicePolicy: 'Allowed' } };
  const blockOn = (chosen: number[], before: number[], access = held) =>
    writtenAccess(withPolicy(access, { policy: BLOCKED, chosen, before }), access);
  // The cable was blocked and is no longer chosen, so "Normal" has to be sent to free it. Leaving
  // the key out would not say that.
  expect(blockOn([], [0, CABLE])).toEqual({
    policiesBySsid,
    policiesBySecurityAppliance: { devicePolicy: 'Normal' },
  });
  expect(blockOn([CABLE], [0])).toEqual({ policiesBySsid, policiesBySecurityAppliance: BLOCKED });
  // The cable has no policy before or after, so its key is absent.
  expect(blockOn([2], [], {})).toEqual({ policiesBySsid: { 2: BLOCKED } });
});

// The laptop is blocked on SSID 0 and limited on SSID 2. Replacing the other kind of policy goes
// before lifting: a block on 5 alone lifts 0 and mentions it, while a limit on 0 and 2 mentions
// just the block that it replaces.
test.each([
  ['Blocked', [], 'allow Milo to access all networks'],
  ['Blocked', [0, 5], 'block Milo from Staff, Till'],
  ['Blocked', [0, 2], 'remove the limit for Milo on Guests and block it from Guests'],
  ['Blocked', [5], 'block Milo from Till and allow it to access Staff'],
  ['Group Policy', [], 'remove all limits for Milo'],
  ['Group Policy', [2], 'limit Milo on Guests'],
  ['Group Policy', [2, 5], 'limit Milo on Guests, Till'],
  ['Group Policy', [0, 2], 'allow Milo to access Staff and limit it on Staff'],
  ['Group Policy', [5], 'remove the limit for Milo on Guests and limit it on Till'],
] as const)('asks before a client is %s on %j', (policy, chosen, question) => {
  const choice = { client_name: 'Milo', held: accessOf(laptop, false), chosen, ssids };
  expect(accessQuestion(policy, choice)).toBe(`Are you sure you want to ${question}?`);
});

test('asks before a block is lifted on some of its SSIDs', () => {
  // Nothing is added and SSID 0 is lifted, so the question names Staff and leaves out Guests,
  // where the block stays.
  const choice = { client_name: 'Milo', held: { 0: BLOCKED, 2: BLOCKED }, chosen: [2], ssids };
  expect(accessQuestion('Blocked', choice)).toBe('Are you sure you want to allow Milo to access Staff?');
});

test('lists a line for each policy, and for one SSID only who is held back there', () => {
  const answers = {
    policies: [laptop],
    clients: [{ id: 'k1', status: 'Online' as const }],
    ssids,
    gatewayName: 'Back office',
  };
  expect(policyRows(answers, 2)).toMatchObject([
    {
      name: 'Laptop',
      status: 'Online',
      kinds: ['Blocked', 'Limited', 'Limited'],
      subtitle: ['Blocked on Back office, Staff', 'Limited on Guests', 'Limited on Till'],
    },
  ]);
  // The laptop has no policy on SSID 1, so it gets no row at all, not a row without lines.
  expect(policyRows(answers, 1)).toEqual([]);
});
