/*
 * Edits one firewall rule as a form and writes it back into the gateway's list. The opened rule is
 * turned into a form, the editor keeps a draft of it, and on saving the draft is checked, turned
 * back into a rule and merged into the current list, not into the list from the params. The
 * header's save button goes through a title check before it reaches the editor.
 */
import { type L3FirewallRule, Policy, Protocol } from '@korrin/api/resources/applianceFirewall';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { KvoText } from '@korrin/components/KvoText';
import { RadioSelectionRow } from '@korrin/components/RadioSelectionRow';
import { UnderlinedTextInput } from '@korrin/components/UnderlinedTextInput';
import { useEditor } from '@korrin/components/useEditor';
import { SPACING } from '@korrin/domain/constants';
import { withEntry } from '@korrin/domain/sameContent';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CidrConfiguration } from './CidrConfiguration';
import { findRuleFault, ruleFormOf, ruleOf } from './firewallRules';
import { useChangeFirewallRules } from './useFirewallRules';

const t = makeTranslator({ scope: 'L3_FIREWALL_RULE' });

/**
 * A function rather than a constant, so the labels are translated on each render and not once when
 * the module loads.
 */
const policies = () => [
  { label: t('POLICY.ALLOW'), value: Policy.allow },
  { label: t('POLICY.DENY'), value: Policy.deny },
];
const protocols = () => [
  { label: t('PROTOCOL.TCP'), value: Protocol.tcp },
  { label: t('PROTOCOL.UDP'), value: Protocol.udp },
  { label: t('PROTOCOL.ANY'), value: Protocol.any },
];

const Heading = ({ children }: { children: string }) => (
  <KvoText textStyle="subheading" accessibilityRole="header" screenStyles={styles.heading}>
    {children}
  </KvoText>
);

export interface L3FirewallRuleParams {
  /** The rules as the list screen showed them. */
  rules: readonly L3FirewallRule[];
  /** The index of the rule in `rules`; `undefined` for a new rule. */
  idx?: number;
}

/** Edits a firewall rule, or adds a new one. */
const L3FirewallRuleScreen = ({ rules, idx }: L3FirewallRuleParams) => {
  const change = useChangeFirewallRules();
  const [lacksTitle, setLacksTitle] = useState(false);
  // The rule as it was when this screen opened, even if the list changes.
  const [rule] = useState(idx === undefined ? undefined : rules[idx]);
  /** The rule that was sent by the last attempt to save. It may have been saved although the response was lost. */
  const sent = useRef<L3FirewallRule>(undefined);
  // For a new rule this gets undefined and has to supply the starting values of the form.
  const stored = ruleFormOf(rule);
  const editor = useEditor<L3FirewallRule>({
    stored,
    savesUnchanged: true,
    // Gets the stored form too, so values that were there from the start can be told from those
    // just typed.
    check: (form) => findRuleFault(form, stored),
    save: (form) =>
      change((current) => {
        // Reads the rule of the previous attempt, so it must come before the next line. Say "A"
        // was saved but its answer was lost, and the user then typed "B": sent is still "A" here,
        // which lets the merge find that entry and put "B" in its place. Were sent overwritten
        // first, "A" would go unrecognised and both could end up in the list.
        const next = withEntry(current, ruleOf(form), { opened: rule, place: idx, sent: sent.current });
        sent.current = ruleOf(form);
        return next;
      }),
  });
  // Until the first edit there is no draft, and the fields show the stored form.
  const { draft = stored, edit } = editor;
  // With an empty title the field is marked and false is returned without calling the editor, so
  // nothing is sent.
  const save = async () => {
    setLacksTitle(!draft.comment);
    return draft.comment ? editor.save() : false;
  };
  // The spread comes first so that this save replaces the editor's own; in the other order the
  // title check would be skipped.
  useEditorHeader({ ...editor, save }, { discardsChanges: true });

  // Ports have no meaning without a specific protocol. Hiding the fields doesn't itself clear the
  // ports in the draft.
  const showPort = draft.protocol !== Protocol.any;
  return (
    <EditorScreen editor={editor}>
      <View style={styles.block}>
        <UnderlinedTextInput
          title={t('COMMENT.TITLE')}
          accessibilityLabel={t('COMMENT.TITLE')}
          placeholder={t('COMMENT.PLACEHOLDER')}
          value={draft.comment}
          isError={lacksTitle}
          onChangeText={(comment) => {
            // Typing clears the error, but emptying the field again doesn't bring it back; only an
            // attempt to save sets it.
            edit({ comment });
            if (comment) setLacksTitle(false);
          }}
        />
        {lacksTitle && (
          <KvoText textStyle="error" aria-live="polite">
            {t('COMMENT.ERROR_EMPTY')}
          </KvoText>
        )}
      </View>
      <Heading>{t('POLICY.TITLE')}</Heading>
      <RadioSelectionRow
        formHorizontal
        options={policies()}
        selectedValue={draft.policy}
        onSelect={(policy) => edit({ policy })}
      />
      <Heading>{t('PROTOCOL.TITLE')}</Heading>
      <RadioSelectionRow
        formHorizontal
        options={protocols()}
        selectedValue={draft.protocol}
        onSelect={(protocol) => edit({ protocol })}
      />
      <Heading>Source</Heading>
      <View style={styles.block}>
        <CidrConfiguration
          cidr={draft.srcCidr}
          setCidr={(srcCidr) => edit({ srcCidr })}
          showPort={showPort}
          port={draft.srcPort}
          setPort={(srcPort) => edit({ srcPort })}
        />
      </View>
      <Heading>Destination</Heading>
      <View style={styles.block}>
        <CidrConfiguration
          cidr={draft.destCidr}
          setCidr={(destCidr) => edit({ destCidr })}
          showPort={showPort}
          port={draft.destPort}
          setPort={(destPort) => edit({ destPort })}
        />
      </View>
    </EditorScreen>
  );
};

const styles = StyleSheet.create({
  block: { marginHorizontal: SPACING.default },
  heading: { marginHorizontal: SPACING.default, marginTop: SPACING.large },
});

export default L3FirewallRuleScreen;
