/*
 * Draws one level of a list that can be nested, and puts the save button, and on request a cancel
 * button, into the navigation header. `useNestedTable` holds the state: it supplies the entries
 * and the saving flag, and takes the user's presses as `open` or `select`. The rows only display
 * what they are given, unless the caller's options bring a renderer of their own.
 */
import { CancelButton, SaveButton } from '@korrin/components/headerButtons';
import { KvoTable } from '@korrin/components/KvoTable';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { withQuellonReplacementAdapter } from '@korrin/design/adapter';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { useNavigation } from '@react-navigation/native';
import { useEffectEvent, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  type NestedEntry,
  type NestedTableOptions,
  type NestedTableParams,
  useNestedTable,
} from './nestedTable';
import { NestedTableModal as NewerNestedTableModal } from './newer/NestedTableModal';

const CHECKMARK_SIZE = 25;

interface RowProps {
  rowData: NestedEntry & { onPress?: () => void };
  rowIndex: number;
  options?: NestedTableOptions;
}

/**
 * Whether the `next` key is present decides about the disclosure arrow, and the table's `onPress`
 * uses the same test to choose between `open` and `select`. Keep the two alike, or a row with an
 * arrow would select instead of opening.
 */
export const NestedTableRenderRow = ({ rowData, rowIndex, options }: RowProps) => {
  const { primary } = useThemeColors().navigation;
  if (options?.customRender) return options.customRender(rowData as never, rowIndex);
  const { label, selected, next, renderDetail, onPress } = rowData;
  // An unselected entry gets an empty box of the checkmark's size, so labels don't shift when the
  // selection moves.
  const mark =
    selected && !next ? (
      <TavrinIcon name="done" size={CHECKMARK_SIZE} color={primary} testID="NESTED_TABLE.SELECTED" />
    ) : (
      <View style={styles.unmarked} />
    );
  return (
    <SimpleDisclosureRow
      icon={next ? undefined : mark}
      hideDisclosureIcon={!('next' in rowData)}
      subtitle={next && selected ? renderDetail?.(next.entries) : undefined}
      onPress={onPress}
    >
      {label}
    </SimpleDisclosureRow>
  );
};

/** Picks entries from a list, whose entries may have lists of their own. */
const OlderNestedTableModal = (params: NestedTableParams) => {
  const { title, showDismiss = false, options } = params;
  const navigation = useNavigation();
  const { entries, isSaving, save, open, select } = useNestedTable(params);
  // The header button is set up only when the effect below runs again. The effect event lets that
  // older button still call the `save` of the latest render.
  const saveLatest = useEffectEvent(() => void save());
  useLayoutEffect(() => {
    // An undefined title is left out altogether, so that it doesn't overwrite the one the screen
    // already has.
    navigation.setOptions({
      ...(title === undefined ? {} : { title }),
      ...(showDismiss && {
        headerBackVisible: false,
        headerLeft: () => <CancelButton onPress={() => navigation.goBack()} />,
      }),
      headerRight: () => <SaveButton onPress={() => saveLatest()} />,
    });
  }, [navigation, title, showDismiss]);

  if (!entries) return null;
  return (
    <KvoTable
      data={entries}
      loading={isSaving}
      keyExtractor={(entry, index) => entry.label ?? String(index)}
      onPress={(entry, index) => ('next' in entry ? open(entry, index) : select(index))}
      renderRow={(row, index) => <NestedTableRenderRow rowData={row} rowIndex={index} options={options} />}
    />
  );
};

const styles = StyleSheet.create({ unmarked: { width: CHECKMARK_SIZE, height: CHECKMARK_SIZE } });

export const NestedTableModal = withQuellonReplacementAdapter(OlderNestedTableModal, NewerNestedTableModal);

export default NestedTableModal;
