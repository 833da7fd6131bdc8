/*
 * Shows a header with the chosen item, and below it, while open, a searchable list of all items.
 * The open state and the search text live in the selector, whereas the chosen id belongs to the
 * caller: a press on an item only reports its id through `onSelect`, and the check mark moves when
 * the caller passes a new `selected`. The caller can also open and close the list through the ref.
 */
import { I18n } from '@korrin/i18n/translator';
import { type ReactElement, type ReactNode, type Ref, useImperativeHandle, useState } from 'react';
import { FlatList, type RefreshControlProps, View } from 'react-native';
import { Box, mapBorderPropsToStyles, mapSpacingPropsToStyles } from '../Box';
import { Icon } from '../Icon';
import { PressArea } from '../PressArea';
import { SearchBar } from '../SearchBar';
import { Heading, Text } from '../Text';
import { useTheme } from '../theme';

/**
 * The `id` has to be unique within the list: it is the key of the row, and it decides which item
 * is marked as chosen. The `name` is what the search looks at.
 */
export interface DrawerItem {
  id: string;
  name: string;
}

export interface DrawerSelectorMethods {
  isOpen: () => boolean;
  open: () => void;
  close: () => void;
}

interface DrawerSelectorItemProps<Item> {
  item: Item;
  selected: boolean;
  renderItemIcon?: (item: Item) => ReactNode;
  onPress?: (id: string) => void;
  testID?: string;
}

/**
 * A row of the list. It reports the item's id rather than the item, and does nothing on a press
 * without a handler.
 */
const DrawerSelectorItem = <Item extends DrawerItem>({
  item,
  selected,
  renderItemIcon,
  onPress,
  testID,
}: DrawerSelectorItemProps<Item>) => (
  <PressArea testID={testID} onPress={() => onPress?.(item.id)} selected={selected}>
    <Box
      flexDirection="row"
      alignItems="center"
      gap="sm"
      padding="xs"
      borderRadius="md"
      backgroundColor={selected && 'control.bg.active'}
    >
      {renderItemIcon?.(item)}
      <Box flex={1}>
        <Text size="p1" weight="semiBold" color={selected ? 'regular' : 'light'}>
          {item.name}
        </Text>
      </Box>
      {selected && <Icon name="Check" color="brandAccent.icon.active" />}
    </Box>
  </PressArea>
);

export interface DrawerSelectorProps<Item> {
  ref?: Ref<DrawerSelectorMethods>;
  /** Shown above the name of the chosen item. */
  title?: string;
  titleIcon?: ReactNode;
  items?: readonly Item[];
  renderItemIcon?: (item: Item) => ReactNode;
  /**
   * The id of the chosen item. If it is null or not among `items`, the header shows no name.
   */
  selected?: string | null;
  refreshControl?: ReactElement<RefreshControlProps>;
  onSelect?: (id: string) => void;
  /**
   * Rows derive their own from it: "NETWORKS" and the id "N_1" give "NETWORKS.ITEM.N_1".
   */
  testID?: string;
}

/** Shows the chosen item. A press opens or closes the list of all items. A choice doesn't close the list: the caller has to. */
export const DrawerSelector = <Item extends DrawerItem>({
  ref,
  title,
  titleIcon,
  items,
  renderItemIcon,
  selected,
  refreshControl,
  onSelect,
  testID,
}: DrawerSelectorProps<Item>) => {
  const theme = useTheme();
  const [isOpen, setOpen] = useState(false);
  // Kept outside the list, so the text is still there when the list is closed and opened again.
  const [searchText, setSearchText] = useState('');
  // Without a dependency list, the handle is renewed after each render. With an empty one,
  // `isOpen` would go on returning the `false` of the first render.
  useImperativeHandle(ref, () => ({
    isOpen: () => isOpen,
    open: () => setOpen(true),
    close: () => setOpen(false),
  }));
  // Makes the search ignore case and outer spaces: " Lab " becomes "lab" and finds "Lab 2".
  // Without any text, every name matches.
  const wanted = searchText.trim().toLowerCase();
  // Undefined while the selector is closed, and also while the items haven't arrived; then only
  // the header shows. An empty array still opens, with a count of 0.
  const list = isOpen ? items : undefined;
  // The heading counts all items, not the matches: with 3 matches among 12 items, the count stays
  // 12. `keyboardShouldPersistTaps` lets the first tap on a row choose it while the search
  // keyboard is open; by default, that tap would only close the keyboard.
  return (
    <View
      testID={testID}
      style={{
        // Lets a long list scroll in the space that is left in the drawer, even while another selector is open.
        ...(list && { flexShrink: 1, minHeight: 220 }),
        ...mapSpacingPropsToStyles({ padding: 'sm', gap: 'sm' }, theme).style,
        ...mapBorderPropsToStyles({ bottomDividerBorder: true }, theme).style,
      }}
    >
      <PressArea onPress={() => setOpen(!isOpen)} aria-expanded={isOpen}>
        <Box flexDirection="row" alignItems="center" gap="sm">
          {titleIcon}
          <Box flex={1}>
            <Text size="p2" weight="semiBold" color="light">
              {title}
            </Text>
            <Text size="p1" weight="semiBold">
              {items?.find(({ id }) => id === selected)?.name}
            </Text>
          </Box>
          <Icon name={isOpen ? 'CaretUp' : 'CaretDown'} />
        </Box>
      </PressArea>
      {list && (
        <View style={{ flexShrink: 1, gap: theme.SizeXs }}>
          <SearchBar value={searchText} onChangeText={setSearchText} />
          <Heading size="h4">{I18n.t('DRAWER.NETWORK_LIST.ALL', { count: list.length })}</Heading>
          <FlatList
            data={list.filter(({ name }) => name.toLowerCase().includes(wanted))}
            keyExtractor={({ id }) => id}
            keyboardShouldPersistTaps="handled"
            refreshControl={refreshControl}
            renderItem={({ item }) => (
              <DrawerSelectorItem
                item={item}
                selected={item.id === selected}
                renderItemIcon={renderItemIcon}
                onPress={onSelect}
                testID={testID && `${testID}.ITEM.${item.id}`}
              />
            )}
          />
        </View>
      )}
    </View>
  );
};
