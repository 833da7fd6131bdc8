/*
 * Edits one QoS rule of a network's switches, or a new one if the navigation gave no rule.
 * readSwitchRule turns the rule into form values, the fields edit the draft that useEditor holds,
 * and writeSwitchRule turns the draft back into a request body. RuleForm adds saving and deletion
 * around the fields.
 */
import {
  type SwitchQoSRule,
  useAddSwitchQoSRule,
  useChangeSwitchQoSRule,
  useDeleteSwitchQoSRule,
} from '@korrin/api/resources/switchQosRules';
import { useScreenParams } from '@korrin/components/navigation';
import { ChoiceField } from '@korrin/components/newer/ChoiceField';
import { useEditor } from '@korrin/components/useEditor';
import { Form } from '@korrin/design/form';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId } from '@korrin/store/session';
import { DSCPTagField } from './DSCPTagPicker';
import { RuleForm } from './RuleForm';
import { readSwitchRule, validatePortRange, writeSwitchRule } from './switchQosForm';

const t = makeTranslator({ scope: 'CONFIGURE.SWITCH_QOS.RULE' });

/**
 * A function, so that the texts are looked up on each render and not once when the module loads.
 */
const protocols = () => [
  { value: 'TCP', title: t('PROTOCOL.TCP.LABEL') },
  { value: 'UDP', title: t('PROTOCOL.UDP.LABEL') },
  { value: 'ANY', title: t('PROTOCOL.ANY.LABEL'), description: t('PROTOCOL.ANY.DESCRIPTION') },
];

/** If the text weren't a number, the rule would be saved for every VLAN. */
const digitsOnly = (text: string) => text.replace(/\D/g, '');

/** Adds, changes or deletes a QoS rule, by which the switches tag some traffic as more or less urgent. */
export const SwitchQoSRuleScreen = () => {
  const rule: SwitchQoSRule | undefined = useScreenParams<'SwitchQoSRule'>()?.rule;
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync: add } = useAddSwitchQoSRule();
  const { mutateAsync: changeRule } = useChangeSwitchQoSRule();
  const { mutateAsync: remove } = useDeleteSwitchQoSRule();
  const editor = useEditor({
    stored: readSwitchRule(rule),
    // A new rule is written from the whole form, an existing one from the changes alone.
    save: async (form, changes) => {
      if (!rule) return add({ networkId, body: writeSwitchRule(form) });
      // Writes only the user's changes, since another administrator may have changed other fields meanwhile.
      const change = (current: SwitchQoSRule) => writeSwitchRule({ ...readSwitchRule(current), ...changes });
      // Hands over a function instead of a finished body, so the changes are laid over the rule it
      // is called with. If the user changed only the VLAN to 20 and that rule now has the protocol
      // UDP, the result has both.
      return changeRule({ networkId, ruleId: rule.id, change });
    },
  });
  const { draft, edit, isChanged } = editor;
  // Shared by the source and destination fields. Ports can't be entered while the protocol is ANY.
  // The const assertion keeps keyboardType a literal type, which the input's props need.
  const ports = {
    placeholder: t('PORTS.PLACEHOLDER'),
    keyboardType: 'numbers-and-punctuation',
    disabled: draft?.protocol === 'ANY',
    rules: { validate: validatePortRange },
  } as const;

  // Without a rule, onDelete is undefined and RuleForm draws no Delete button. Otherwise the
  // promise is returned, so a failed deletion reaches RuleForm.
  return (
    <RuleForm editor={editor} onDelete={rule && (() => remove({ networkId, ruleId: rule.id }))}>
      <Form.Input
        name="vlan"
        label={t('VLAN.LABEL')}
        placeholder={t('VLAN.PLACEHOLDER')}
        helperText={t('VLAN.HELPER_TEXT')}
        keyboardType="number-pad"
        onChangeText={(text) => edit({ vlan: digitsOnly(text) })}
      />
      <DSCPTagField isChanged={isChanged} />
      <ChoiceField
        name="protocol"
        label={t('PROTOCOL.LABEL')}
        options={protocols()}
        required={t('PROTOCOL.REQUIRED')}
      />
      <Form.Input name="srcPortRange" label={t('PORTS.SOURCE')} {...ports} />
      <Form.Input name="dstPortRange" label={t('PORTS.DESTINIATION')} {...ports} />
    </RuleForm>
  );
};

export default SwitchQoSRuleScreen;
