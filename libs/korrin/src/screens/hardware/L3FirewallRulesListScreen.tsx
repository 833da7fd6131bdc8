/*
 * Shows the gateway's firewall rules as rows that open the rule editor and can be deleted in edit
 * mode. The editor receives the list as shown here together with the row's index, or no index for
 * a new rule. A deletion is applied to the current list that the change function hands over, not
 * to the one on screen.
 */
import type { L3FirewallRule } from '@korrin/api/resources/applianceFirewall';
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { EditableRow } from '@korrin/components/EditableRow';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { useEditMode } from '@korrin/components/useEditMode';
import { useOfferRetry } from '@korrin/components/useOfferRetry';
import { useTask } from '@korrin/components/useTask';
import { withoutEntry } from '@korrin/domain/sameContent';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useChangeFirewallRules, useFirewallRules } from './useFirewallRules';

const t = makeTranslator({ scope: 'L3_FIREWALL_RULES_LIST' });

/**
 * Lower case lets the values stand in the middle of a sentence, so "Any" reads as "any".
 */
const infoOf = ({ policy, protocol, srcCidr, destCidr }: L3FirewallRule) =>
  t('RULE_INFO', {
    policy: policy.toLowerCase(),
    protocol: protocol.toLowerCase(),
    srcCidr: srcCidr.toLowerCase(),
    destCidr: destCidr.toLowerCase(),
  });

/** Lists the firewall rules in the order in which the gateway checks them. */
const L3FirewallRulesListScreen = () => {
  const { navigate } = useScreenNavigation();
  const isEditing = useEditMode();
  const query = useFirewallRules();
  // Undefined until the first load succeeds. Until then there are no rows, and the section header
  // gets no handler, so a rule can't be added to a list nobody has seen.
  const rules = query.data;
  const change = useChangeFirewallRules();
  useOfferRetry(query);
  // The rule goes along with its index because the list may have changed meanwhile. If another
  // rule was put in front, index 1 now points at the rule that used to be at 0.
  const deletion = useTask((rule: L3FirewallRule, idx: number) =>
    change((current) => withoutEntry(current, rule, idx)),
  );

  // Pending covers the first load and a deletion, but not a reload in the background. Rows are
  // keyed by index, since two rules may have the same content.
  return (
    <EditorScreen editor={{ isPending: query.isLoading || deletion.isPending }}>
      <DefaultHeader title={t('HEADER.TITLE')} description={t('HEADER.SUBTITLE')} />
      <SectionListHeader
        withHorizontalMargin
        heading={t('SECTION_HEADER')}
        onPress={rules && (() => navigate('L3FirewallRule', { rules }))}
      />
      {rules?.map((rule, idx) => (
        <EditableRow key={idx} isEditing={isEditing} onDelete={() => void deletion.run(rule, idx)}>
          <SimpleDisclosureRow
            subtitle={infoOf(rule)}
            onPress={() => navigate('L3FirewallRule', { rules, idx })}
          >
            {rule.comment || I18n.t('L3_FIREWALL_RULE.COMMENT.PLACEHOLDER')}
          </SimpleDisclosureRow>
        </EditableRow>
      ))}
    </EditorScreen>
  );
};

export default L3FirewallRulesListScreen;
