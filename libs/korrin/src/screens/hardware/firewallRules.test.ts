import type { L3FirewallRule } from '@korrin/api/resources/applianceFirewall';
import { expect, it } from 'vitest';
import { filterDefaultRules, ruleFormOf, ruleOf, withoutRule } from './firewallRules';

const rule = (comment: string, fields: Partial<L3FirewallRule> = {}): L3FirewallRule => ({
  comment,
  policy: 'allow',
  protocol: 'any',
  srcCidr: 'any',
  srcPort: 'any',
  destCidr: 'any',
  destPort: 'any',
  syslogEnabled: false,
  ...fields,
});
const [first, second, third] = ['First', 'Second', 'Third'].map((comment) => rule(comment));

it("hides the cloud's own rule, and no rule that merely looks like it", () => {
  const shown = [
    rule('default rule'),
    rule('Default rule', { policy: 'deny' }),
    rule('Default rule', { destPort: '80' }),
  ];
  const hidden = [rule('Default rule'), rule('Default rule', { policy: 'Allow', srcCidr: 'ANY' })];
  expect(filterDefaultRules([...hidden, ...shown])).toEqual(shown);
});

it('shows any as blank, and takes an emptied address for any', () => {
  const logged = rule('Printer', { destPort: 'Any', srcCidr: '10.0.0.0/8', syslogEnabled: true });
  const form = ruleFormOf(logged);
  expect(form).toMatchObject({ destPort: '', destCidr: '', srcCidr: '10.0.0.0/8' });
  expect(ruleOf(form)).toEqual({ ...logged, destPort: 'any' });
  expect(ruleOf({ ...form, srcCidr: '.../' }).srcCidr).toBe('any');
});

it('deletes one rule where it stands by now, or none', () => {
  expect(withoutRule([first, first, second], first, 1)).toEqual([first, second]);
  expect(withoutRule([third, first, second], first, 0)).toEqual([third, second]);
  expect(() => withoutRule([first, third], second, 1)).toThrow();
});
