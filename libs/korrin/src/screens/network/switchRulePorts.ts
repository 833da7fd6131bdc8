/** A switch's rule has a source and a destination. Each can have a port or a range of ports, but not both. */
import type { SwitchQoSRuleBody } from '@korrin/api/resources/switchQosRules';
import { I18n } from '@korrin/i18n/translator';
import { areValidPorts, parsePortRangeString } from './portForwardingRules';

export type RulePorts = 'src' | 'dst';

export const withoutPorts = {
  srcPort: undefined,
  srcPortRange: undefined,
  dstPort: undefined,
  dstPortRange: undefined,
} satisfies Partial<SwitchQoSRuleBody>;

/** Returns the initial values of the port fields. */
export const portsOfRule = (rule: SwitchQoSRuleBody, side: RulePorts) => {
  const port = rule[`${side}Port`];
  if (port) return { startingPort: port, endingPort: undefined };
  return parsePortRangeString(rule[`${side}PortRange`] ?? undefined);
};

export const writePorts = (side: RulePorts, start?: number, end?: number): Partial<SwitchQoSRuleBody> =>
  start && end
    ? { [`${side}Port`]: undefined, [`${side}PortRange`]: `${start}-${end}` }
    : { [`${side}Port`]: start || undefined, [`${side}PortRange`]: undefined };

/** Returns both fields of each side that the user has changed. Otherwise a new port would be saved beside the old range. */
export const changedPorts = (
  { srcPort, srcPortRange, dstPort, dstPortRange }: SwitchQoSRuleBody,
  changes: Partial<SwitchQoSRuleBody>,
): Partial<SwitchQoSRuleBody> => ({
  ...(('srcPort' in changes || 'srcPortRange' in changes) && { srcPort, srcPortRange }),
  ...(('dstPort' in changes || 'dstPortRange' in changes) && { dstPort, dstPortRange }),
});

/** Returns an error text if a rule contains an invalid port. */
export const findInvalidPorts = ({ srcPort, srcPortRange, dstPort, dstPortRange }: SwitchQoSRuleBody) =>
  [srcPort, srcPortRange, dstPort, dstPortRange].every((ports) => !ports || areValidPorts(String(ports)))
    ? undefined
    : I18n.t('PORT_FORWARDING_RULE.INVALID_PORT');

/** Digits only: the cloud would read anything else as "any". */
export const readNumber = (text: string): number | null => {
  const digits = text.replace(/\D/g, '');
  return digits === '' ? null : Number(digits);
};
