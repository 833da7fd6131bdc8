import {
  type SwitchQoSRule,
  useCreateSwitchQoSRule,
  useDeleteSwitchQoSRule,
  useSwitchQoSRule,
  useUpdateSwitchQoSRule,
} from '@korrin/api/resources/switchPorts';
import { useScreenParams } from '@korrin/components/navigation';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { useEditor } from '@korrin/components/useEditor';
import { Button } from '@korrin/design/Button';
import { Form } from '@korrin/design/form';
import { Screen } from '@korrin/design/Screen';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { readNow } from '../../devices/readNow';
import { ChoiceField } from './ChoiceField';
import { DSCPTagField } from './DSCPTagPicker';
import { readSwitchRule, validatePortRange, writeSwitchRule } from './switchQosForm';
import { useDeletion } from './useDeletion';

const t = makeTranslator({ scope: 'CONFIGURE.SWITCH_QOS.RULE' });

const PROTOCOLS = [
  { value: 'TCP', title: t('PROTOCOL.TCP.LABEL') },
  { value: 'UDP', title: t('PROTOCOL.UDP.LABEL') },
  { value: 'ANY', title: t('PROTOCOL.ANY.LABEL'), description: t('PROTOCOL.ANY.DESCRIPTION') },
];

/** What is not a digit would open the rule to every VLAN. */
const digitsOnly = (text: string) => text.replace(/\D/g, '');

/** Adds, changes or deletes a rule by which the switches mark some traffic. */
export const SwitchQoSRuleScreen = () => {
  const rule: SwitchQoSRule | undefined = useScreenParams<'SwitchQoSRule'>()?.rule;
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync: create } = useCreateSwitchQoSRule();
  const { mutateAsync: update } = useUpdateSwitchQoSRule();
  const { mutateAsync: remove } = useDeleteSwitchQoSRule();
  const editor = useEditor({
    stored: readSwitchRule(rule),
    save: async (form, changes) => {
      if (!rule) return create({ networkId, body: writeSwitchRule(form) });
      // The cloud takes the rule whole, and somebody else may have changed other fields.
      const current = await readNow(useSwitchQoSRule, { networkId, ruleId: rule.id });
      const body = writeSwitchRule({ ...readSwitchRule(current), ...changes });
      return update({ networkId, ruleId: rule.id, body });
    },
  });
  const deletion = useDeletion(async () => rule && remove({ networkId, ruleId: rule.id }));
  useEditorHeader({ ...editor, canSave: editor.canSave && !deletion.isDeleting }, { discardsChanges: true });
  const { draft, edit, isChanged, isSaving } = editor;
  const ports = {
    placeholder: t('PORTS.PLACEHOLDER'),
    keyboardType: 'numbers-and-punctuation',
    disabled: draft?.protocol === 'ANY',
    rules: { validate: validatePortRange },
  } as const;

  return (
    <Screen addDefaultPadding gap="md">
      <Form {...editor.form}>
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
          options={PROTOCOLS}
          required={t('PROTOCOL.REQUIRED')}
        />
        <Form.Input name="srcPortRange" label={t('PORTS.SOURCE')} {...ports} />
        <Form.Input name="dstPortRange" label={t('PORTS.DESTINIATION')} {...ports} />
      </Form>
      {rule && (
        <Button
          kind="primaryDestructive"
          text={I18n.t('DELETE')}
          disabled={isSaving}
          loading={deletion.isDeleting}
          onPress={deletion.remove}
        />
      )}
    </Screen>
  );
};

export default SwitchQoSRuleScreen;
