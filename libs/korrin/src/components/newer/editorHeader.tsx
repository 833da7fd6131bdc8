import { Button } from '@korrin/design/Button';
import { I18n } from '@korrin/i18n/translator';
import { useNavigation } from '@react-navigation/native';
import { useEffectEvent, useLayoutEffect } from 'react';
import type { Editor } from '../useEditor';
import { type ExitOptions, useEditorExit } from '../useEditorExit';

/**
 * Puts Save into the header of a newer screen that edits settings with `useEditor`; the way back comes with its route. It
 * works once there is something to save, and closes the screen when it has succeeded.
 */
export const useEditorHeader = <Draft extends object>(editor: Editor<Draft>, exit?: ExitOptions): void => {
  const navigation = useNavigation();
  const { save } = useEditorExit(editor, exit);
  const { canSave, isSaving } = editor;
  const onSave = useEffectEvent(save);
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => (
        <Button.Nav text={I18n.t('SAVE')} disabled={!canSave} loading={isSaving} onPress={() => onSave()} />
      ),
    });
  }, [navigation, canSave, isSaving]);
};
