import { Button } from '@korrin/design/Button';
import { I18n } from '@korrin/i18n/translator';
import { useNavigation } from '@react-navigation/native';
import { useEffectEvent, useLayoutEffect } from 'react';
import type { Editor } from '../useEditor';
import { type ExitOptions, useEditorExit } from '../useEditorExit';

/**
 * Adds Save to the header of a newer screen that edits settings with `useEditor`. Save is enabled when there is something to
 * save, and closes the screen when it has succeeded. The route already has a back button.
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
