/*
 * Edits the address of one website, either a new one or one from the caller's list. The text stays
 * in local state until the user saves with the header button or the keyboard, and `addEditURL`
 * then hands it to the caller along with the row's index. Leaving goes through `useEditorExit`,
 * which is told whether there are changes.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { CancelButton, CloseButton, SaveButton } from '@korrin/components/headerButtons';
import { InputRow } from '@korrin/components/InputRow';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { useEditorExit } from '@korrin/components/useEditorExit';
import { KEYBOARD_TYPE, RETURN_KEY, SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

const t = makeTranslator({ scope: 'SKELDRA.EXCLUDE_URL' });

export interface SkeldraExcludeURLParams {
  /** The index of the website in the caller's list; `undefined` for a new one. */
  rowId?: number;
  passedURL?: string;
  addEditURL: (rowId: number | undefined, url: string) => void;
}

/** One website that the protection must not block. */
const SkeldraExcludeURLScreen = ({ rowId, passedURL = '', addEditURL }: SkeldraExcludeURLParams) => {
  const navigation = useScreenNavigation();
  const [url, setUrl] = useState(passedURL);
  const [isTouched, setIsTouched] = useState(false);
  // The test is against `undefined` because 0 is the index of the first row.
  const isNew = rowId === undefined;
  // True for an existing website until the first key press. Typing a letter and deleting it again
  // still counts as a change, since `isTouched` is never reset. A new entry counts as changed only
  // while its field has text.
  const hasNothingToLose = !isNew && passedURL !== '' && !isTouched;

  const { close, save } = useEditorExit({
    isChanged: isNew ? url !== '' : !hasNothingToLose,
    isSaving: false,
    // Handing over the text needs no request, which is why `isSaving` is always false. The list
    // screen drops blank entries, so saving an emptied field removes that website from the list.
    save: async () => {
      addEditURL(rowId, url);
      return true;
    },
  });
  // The header buttons are set only when `hasNothingToLose` changes, not at every key press. These
  // effect events let the buttons use the latest text; calling `save` directly would store the
  // text from the render that set them.
  const onLeave = useEffectEvent(close);
  const onSave = useEffectEvent(save);
  useLayoutEffect(() => {
    const LeaveButton = hasNothingToLose ? CloseButton : CancelButton;
    navigation.setOptions({
      headerLeft: () => <LeaveButton onPress={() => onLeave()} />,
      headerRight: () => <SaveButton onPress={() => onSave()} />,
    });
  }, [navigation, hasNothingToLose]);

  return (
    <FullScreenContainerView withScroll>
      <KvoText screenStyles={styles.note}>{t('NOTE')}</KvoText>
      <InputRow
        value={url}
        placeholder={I18n.t('BLOCK_CONTENT.BLOCK_WEBSITE_PLACEHOLDER')}
        keyboardType={KEYBOARD_TYPE.url}
        returnKeyType={RETURN_KEY.go}
        onSubmitEditing={save}
        onChangeText={(typed) => {
          setUrl(typed);
          setIsTouched(true);
        }}
      >
        {t('LIST_HEADER')}
      </InputRow>
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({ note: { margin: SPACING.default } });

export default SkeldraExcludeURLScreen;
