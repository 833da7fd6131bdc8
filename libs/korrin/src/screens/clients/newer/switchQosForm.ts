/** QoS rules for switches, as the newer screens show, edit and write them. */
import type { SwitchQoSRule, SwitchQoSRuleBody } from '@korrin/api/resources/switchQosRules';
import { I18n } from '@korrin/i18n/translator';

/** The cloud's value for a rule without a DSCP tag. */
export const NO_DSCP = -1;

export interface SwitchQosForm {
  vlan: string;
  protocol: string;
  dscpTag: number | null;
  srcPortRange: string;
  dstPortRange: string;
}

const getPortString = (port: number | null | undefined, range: string | null | undefined): string =>
  range || String(port ?? '');

export const readSwitchRule = (rule?: SwitchQoSRule): SwitchQosForm => ({
  vlan: String(rule?.vlan ?? ''),
  // The older screens save the protocol in lower case.
  protocol: rule?.protocol.toUpperCase() ?? '',
  dscpTag: rule?.dscp === undefined || rule.dscp === NO_DSCP ? null : rule.dscp,
  srcPortRange: getPortString(rule?.srcPort, rule?.srcPortRange),
  dstPortRange: getPortString(rule?.dstPort, rule?.dstPortRange),
});

/** An empty field stands for any port. */
const readPort = (text: string): number | null => (text === '' ? null : Number(text));

export const writeSwitchRule = ({
  vlan,
  protocol,
  dscpTag,
  srcPortRange,
  dstPortRange,
}: SwitchQosForm): SwitchQoSRuleBody => ({
  protocol,
  vlan: vlan === '' ? null : Number(vlan),
  dscp: dscpTag ?? NO_DSCP,
  ...(protocol !== 'ANY' && {
    ...(srcPortRange.includes('-') ? { srcPortRange } : { srcPort: readPort(srcPortRange) }),
    ...(dstPortRange.includes('-') ? { dstPortRange } : { dstPort: readPort(dstPortRange) }),
  }),
});

const PORT_RANGE_REGEX = /^\d*-?\d*$/;
const HIGHEST_PORT = 65_535;

export const validatePortRange = (text: string): true | string => {
  if (!PORT_RANGE_REGEX.test(text)) return 'invalid port or port range';
  const [first, last = 0] = text.split('-').map(Number);
  const isPossible = Math.max(first, last) <= HIGHEST_PORT && (last === 0 || first <= last);
  return isPossible || I18n.t('PORT_FORWARDING_RULE.INVALID_PORT');
};
