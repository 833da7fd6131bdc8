/*
 * Shows options in a bottom sheet, narrowed by a search text and by filter tags. Those two are
 * state of the picker, while the selection belongs to the caller: a press only calls
 * `onSelectOption`, and the marks follow the `selectedOptions` passed back. Rows are radio
 * buttons, or checkboxes with `multiSelect`.
 */
import { type ReactNode, type Ref, useState } from 'react';
import { BottomSheet, type BottomSheetMethods } from '../BottomSheet';
import type { SnapPoint } from '../BottomSheet/shared';
import { Box } from '../Box';
import { Checkbox } from '../Checkbox';
import type { ItemData } from '../List/formatListData';
import { SearchBar } from '../SearchBar';
import type { PickerOption } from './OptionPicker';
import { type FilterTag, SelectableTagsList } from './SelectableTagsList';
import { toggleTag, visibleOptions } from './visibleOptions';

export interface FilterPickerProps<Value> {
  ref?: Ref<BottomSheetMethods>;
  title?: string;
  onCancelPress?: () => void;
  /**
   * Called by the header's reset button. The picker itself keeps its search text and tags then.
   */
  onResetPress?: () => void;
  options: readonly PickerOption<Value>[];
  filterTags?: readonly FilterTag[];
  /**
   * Gets the pressed value, with `multiSelect` too. Whether this adds or removes the value is up
   * to the caller.
   */
  onSelectOption: (value: Value) => void;
  /** Without `multiSelect`, only the first one counts. */
  selectedOptions?: readonly Value[];
  snapPoints?: readonly SnapPoint[];
  testID?: string;
  multiSelect?: boolean;
  hasSearchBar?: boolean;
  supportMultipleFilterTags?: boolean;
  enableContentPanningGesture?: boolean;
  footer?: ReactNode;
}

/** A sheet for choosing from a long list. A choice doesn't close the sheet. */
export const FilterPicker = <Value,>({
  ref,
  title,
  onCancelPress,
  onResetPress,
  options,
  filterTags = [],
  onSelectOption,
  selectedOptions = [],
  snapPoints,
  testID,
  multiSelect = false,
  hasSearchBar = false,
  supportMultipleFilterTags = false,
  enableContentPanningGesture = true,
  footer,
}: FilterPickerProps<Value>) => {
  // The text and the tags outlast a closed sheet for as long as the picker stays mounted.
  const [searchText, setSearchText] = useState('');
  const [tags, setTags] = useState<ReadonlySet<unknown>>(new Set());

  // Builds the data of one row. The label completes the test ID: "DSCP_TAG_PICKER" and the label
  // "46" give "DSCP_TAG_PICKER.46".
  const rowOf = ({ label, description, value }: PickerOption<Value>): ItemData => {
    const row = { testID: testID ? `${testID}.${label}` : label, title: label, description };
    const select = () => onSelectOption(value);
    // All radio rows get the same checked value, the first selected one. It is undefined if
    // nothing is selected.
    if (!multiSelect) {
      return {
        ...row,
        kind: 'radio',
        radioValue: value,
        checkedRadioValue: selectedOptions[0],
        onRadioValueChanged: select,
      };
    }
    // The row and its checkbox share one handler, which ignores the checkbox's new state, so a
    // press on either has the same effect. `includes` compares objects by identity: values that
    // are objects must be the same instances in `options` and `selectedOptions`.
    return {
      ...row,
      hidePressable: true,
      isSpokenFor: true,
      onPress: select,
      leftAccessory: (
        <Checkbox checked={selectedOptions.includes(value)} onValueChange={select} aria-label={label} />
      ),
    };
  };

  // The box for the search bar and the tags is left out if there is neither, so that its padding
  // takes no space. The options are filtered again in each render, from the current text and tags.
  return (
    <BottomSheet.Modal
      ref={ref}
      index={0}
      snapPoints={snapPoints}
      enableContentPanningGesture={enableContentPanningGesture}
    >
      <BottomSheet.Header title={title} onCancelPress={onCancelPress} onResetPress={onResetPress} />
      {(hasSearchBar || filterTags.length > 0) && (
        <Box padding="sm" paddingBottom="none">
          {hasSearchBar && (
            <SearchBar
              testID={testID && `${testID}_SEARCH`}
              value={searchText}
              onChangeText={setSearchText}
            />
          )}
          {filterTags.length > 0 && (
            <Box marginTop={hasSearchBar ? 'sm' : 'none'}>
              <SelectableTagsList
                tags={filterTags}
                selected={[...tags]}
                onSelect={(tag) => setTags(toggleTag(tags, tag, supportMultipleFilterTags))}
                testID={testID}
              />
            </Box>
          )}
        </Box>
      )}
      <BottomSheet.FlashList
        testID={testID}
        data={visibleOptions(options, tags, hasSearchBar ? searchText : '')}
        getItemData={rowOf}
      />
      {footer ? <BottomSheet.Content>{footer}</BottomSheet.Content> : null}
    </BottomSheet.Modal>
  );
};
