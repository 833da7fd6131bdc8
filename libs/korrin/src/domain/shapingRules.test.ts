/*
 * Pins down how limits pass between bits per second and the smaller whole numbers that the cloud
 * stores, and how rules are built, changed, checked against each other and merged. Rule sets take
 * bits per second, while single rules take the cloud's number, so 500_000 in one place and 488 in
 * another mean the same limit. The cases also fix which functions copy their input and which
 * change it.
 */
import { describe, expect, it, test } from 'vitest';
import { getLimitByIndex, getLimitIndex, TRAFFIC_SHAPING_MEBIBITS_INTEGERED } from './shaping';
import {
  applicationLimitConflicts,
  clientLimitConflicts,
  makeTrafficShapingRule,
  makeTrafficShapingRuleSet,
  mergeQZRules,
  mergeSSIDRules,
  removeRules,
  setIdentifierOnRules,
} from './shapingRules';

const EMAIL = 'tavrin:layer7/category/1';
const P2P = 'tavrin:layer7/category/8';

// The stored number is the limit divided by 1024 and rounded down: 500_000 / 1024 = 488.28 gives
// 488.
test('limits as the cloud stores them', () => {
  expect(TRAFFIC_SHAPING_MEBIBITS_INTEGERED).toEqual({
    48: 50_000,
    97: 100_000,
    244: 250_000,
    488: 500_000,
    976: 1_000_000,
    1953: 2_000_000,
    2441: 2_500_000,
    4882: 5_000_000,
    9765: 10_000_000,
    19531: 20_000_000,
    24414: 25_000_000,
    48828: 50_000_000,
    97656: 100_000_000,
    195312: 200_000_000,
    292968: 300_000_000,
  });
  // 9765 is 10 Mb, the fifth choice. 24414 is known but not on the slider, hence -1. 1000 is no
  // stored limit, and undefined is looked up as 0, which isn't one either.
  expect([9765, 24414, 1000, undefined].map(getLimitIndex)).toEqual([4, -1, undefined, undefined]);
  expect([2, -1, undefined].map(getLimitByIndex)).toEqual(['2.5 Mb', '500 Kb', '500 Kb']);
});

describe('a rule set', () => {
  const [limited] = makeTrafficShapingRuleSet(500_000, EMAIL, 'Email', []);

  it('gets a rule for a new category', () => {
    expect(limited).toMatchObject({
      identifier: EMAIL,
      definitions: [{ type: 'applicationCategory', value: { id: EMAIL, name: 'Email' } }],
      perClientBandwidthLimits: { settings: 'custom', bandwidthLimits: { limitDown: 488, limitUp: 488 } },
      priority: 'normal',
    });
  });

  it('keeps one rule for each category, and the list that it was made from', () => {
    const held = [limited];
    // A null limit turns the custom limit into the network default, and the tag and priority are
    // replaced along with it.
    const [changed, ...others] = makeTrafficShapingRuleSet(null, EMAIL, 'Email', held, 46, 'high');
    expect(others).toEqual([]);
    expect(changed).toMatchObject({
      perClientBandwidthLimits: { settings: 'network default', bandwidthLimits: {} },
      dscpTagValue: 46,
      priority: 'high',
    });
    // The change was made in a deep copy, so the nested limits of the list passed in are
    // untouched.
    expect(held[0].perClientBandwidthLimits.settings).toBe('custom');
  });

  it('leaves a category free that the console has freed from the site’s limit', () => {
    // Without a new limit, 'ignore' has to survive an edit. Otherwise saving only a tag or
    // priority would put the category back under the site's limit.
    const free = { ...limited, perClientBandwidthLimits: { settings: 'ignore', bandwidthLimits: {} } };
    const [kept] = makeTrafficShapingRuleSet(undefined, EMAIL, 'Email', [free], 46, 'high');
    expect(kept).toEqual({ ...free, dscpTagValue: 46, priority: 'high' });
  });
});

describe('limits that contradict each other', () => {
  const low = makeTrafficShapingRule(488, EMAIL, 'Email');
  const high = makeTrafficShapingRule(976, P2P, 'Peer-to-peer (P2P)');
  // 'host' is no known category, so the conflict is named after the definition, not by a
  // translation.
  const unknown = makeTrafficShapingRule(976, 'host', 'example.com');

  test.each([
    [500_000, [low, high], { group: 'P2P', limit: '999.4 Kb' }],
    [500_000, [high, low], { group: 'P2P', limit: '999.4 Kb' }],
    [500_000, [unknown], { group: 'example.com', limit: '999.4 Kb' }],
    [1_000_000, [low, high], undefined],
    [488 * 1000 * 1.024, [low], undefined],
    [1, [makeTrafficShapingRule(0, EMAIL, 'Email')], undefined],
    [1, [], undefined],
  ])('a client limit of %d', (limit, rules, conflict) => {
    // The stored 976 counts as 976 * 1024 = 999_424 bits per second, so it conflicts with 500_000
    // but not with 1_000_000. An equal limit is no conflict, nor is a rule without a limit.
    expect(clientLimitConflicts(limit, rules)).toEqual(conflict);
  });

  test.each([
    [1_000_000, 500_000, '500 Kb'],
    [500_000, 500_000, undefined],
    [undefined, 500_000, undefined],
    [500_000, undefined, undefined],
  ])('an application limit of %s under a client limit of %s', (limit, clientLimit, conflict) => {
    expect(applicationLimitConflicts(limit, clientLimit)).toBe(conflict);
  });
});

test('limits stand after the rules', () => {
  const [rule, perClient, perSsid] = [{ name: 'rule' }, { name: 'client' }, { name: 'ssid' }];
  expect(mergeQZRules([rule], perClient)).toEqual([rule, perClient]);
  expect(mergeQZRules(undefined, {})).toEqual([]);
  const rules = { 0: [rule], 1: [rule] };
  // SSID 0 has no limits and keeps its rules alone. For SSID 1 the limit per client precedes the
  // one per SSID.
  expect(mergeSSIDRules(rules, { 1: perClient }, { 1: perSsid })).toEqual({
    0: [rule],
    1: [rule, perClient, perSsid],
  });
  expect(Object.keys(mergeSSIDRules(rules, {}, {}, 1))).toEqual(['1']);
});

test('rules are named in place, and removed from a copy', () => {
  // Clears the identifier that the builder has set, so that it can only come back from the
  // definition's id.
  const rules = [{ ...makeTrafficShapingRule(0, EMAIL, 'Email'), identifier: undefined }];
  expect(setIdentifierOnRules(rules)).toBe(rules);
  expect(rules[0].identifier).toBe(EMAIL);
  expect(removeRules(rules, null)).toBe(rules);
  expect(removeRules(rules, 0)).toEqual([]);
  // No rule stands at position 5, so nothing is removed. The result is still a new list, unlike
  // with a null index.
  expect(removeRules(rules, 5)).toEqual(rules);
});
