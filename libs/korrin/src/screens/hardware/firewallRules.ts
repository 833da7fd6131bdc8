import { ANY, type L3FirewallRule } from '@korrin/api/resources/applianceFirewall';
import { isAddressOrSubnet, isBlankAddress } from '@korrin/domain/ipv4';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';

/** Removes the default rule, which the cloud itself adds to the end of each list. */
export { withoutDefaultRule as filterDefaultRules } from '@korrin/store/selectors/networkSettings';

const t = makeTranslator({ scope: 'L3_FIREWALL_RULE' });

const isAny = (text: string) => text.toLowerCase() === ANY;

/** The address input returns an empty address as dots only. */
const addressOrAny = (typed: string) => (isBlankAddress(typed) ? ANY : typed);
const portOrAny = (typed: string) => typed || ANY;
const blankForAny = (text: string) => (isAny(text) ? '' : text);

const blankRule: L3FirewallRule = {
  comment: '',
  policy: '',
  protocol: '',
  srcCidr: '',
  srcPort: '',
  destCidr: '',
  destPort: '',
  syslogEnabled: false,
};

/** Returns a rule as the form shows it: an empty address or port means "any". */
export const ruleFormOf = (rule: L3FirewallRule = blankRule): L3FirewallRule => ({
  ...rule,
  srcCidr: blankForAny(rule.srcCidr),
  srcPort: blankForAny(rule.srcPort),
  destCidr: blankForAny(rule.destCidr),
  destPort: blankForAny(rule.destPort),
});

export const ruleOf = (form: L3FirewallRule): L3FirewallRule => ({
  ...form,
  srcCidr: addressOrAny(form.srcCidr),
  srcPort: portOrAny(form.srcPort),
  destCidr: addressOrAny(form.destCidr),
  destPort: portOrAny(form.destPort),
});

/** Returns why a rule can't be saved. An unchanged address isn't checked, since the web console allows more formats. */
export const findRuleFault = (form: L3FirewallRule, before: L3FirewallRule): string | undefined => {
  for (const [value, label] of [
    [form.policy, t('POLICY.TITLE')],
    [form.protocol, t('PROTOCOL.TITLE')],
  ]) {
    if (!value) return `${label}: ${I18n.t('CREATE_ACCOUNT.VALIDATION.REQUIRED')}`;
  }
  const typed = (['srcCidr', 'destCidr'] as const).filter((side) => form[side] !== before[side]);
  const isFit = typed.every((side) => isBlankAddress(form[side]) || isAddressOrSubnet(form[side]));
  return isFit ? undefined : I18n.t('STATIC_IP_CONFIGURATION.IP_ERROR');
};
