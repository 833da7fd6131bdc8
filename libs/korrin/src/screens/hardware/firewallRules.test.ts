/*
 * Checks which rules the list hides and how a rule changes on its way into the form and back.
 */
import type { L3FirewallRule } from '@korrin/api/resources/applianceFirewall';
import { firewallRule } from '@test/firewallRule';
import { expect, it } from 'vitest';
import { filterDefaultRules, ruleFormOf, ruleOf } from './firewallRules';

const rule = (comment: string, fields: Partial<L3FirewallRule> = {}) =>
  firewallRule(comment, { policy: 'allow', ...fields });

it("hides the cloud's own rule, and no rule that merely looks like it", () => {
  const shown = [
    rule('default rule'),
    rule('Default rule', { policy: 'deny' }),
    rule('Default rule', { destPort: '80' }),
  ];
  // Case matters in the comment but not in the policy or the addresses, so 'Allow' and 'ANY' still
  // match.
  const hidden = [rule('Default rule'), rule('Default rule', { policy: 'Allow', srcCidr: 'ANY' })];
  expect(filterDefaultRules([...hidden, ...shown])).toEqual(shown);
});

it('shows any as blank, and takes an emptied address for any', () => {
  const logged = rule('Printer', { destPort: 'Any', srcCidr: '10.0.0.0/8', syslogEnabled: true });
  const form = ruleFormOf(logged);
  expect(form).toMatchObject({ destPort: '', destCidr: '', srcCidr: '10.0.0.0/8' });
  // 'Any' turns blank in the form and returns as 'any', so the original spelling is lost while the
  // other fields survive.
  expect(ruleOf(form)).toEqual({ ...logged, destPort: 'any' });
  expect(ruleOf({ ...form, srcCidr: '.../' }).srcCidr).toBe('any');
});
