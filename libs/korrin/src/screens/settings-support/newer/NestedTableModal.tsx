/*
 * Draws one level of the picker and puts the buttons for cancelling and saving into the header.
 * `useNestedTable` supplies the entries and the actions; a press either opens the next level as
 * another screen or changes the selection in the shared tree.
 */
import { Button } from '@korrin/design/Button';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { I18n } from '@korrin/i18n/translator';
import { useNavigation } from '@react-navigation/native';
import { useEffectEvent, useLayoutEffect } from 'react';
import { type NestedTableParams, useNestedTable } from '../nestedTable';

/** Picks entries from a list, whose entries may have lists of their own. */
export const NestedTableModal = (params: NestedTableParams) => {
  const { title, showDismiss = true } = params;
  const navigation = useNavigation();
  const { entries, isSaving, save, open, select } = useNestedTable(params);
  // Saving has to use the tree as it is at the time of the press. The effect event sees the latest
  // `save`, so the header needn't be set again after each selection.
  const saveLatest = useEffectEvent(() => void save());
  useLayoutEffect(() => {
    navigation.setOptions({
      ...(title === undefined ? {} : { title }),
      ...(showDismiss && {
        headerBackVisible: false,
        headerLeft: () => <Button.Nav text={I18n.t('CANCEL')} onPress={() => navigation.goBack()} />,
      }),
      headerRight: () => <Button.Nav text={I18n.t('SAVE')} onPress={() => saveLatest()} />,
    });
  }, [navigation, title, showDismiss]);

  // There are no entries if the store has no tree or `position` leads to no list.
  if (!entries) return null;
  return (
    <Screen.View>
      <List.FlashList
        paddingTop="none"
        paddingLeft="none"
        paddingRight="none"
        loading={isSaving}
        data={entries}
        getItemData={(entry, _section, index) => ({
          title: entry.label,
          description: entry.next && entry.selected ? entry.renderDetail?.(entry.next.entries) : undefined,
          rightAccessory:
            entry.selected && !entry.next ? (
              <Icon name="Check" color="brandAccent.icon.active" size={22} />
            ) : undefined,
          hidePressable: !entry.next,
          // An entry with a list is never selected by its own press. It becomes selected when
          // something below it is pressed, since `setSelected` marks the parents too.
          onPress: () => (entry.next ? open(entry, index) : select(index)),
        })}
      />
    </Screen.View>
  );
};
