/*
 * Keeps a working copy of the excluded websites, which the user can add to, change and delete
 * from. Adding and changing happen on `SkeldraExcludeURL`, which reports back through
 * `addEditURL`. This screen saves nothing itself: the finished list goes to the opener when the
 * screen unmounts.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { EditableRow } from '@korrin/components/EditableRow';
import { ListRow } from '@korrin/components/ListRow';
import { useScreenNavigation } from '@korrin/components/navigation';
import { NoDataFooter } from '@korrin/components/placeholders';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { useEditMode } from '@korrin/components/useEditMode';
import { SPACING } from '@korrin/domain/constants';
import { removeElementAtIndex } from '@korrin/domain/text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';

const t = makeTranslator({ scope: 'SKELDRA.EXCLUDE_URL' });

export interface SkeldraExcludedURLsParams {
  passedExcludedURLs: readonly string[];
  /** Called once with the new list, when the screen unmounts. */
  updateURLs: (urls: string[]) => void;
}

/** The websites that the protection never blocks. */
const SkeldraExcludedURLsScreen = ({ passedExcludedURLs, updateURLs }: SkeldraExcludedURLsParams) => {
  const { navigate } = useScreenNavigation();
  const isEditing = useEditMode();
  // The copy leaves the opener's list untouched while the user edits.
  const [urls, setUrls] = useState([...passedExcludedURLs]);
  // The cleanup below is created once, on the first mount. The effect event makes it see the
  // latest `urls`; without it, the opener would get the original list back and lose the edits.
  const handBack = useEffectEvent(() => updateURLs(urls));
  useEffect(() => () => handBack(), []);

  // Adds the website if there is no `rowId`, otherwise replaces the one at that index. The update
  // starts from `current` because the other screen may hold this function from an earlier render.
  // Blank entries are dropped afterwards: replacing index 0 of two websites with a space leaves
  // just the second. The remaining texts keep any spaces around them.
  const addEditURL = (rowId: number | undefined, url: string) =>
    setUrls((current) =>
      (rowId === undefined
        ? [...current, url]
        : current.map((other, index) => (index === rowId ? url : other))
      )
        // The cloud refuses the whole list if one of its entries is blank.
        .filter((other) => other.trim()),
    );
  // An index serves as both key and `rowId`, so it is valid only for the list as rendered. After a
  // deletion, the rows behind it move up by one and are rendered with new handlers.
  return (
    <FullScreenContainerView withScroll>
      <SectionListHeader
        withHorizontalMargin
        heading={t('LIST_HEADER')}
        onPress={() => navigate('SkeldraExcludeURL', { addEditURL })}
      />
      {urls.map((url, rowId) => (
        <EditableRow
          key={rowId}
          isEditing={isEditing}
          onDelete={() => setUrls(removeElementAtIndex(urls, rowId))}
        >
          <ListRow
            rowStyles={styles.row}
            onPress={() => navigate('SkeldraExcludeURL', { rowId, passedURL: url, addEditURL })}
          >
            {url}
          </ListRow>
        </EditableRow>
      ))}
      <NoDataFooter data={urls} noDataString={t('EMPTY_STATE')} />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({ row: { paddingHorizontal: SPACING.default } });

export default SkeldraExcludedURLsScreen;
