import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { useDeletion } from '@korrin/components/useDeletion';
import type { Editor } from '@korrin/components/useEditor';
import { Button } from '@korrin/design/Button';
import { Form } from '@korrin/design/form';
import { Screen } from '@korrin/design/Screen';
import { I18n } from '@korrin/i18n/translator';
import type { ReactNode } from 'react';
import type { FieldValues } from 'react-hook-form';

interface RuleFormProps<Draft extends FieldValues> {
  editor: Editor<Draft>;
  /** `undefined` for a new rule. Must reject if the rule couldn't be deleted. */
  onDelete?: () => Promise<unknown>;
  children: ReactNode;
}

/** The root of a screen that edits one rule: its fields, with Save in the header and Delete below. */
export const RuleForm = <Draft extends FieldValues>({ editor, onDelete, children }: RuleFormProps<Draft>) => {
  const { isDeleting, remove } = useDeletion(async () => onDelete?.());
  useEditorHeader({ ...editor, canSave: editor.canSave && !isDeleting }, { discardsChanges: true });
  return (
    <Screen addDefaultPadding gap="md">
      <Form {...editor.form}>{children}</Form>
      {onDelete && (
        <Button
          kind="primaryDestructive"
          text={I18n.t('DELETE')}
          disabled={editor.isSaving}
          loading={isDeleting}
          onPress={remove}
        />
      )}
    </Screen>
  );
};
