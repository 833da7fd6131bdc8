import { useNavigation } from '@react-navigation/native';
import { type ComponentType, useEffectEvent, useLayoutEffect } from 'react';
import { CloseButton, type HeaderButtonProps, SaveButton } from './headerButtons';
import type { Editor } from './useEditor';
import { type ExitOptions, useEditorExit } from './useEditorExit';

interface EditorHeaderOptions extends ExitOptions {
  /** In place of "Close": `editor.isChanged ? CancelButton : CloseButton`. */
  LeaveButton?: ComponentType<HeaderButtonProps>;
  /** In place of "Save", for a screen that hands its changes back to its opener: `DoneButton`. */
  FinishButton?: ComponentType<HeaderButtonProps>;
}

/**
 * Puts Close and Save into the header of a screen that edits settings with `useEditor`. Save works once there is something to
 * save, and closes the screen when it has succeeded. Gives what Save does, for the keyboard's "done".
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
