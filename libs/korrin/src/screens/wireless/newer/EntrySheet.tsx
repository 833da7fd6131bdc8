import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Input, type InputProps } from '@korrin/design/Input';
import { I18n } from '@korrin/i18n/translator';
import type { Ref } from 'react';

interface EntrySheetProps extends Pick<InputProps<string>, 'placeholder' | 'inputMode'> {
  ref?: Ref<BottomSheetMethods>;
  title: string;
  /** The typed text. The screen keeps it, so that it's still there when the sheet opens again. */
  entry: string;
  onChange: (entry: string) => void;
  /** What is wrong with the entry, which can't be saved until it is right. */
  fault?: string;
  onCancel: () => void;
  onReset: () => void;
  onSave: () => unknown;
  isSaving: boolean;
}

/** Asks for one value. It can't be saved while the screen reports a `fault` in it. */
export const EntrySheet = ({
  ref,
  title,
  entry,
  onChange,
  fault,
  onCancel,
  onReset,
  onSave,
  isSaving,
  ...field
}: EntrySheetProps) => {
  return (
    <BottomSheet.Modal ref={ref} index={0} snapPoints={['CONTENT_HEIGHT']}>
      <BottomSheet.Header
        title={title}
        cancelLabel={I18n.t('CANCEL')}
        onCancelPress={onCancel}
        resetLabel={I18n.t('RESET')}
        onResetPress={onReset}
      />
      <BottomSheet.Content>
        <Box gap="sm">
          <Input
            {...field}
            aria-label={title}
            autoCapitalize="none"
            autoCorrect={false}
            value={entry}
            onChangeText={onChange}
            errored={fault !== undefined && entry !== ''}
            helperText={fault}
          />
          <Button text={I18n.t('SAVE')} disabled={fault !== undefined} loading={isSaving} onPress={onSave} />
        </Box>
      </BottomSheet.Content>
    </BottomSheet.Modal>
  );
};
