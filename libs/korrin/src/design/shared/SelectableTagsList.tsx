/*
 * Shows tags in a row that scrolls sideways and reports the value of a pressed one; the caller
 * decides what is selected, so a press changes nothing until `selected` does.
 */
import { ScrollView } from 'react-native';
import { Box } from '../Box';
import { Tag } from '../Tag';

export interface FilterTag<Value = unknown> {
  label: string;
  /** Null stands for all options. */
  value: Value;
}

export interface SelectableTagsListProps<Value> {
  tags: readonly FilterTag<Value>[];
  onSelect: (value: Value) => void;
  selected: readonly Value[];
  testID?: string;
}

export const SelectableTagsList = <Value,>({
  tags,
  onSelect,
  selected,
  testID,
}: SelectableTagsListProps<Value>) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    keyboardShouldPersistTaps="handled"
    style={{ flexGrow: 0 }}
  >
    <Box flexDirection="row" gap="xs">
      {tags.map(({ label, value }) => {
        // The tag for null is lit while nothing is selected: [] lights it, and ['a'] lights the
        // tag 'a' instead.
        const isSelected = (value === null && selected.length === 0) || selected.includes(value);
        // This is also the React key, so values must differ as text: 1 and '1' would clash.
        const id = testID ? `${testID}.${value}` : `${value}`;
        return (
          <Tag
            key={id}
            type="selectable"
            selected={isSelected}
            onSelected={() => onSelect(value)}
            testID={isSelected ? `${id}.SELECTED` : id}
          >
            {label}
          </Tag>
        );
      })}
    </Box>
  </ScrollView>
);
