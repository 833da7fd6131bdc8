import type { L3FirewallRule } from '@korrin/api/resources/applianceFirewall';

/** A rule for all traffic, which a test recognises by its comment. */
export const firewallRule = (comment: string, fields: Partial<L3FirewallRule> = {}): L3FirewallRule => ({
  comment,
  policy: 'deny',
  protocol: 'any',
  srcCidr: 'any',
  srcPort: 'any',
  destCidr: 'any',
  destPort: 'any',
  syslogEnabled: false,
  ...fields,
});
