/*
 * Turns a switch's QoS rule into the title and lines that a list shows, in translated words.
 */
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';

const t = makeTranslator({ scope: 'SWITCH_QOS_LIST.RULE' });

interface SwitchRule {
  protocol: string;
  vlan?: number | null;
  srcPort?: number | null;
  srcPortRange?: string | null;
  dstPort?: number | null;
  dstPortRange?: string | null;
  /**
   * Unlike a port or VLAN, 0 is shown as a value here; only null or undefined becomes the NONE
   * text.
   */
  dscp?: number | null;
}

/** Returns the texts for a rule in a list. Port 0 and VLAN 0 mean "any". */
export const switchRuleTexts = (rule: SwitchRule) => {
  const { protocol, vlan, dscp } = rule;
  return {
    title: vlan ? t('TITLE', { protocol, vlan }) : t('TITLE_NO_VLAN', { protocol }),
    lines: t('SRC_DEST_DSCP', {
      src: rule.srcPort || rule.srcPortRange || t('ANY'),
      dst: rule.dstPort || rule.dstPortRange || t('ANY'),
      dscp: dscp ?? I18n.t('NONE'),
    }).split('\n'),
  };
};
