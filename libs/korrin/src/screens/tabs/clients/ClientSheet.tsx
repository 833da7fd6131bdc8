import type { Editor } from '@korrin/components/useEditor';
import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Form } from '@korrin/design/form';
import { Loader } from '@korrin/design/Loader';
import { I18n } from '@korrin/i18n/translator';
import type { ReactNode, RefObject } from 'react';
import type { FieldValues } from 'react-hook-form';

export type SheetRef = RefObject<BottomSheetMethods | null>;

interface ClientSheetProps {
  bottomSheetRef: SheetRef;
  /** Mounted again whenever the sheet opens. State that has to last longer must be kept outside. */
  children: ReactNode;
}

export const ClientSheet = ({ bottomSheetRef, children }: ClientSheetProps) => (
  <BottomSheet.Modal ref={bottomSheetRef} index={0} snapPoints={['CONTENT_HEIGHT']}>
    {children}
  </BottomSheet.Modal>
);

interface ClientFormProps<Draft extends FieldValues> {
  title: string;
  editor: Editor<Draft>;
  hasReset?: boolean;
  /** Whether what was chosen can be saved. */
  isComplete?: boolean;
  /** Asks the user before saving. Nothing is saved if this returns false. */
  confirm?: () => Promise<boolean>;
  onClose: () => void;
  children: ReactNode;
}

/** The form of a sheet that changes a client. If saving fails, the sheet stays open, with all that was chosen. */
export const ClientForm = <Draft extends FieldValues>({
  title,
  editor,
  hasReset = true,
  isComplete = true,
  confirm,
  onClose,
  children,
}: ClientFormProps<Draft>) => {
  const cancel = () => {
    editor.reset();
    onClose();
  };
  const save = async () => {
    if (confirm && !(await confirm())) return;
    if (await editor.save()) onClose();
  };
  return (
    <>
      <BottomSheet.Header
        title={title}
        cancelLabel={I18n.t('CANCEL')}
        onCancelPress={cancel}
        {...(hasReset && { resetLabel: I18n.t('RESET'), onResetPress: editor.reset })}
      />
      <BottomSheet.ScrollView>
        <Box gap="sm" padding="sm" paddingBottom="none">
          {editor.draft ? <Form {...editor.form}>{children}</Form> : <Loader.Spinner />}
        </Box>
      </BottomSheet.ScrollView>
      <BottomSheet.Content>
        <Button
          text={I18n.t('SAVE')}
          disabled={!(editor.canSave && isComplete) && !editor.isSaving}
          loading={editor.isSaving}
          onPress={save}
          testID="SAVE_BUTTON"
        />
      </BottomSheet.Content>
    </>
  );
};
