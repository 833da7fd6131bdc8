import { useNavigation } from '@react-navigation/native';
import { type ComponentType, useEffectEvent, useLayoutEffect } from 'react';
import { CloseButton, type HeaderButtonProps, SaveButton } from './headerButtons';
import type { Editor } from './useEditor';
import { type ExitOptions, useEditorExit } from './useEditorExit';

interface EditorHeaderOptions extends ExitOptions {
  /** Replaces the Close button, for example with `editor.isChanged ? CancelButton : CloseButton`. */
  LeaveButton?: ComponentType<HeaderButtonProps>;
  /** Replaces the Save button, for example with `DoneButton` if the calling screen saves the changes. */
  FinishButton?: ComponentType<HeaderButtonProps>;
}

/**
 * Adds Close and Save to the header of a screen that edits settings with `useEditor`. Save is enabled when there is something to
 * save, and closes the screen when it has succeeded. Returns the function behind Save, for the "done" key of the keyboard.
 */
export const useEditorHeader = <Draft extends object>(
  editor: Editor<Draft>,
  { LeaveButton = CloseButton, FinishButton = SaveButton, ...exit }: EditorHeaderOptions = {},
): (() => void) => {
  const navigation = useNavigation();
  const { close, save } = useEditorExit(editor, exit);
  const { canSave } = editor;
  const onClose = useEffectEvent(close);
  const onSave = useEffectEvent(save);
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => <LeaveButton onPress={() => onClose()} />,
      headerRight: () => <FinishButton disabled={!canSave} onPress={() => onSave()} />,
    });
  }, [navigation, LeaveButton, FinishButton, canSave]);
  return save;
};
