import { BottomSheet, useKeepSheet } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Form } from '@korrin/design/form';
import type { InputProps } from '@korrin/design/Input';
import { I18n } from '@korrin/i18n/translator';
import type { ReactNode } from 'react';
import { useEditor } from '../useEditor';

export interface EditSheetProps
  extends Pick<
    InputProps<string>,
    'label' | 'placeholder' | 'secureTextEntry' | 'rightAccessory' | 'testID'
  > {
  title: string;
  /** What is stored now. */
  value: string | null | undefined;
  /** The sheet closes when this has resolved. If it rejects, an alert says why, and the sheet keeps what was typed. */
  onSave: (text: string) => Promise<unknown>;
  onClose: () => void;
  /** Shows "Done" on the right instead of "Cancel" on the left. Both close the sheet without saving. */
  hasDone?: boolean;
  /** Shows "Reset" as well. It does the same as "Cancel". */
  hasReset?: boolean;
  saveLabel?: string;
  /** The error text for an empty value. Without it, the value may be empty. */
  emptyError?: string;
  /** True while another change is in progress, such as a deletion. */
  busy?: boolean;
  /** Further actions, below Save. */
  children?: ReactNode;
}

/** The content of a sheet that changes one text, such as the name of a device. "Cancel" drops what was typed. */
export const EditSheet = ({
  title,
  value,
  onSave,
  onClose,
  hasDone = false,
  hasReset = false,
  saveLabel = I18n.t('SAVE'),
  emptyError,
  busy = false,
  children,
  ...field
}: EditSheetProps) => {
  const editor = useEditor({ stored: { text: value ?? '' }, save: ({ text }) => onSave(text) });
  const close = () => {
    editor.reset();
    onClose();
  };
  const save = async () => {
    const isSaved = await editor.save();
    if (isSaved) onClose();
    return isSaved;
  };
  useKeepSheet(editor.isChanged, save);
  return (
    <>
      <BottomSheet.Header
        title={title}
        {...(hasDone
          ? { resetLabel: I18n.t('DONE'), onResetPress: close }
          : { cancelLabel: I18n.t('CANCEL'), onCancelPress: close })}
        {...(hasReset && { resetLabel: I18n.t('RESET'), onResetPress: close })}
      />
      <BottomSheet.Content>
        <Box gap="sm">
          <Form {...editor.form}>
            <Form.Input
              {...field}
              name="text"
              showClear={false}
              rules={{ required: emptyError ?? false }}
              onSubmitEditing={() => editor.canSave && !busy && void save()}
            />
          </Form>
          <Button
            text={saveLabel}
            disabled={!editor.canSave && !editor.isSaving}
            loading={editor.isSaving || busy}
            onPress={save}
            testID="SAVE_BUTTON"
          />
          {children}
        </Box>
      </BottomSheet.Content>
    </>
  );
};
