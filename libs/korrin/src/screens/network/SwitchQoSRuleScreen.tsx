/*
 * Edits one switch QoS rule, or a new one if no `rule` is given. The stored rule is laid over a
 * blank one to form the draft, which the number fields, the protocol choice and the two port
 * inputs change piece by piece. The helpers from `switchRulePorts` translate between the port
 * fields of a rule and the start and end of an input. A new rule is sent whole, whereas for an
 * existing one only the user's changes are applied to its current state.
 */
import {
  type SwitchQoSRule,
  type SwitchQoSRuleBody,
  useAddSwitchQoSRule,
  useChangeSwitchQoSRule,
} from '@korrin/api/resources/switchQosRules';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { InputRow } from '@korrin/components/InputRow';
import { RadioSelectionRow } from '@korrin/components/RadioSelectionRow';
import { useEditor } from '@korrin/components/useEditor';
import { useNumberText } from '@korrin/components/useNumberText';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PortRangeTextInput } from './PortRangeTextInput';
import {
  changedPorts,
  findInvalidPorts,
  portsOfRule,
  type RulePorts,
  readNumber,
  withoutPorts,
  writePorts,
} from './switchRulePorts';

const t = makeTranslator({ scope: 'SWITCH_QOS_RULE' });

const protocols = () => [
  { value: 'tcp', label: t('PROTOCOL.VALUES.TCP') },
  { value: 'udp', label: t('PROTOCOL.VALUES.UDP') },
  { value: 'any', label: t('PROTOCOL.VALUES.ANY'), sublabel: t('PROTOCOL.WARNING') },
];

/**
 * The blank rule lies under the stored one, so fields that a rule lacks are still present in the
 * draft, as undefined.
 */
const newRule: SwitchQoSRuleBody = {
  vlan: undefined,
  protocol: 'tcp',
  srcPort: undefined,
  srcPortRange: undefined,
  dstPort: undefined,
  dstPortRange: undefined,
  dscp: undefined,
};

/** Removes the ports from a rule for any protocol, because such a rule can't have ports. */
const asEdited = (changes: Partial<SwitchQoSRuleBody>): Partial<SwitchQoSRuleBody> =>
  changes.protocol === 'any' ? { ...changes, ...withoutPorts } : changes;

/**
 * Missing and negative values give an empty field, so -1 shows nothing. Zero must stay visible as
 * "0", which is why this isn't a plain test for a truthy value.
 */
const textOf = (value: number | null | undefined) =>
  value === undefined || value === null || value < 0 ? '' : String(value);

/** Adds or changes a rule by which the site's switches give some traffic a DSCP tag, which stands for its priority. */
export const SwitchQoSRuleScreen = ({ rule }: { rule?: SwitchQoSRule }) => {
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync: add } = useAddSwitchQoSRule();
  const { mutateAsync: changeRule } = useChangeSwitchQoSRule();
  const editor = useEditor<SwitchQoSRuleBody>({
    stored: { ...newRule, ...rule, ...(rule && asEdited(rule)) },
    savesUnchanged: true,
    check: findInvalidPorts,
    // For an existing rule the order of the spreads matters. If the user changed only the DSCP
    // value to 10, a VLAN set elsewhere in the meantime is kept. `asEdited` looks at the merged
    // protocol, so the ports also go if the current rule has become one for any protocol. What
    // `changedPorts` returns comes last and overrides both.
    save: async (edited, changes) => {
      if (!rule) return add({ networkId, body: edited });
      const change = (current: SwitchQoSRuleBody) => ({
        ...current,
        ...asEdited({ ...current, ...changes }),
        ...changedPorts(edited, changes),
      });
      return changeRule({ networkId, ruleId: rule.id, change });
    },
  });
  useEditorHeader(editor, { discardsChanges: true });
  const { draft = newRule, edit } = editor;
  const vlanText = useNumberText(textOf(draft.vlan), (text) => edit({ vlan: readNumber(text) }));

  // The port fields keep their own text. When the rule loses its ports, the fields get a new `key`, which empties them.
  const [clearings, setClearings] = useState(0);
  // The protocol and the removal of the ports go into the draft in one edit. Going back to TCP or
  // UDP afterwards doesn't bring the ports back, because the draft no longer has them.
  const choose = (protocol: string) => {
    edit(asEdited({ protocol }));
    if (protocol === 'any') setClearings(clearings + 1);
  };
  // Builds the props of one port input: the initial ports from the draft, and a handler that
  // writes changes back to the same side. An empty field is reported as 0, so a lone port 80
  // arrives as start 80 and end 0.
  const ports = (side: RulePorts) => ({
    ...portsOfRule(draft, side),
    onPortsChange: (start?: number, end?: number) => edit(writePorts(side, start, end)),
  });

  return (
    <EditorScreen editor={editor}>
      <InputRow {...vlanText} placeholder="1" keyboardType="number-pad">
        {t('VLAN.TITLE')}
      </InputRow>
      <InputRow
        value={textOf(draft.dscp)}
        placeholder="0"
        keyboardType="number-pad"
        onChangeText={(text) => edit({ dscp: readNumber(text) })}
      >
        {t('DSCP.TITLE')}
      </InputRow>
      <RadioSelectionRow
        title={t('PROTOCOL.TITLE')}
        options={protocols()}
        selectedValue={draft.protocol.toLowerCase()}
        onSelect={choose}
        screenStyles={styles.protocol}
      />
      <View key={clearings} style={styles.ports}>
        <PortRangeTextInput title={t('SRC_PORT')} testID="SRC_PORT" {...ports('src')} />
        <PortRangeTextInput title={t('DST_PORT')} testID="DST_PORT" {...ports('dst')} />
      </View>
    </EditorScreen>
  );
};

const styles = StyleSheet.create({
  protocol: { marginTop: SPACING.large },
  ports: { margin: SPACING.default, gap: SPACING.default },
});

export default SwitchQoSRuleScreen;
