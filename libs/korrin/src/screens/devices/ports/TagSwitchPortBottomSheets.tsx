/*
 * Holds the two sheets that add tags to the port in the context and remove tags from it. Neither
 * sheet saves a finished list. Each gives `changeTags` a function that turns a list of tags into
 * the new one, so the change is applied to the list that `changeTags` supplies. The removal sheet
 * first collects the removed tags in a draft, and nothing is sent until the user saves.
 */
import { ContentSheet } from '@korrin/components/newer/ContentSheet';
import { EditSheet } from '@korrin/components/newer/EditSheet';
import { useEditor } from '@korrin/components/useEditor';
import { BottomSheet } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { Tag } from '@korrin/design/Tag';
import { Text } from '@korrin/design/Text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { PortSheetProps } from './EditSwitchPortBottomSheet';
import { useSwitchPortDetails } from './switchPortDetailsContext';
import { useChangeTags } from './useChangeSwitchPort';

const t = makeTranslator({ scope: 'PORTS.VARAz3.TAGS' });

/** Each word that the user types becomes a tag. */
export const AddTagSwitchPortBottomSheet = ({ bottomSheetRef }: PortSheetProps) => {
  // The content of the sheet is rendered only while there is a port, but the sheet itself stays
  // mounted so that its ref works.
  const { switchPort } = useSwitchPortDetails();
  // New tags go after the existing ones. Typing ' lab  floor2 ' splits into '', 'lab', 'floor2'
  // and '', and `filter(Boolean)` drops the empty parts, so two tags are added.
  const changeTags = useChangeTags();
  return (
    <ContentSheet ref={bottomSheetRef}>
      {switchPort && (
        <EditSheet
          title={t('ADD_LABEL')}
          label={t('ADD_INPUT_LABEL')}
          placeholder={t('PLACEHOLDER')}
          value=""
          onSave={(typed) => changeTags((tags) => [...tags, ...typed.split(/\s+/).filter(Boolean)])}
          onClose={() => bottomSheetRef.current?.dismiss()}
        />
      )}
    </ContentSheet>
  );
};

interface TagRemovalProps {
  tags: readonly string[];
  /**
   * Receives the tags to take away, not the ones that remain.
   */
  onSave: (removed: readonly string[]) => Promise<unknown>;
  onClose: () => void;
}

/**
 * Marks tags as removed in a draft and shows the others. While saving, the button shows that it's
 * loading instead of being disabled. Once the last tag is marked, a text takes the place of the
 * tags.
 */
const TagRemoval = ({ tags, onSave, onClose }: TagRemovalProps) => {
  const editor = useEditor({
    // The removed tags. If the remaining tags were saved instead, a tag that another administrator has just added would be lost.
    stored: { removed: [] as readonly string[] },
    save: ({ removed }) => onSave(removed),
  });
  // Without a draft, nothing has been removed yet.
  const removed = editor.draft?.removed ?? [];
  // Tags are compared by their text, so equal tags disappear together: with 'a', 'b', 'a',
  // removing 'a' leaves only 'b'.
  const left = tags.filter((tag) => !removed.includes(tag));
  // The sheet closes only if the editor reports success. Otherwise it stays open with the draft.
  const save = async () => {
    if (await editor.save()) onClose();
  };
  return (
    <>
      <BottomSheet.Header title={t('DELETE_LABEL')} cancelLabel={I18n.t('CANCEL')} onCancelPress={onClose} />
      <BottomSheet.Content>
        <Box gap="sm">
          {tags.length > 0 && (
            <Card label={t('DELETE_LABEL')}>
              <Card.Content flexDirection="row" flexWrap="wrap" gap="xs">
                {left.length ? (
                  left.map((tag, index) => (
                    <Tag
                      key={`${tag} ${index}`}
                      type="removable"
                      onSelected={() => editor.edit({ removed: [...removed, tag] })}
                    >
                      {tag}
                    </Tag>
                  ))
                ) : (
                  <Text>{t('DELETE_EMPTY_TEXT')}</Text>
                )}
              </Card.Content>
            </Card>
          )}
          <Button
            text={I18n.t('SAVE')}
            disabled={!editor.canSave && !editor.isSaving}
            loading={editor.isSaving}
            onPress={save}
          />
        </Box>
      </BottomSheet.Content>
    </>
  );
};

export const DeleteTagSwitchPortBottomSheet = ({ bottomSheetRef }: PortSheetProps) => {
  const { switchPort } = useSwitchPortDetails();
  // The removal is applied to the list that `changeTags` passes in, which can differ from the one
  // on screen. If 'a' was removed from 'a', 'b' and the list is now 'a', 'b', 'c', the result is
  // 'b', 'c'.
  const changeTags = useChangeTags();
  return (
    <ContentSheet ref={bottomSheetRef}>
      {switchPort && (
        <TagRemoval
          tags={switchPort.tags}
          onSave={(removed) => changeTags((tags) => tags.filter((tag) => !removed.includes(tag)))}
          onClose={() => bottomSheetRef.current?.dismiss()}
        />
      )}
    </ContentSheet>
  );
};
