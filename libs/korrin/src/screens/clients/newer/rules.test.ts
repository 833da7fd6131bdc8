/*
 * Checks the functions behind the rule editors without a screen or a cloud: sorting, turning a
 * rule into a form and back, and validating ports. Most of the cases are edges where a careless
 * change would lose data, such as a zero that isn't the same as an empty field.
 */
import { expect, it, test } from 'vitest';
import {
  getLimitTranslation,
  orderRulesByPcPTag,
  orderRulesByPriority,
  readRule,
  type ShapingRule,
  writeRule,
} from './shapingRuleForm';
import { readSwitchRule, validatePortRange, writeSwitchRule } from './switchQosForm';

it('lists the rules in the order in which they count', () => {
  // The rule without a priority has to land between high and low. `at` tells the two high rules
  // apart and proves that equal ones keep their order.
  const gateway = [
    { priority: 'low' },
    { priority: 'high', at: 1 },
    {},
    { priority: 'high', at: 3 },
  ] as const;
  expect(orderRulesByPriority(gateway)).toEqual([gateway[1], gateway[3], gateway[2], gateway[0]]);
  const ssid = [0, undefined, 7, 2, null].map((pcpTagValue) => ({ pcpTagValue }));
  expect(orderRulesByPcPTag(ssid).map(({ pcpTagValue }) => pcpTagValue)).toEqual([7, 2, undefined, null, 0]);
});

const limitedTo = (limit: number): ShapingRule => ({
  definitions: [],
  perClientBandwidthLimits: {
    settings: 'custom',
    bandwidthLimits: { limitUp: limit, limitDown: limit },
  },
  dscpTagValue: null,
});

// Only 9765 is a step of the slider, at position 4. The others read as -1, and since the old rule
// reads as -1 too, `writeRule` keeps the old limit, so 24414 isn't lost.
test.each([
  ['a step', limitedTo(9765), '10 Mb/s', 4],
  ['a rate between the steps', limitedTo(24414), '25 Mb/s', -1],
  ['a rate that the app does not know', limitedTo(1000), '1 Mb/s', -1],
  ['no rate', limitedTo(0), 'No limit set', -1],
])('%s reads well, and is written as it was unless it was changed', (_, rule, text, limitIndex) => {
  expect(getLimitTranslation(rule)).toBe(text);
  const form = readRule(rule);
  expect(form.limitIndex).toBe(limitIndex);
  // A DSCP tag of 0 is a real tag and must not turn into `null`. The PCP tag appears because the
  // rule is written for an SSID.
  expect(writeRule({ ...form, dscpTag: 0 }, true, rule)).toEqual({
    ...rule,
    dscpTagValue: 0,
    pcpTagValue: null,
  });
  expect(writeRule({ ...form, limitIndex: 0 }, true, rule).perClientBandwidthLimits).toEqual(
    limitedTo(488).perClientBandwidthLimits,
  );
});

const switchForm = { vlan: '', protocol: 'TCP', dscpTag: null, srcPortRange: '', dstPortRange: '' };

// Each case overrides some fields of the empty form. A range is sent under another key than a
// single port, and with 'ANY' the typed port is dropped.
test.each([
  ['nothing else', {}, { vlan: null, dscp: -1, srcPort: null, dstPort: null }],
  ['zeros', { vlan: '0', dscpTag: 0 }, { vlan: 0, dscp: 0, srcPort: null, dstPort: null }],
  [
    'a port and a range',
    { srcPortRange: '443', dstPortRange: '80-90' },
    { vlan: null, dscp: -1, srcPort: 443, dstPortRange: '80-90' },
  ],
  ['ports without a protocol', { protocol: 'ANY', srcPortRange: '443' }, { vlan: null, dscp: -1 }],
])('a switch is told of %s', (_, typed, body) => {
  const form = { ...switchForm, ...typed };
  expect(writeSwitchRule(form)).toEqual({ protocol: form.protocol, ...body });
});

it('shows what the older screens have written', () => {
  const rule = { id: '1', protocol: 'udp', vlan: 0, dscp: -1, dstPort: 53, srcPortRange: '1-9' };
  expect(readSwitchRule(rule)).toEqual({
    vlan: '0',
    protocol: 'UDP',
    dscpTag: null,
    srcPortRange: '1-9',
    dstPortRange: '53',
  });
});

// '80-' splits into 80 and 0, and a last port of 0 skips the check that the range ascends.
test.each(['', '80', '80-', '80-90'])('takes the ports "%s"', (text) =>
  expect(validatePortRange(text)).toBe(true),
);
test.each(['80,90', '1-2-3', 'http'])('refuses the ports "%s"', (text) =>
  expect(validatePortRange(text)).toBe('invalid port or port range'),
);
// These have the right form, so they pass the pattern and fail on their numbers: 99999 and 70000
// are above 65535, and 90 comes after 80.
test.each(['99999', '80-70000', '90-80'])('knows that no traffic has the ports "%s"', (text) =>
  expect(validatePortRange(text)).toMatch(/^A port is a number from 1 to 65535/),
);
