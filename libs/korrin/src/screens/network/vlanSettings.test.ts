import { expect, it } from 'vitest';
import { findLostRules } from './portForwardingLosses';
import { withFixedIp, withoutRange } from './vlanSettings';

const rules = ['10.1.2.0', '10.1.2.7', '10.1.2.200', '10.1.3.7'].map((lanIp) => ({ lanIp }));

it.each([
  ['10.1.2.0/24', '10.9.0.0/24', ['10.1.2.0', '10.1.2.7', '10.1.2.200']],
  ['10.1.2.0/24', '10.1.2.0/25', ['10.1.2.0', '10.1.2.200']],
  ['10.1.2.0/24', '10.1.0.0/16', []],
  ['10.4.0.0/24', '10.9.0.0/24', []],
])('a VLAN that moves from %s to %s leaves the rules for %j behind', (before, after, lost) => {
  expect(findLostRules(rules, before, after).map(({ lanIp }) => lanIp)).toEqual(lost);
});

it('gives a device one address, however its own is typed', () => {
  const fixedIpAssignments = { 'bc:ad:0c:12:34:56': { ip: '10.0.0.5', name: 'Printer' } };
  const assignment = { ip: '10.0.0.6', name: 'Label printer' };
  expect(withFixedIp({ fixedIpAssignments }, 'BC:AD:0C:12:34:56', assignment)).toEqual({
    fixedIpAssignments: { 'bc:ad:0c:12:34:56': assignment },
  });
});

it('takes away the range that was meant, wherever it stands by now, and no other', () => {
  const [first, second] = ['10', '20'].map((part) => ({
    start: `10.0.0.${part}`,
    end: `10.0.0.${part}`,
    comment: part,
  }));
  expect(withoutRange({ reservedIpRanges: [second, first] }, first)).toEqual({ reservedIpRanges: [second] });
  expect(withoutRange({ reservedIpRanges: [second] }, first)).toEqual({ reservedIpRanges: [second] });
});
