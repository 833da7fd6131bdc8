/** A switch's rule holds one port or a range on each side, never both. */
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

/** What the fields begin with. */
export const portsOfRule = (rule: SwitchQoSRuleBody, side: RulePorts) => {
  const port = rule[`${side}Port`];
  if (port) return { startingPort: port, endingPort: undefined };
  return parsePortRangeString(rule[`${side}PortRange`] ?? undefined);
};

export const writePorts = (side: RulePorts, start?: number, end?: number): Partial<SwitchQoSRuleBody> =>
  start && end
    ? { [`${side}Port`]: undefined, [`${side}PortRange`]: `${start}-${end}` }
    : { [`${side}Port`]: start || undefined, [`${side}PortRange`]: undefined };

/** The sides that the user has changed, whole: a port that is new to the cloud must not stand beside its old range. */
export const changedPorts = (
  { srcPort, srcPortRange, dstPort, dstPortRange }: SwitchQoSRuleBody,
  changes: Partial<SwitchQoSRuleBody>,
): Partial<SwitchQoSRuleBody> => ({
  ...(('srcPort' in changes || 'srcPortRange' in changes) && { srcPort, srcPortRange }),
  ...(('dstPort' in changes || 'dstPortRange' in changes) && { dstPort, dstPortRange }),
});

/** Why no traffic could have the ports of a rule, in words. */
export const findInvalidPorts = ({ srcPort, srcPortRange, dstPort, dstPortRange }: SwitchQoSRuleBody) =>
  [srcPort, srcPortRange, dstPort, dstPortRange].every((ports) => !ports || areValidPorts(String(ports)))
    ? undefined
    : I18n.t('PORT_FORWARDING_RULE.INVALID_PORT');

/** Digits only: the cloud would read anything else as "any". */
export const readNumber = (text: string): number | null => {
  const digits = text.replace(/\D/g, '');
  return digits === '' ? null : Number(digits);
};
