import { useTask } from '@korrin/components/useTask';
import { ask } from '@korrin/domain/dialogs';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { nestedValueExists } from '@korrin/domain/nested';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import type { NestedModalData } from '@korrin/store/reducers/entities';
import { nestedModalDataState } from '@korrin/store/selectors/root';
import { StackActions, useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';

/** An entry of a picker with several levels. The calling screen may add fields of its own. */
export interface NestedEntry {
  /** Unique within its list. */
  label?: string;
  value?: unknown;
  selected?: boolean;
  next?: {
    title?: string;
    entries: readonly NestedEntry[];
    /** At most one entry is selected at a time. */
    singleChoice?: boolean;
  } | null;
  /** Returns a text about the entries that are selected below this one. */
  renderDetail?(entries: readonly NestedEntry[]): string | undefined;
}

export interface NestedTableOptions {
  /** Renders a row. Only the older layout uses this. */
  customRender?(entry: never, index: number): ReactNode;
  /** Goes back by one screen after saving, and not to the first of the stack. */
  singleDismiss?: boolean;
  /** A second press deselects an entry. */
  toggle?: boolean;
}

export interface NestedTableParams {
  /** The indexes that lead from the root to this list, one for each level. */
  position?: readonly number[];
  title?: string;
  showDismiss?: boolean;
  options?: NestedTableOptions;
  onSave(chosen: readonly NestedEntry[]): Promise<unknown>;
}

export function getNestedData(
  tree: NestedEntry | null | undefined,
  position: readonly number[],
): NestedEntry | null;
export function getNestedData(
  tree: NestedEntry | null | undefined,
  position: readonly number[],
  asList: true,
): readonly NestedEntry[] | null;
export function getNestedData(
  tree: NestedEntry | null | undefined,
  position: readonly number[],
  asList = false,
) {
  const path = position.flatMap((index) => ['next', 'entries', index]);
  return nestedValueExists(tree, asList ? [...path, 'next', 'entries'] : path, null);
}

const deselected = (entry: NestedEntry): NestedEntry => ({
  ...entry,
  selected: false,
  ...(entry.next && { next: { ...entry.next, entries: entry.next.entries.map(deselected) } }),
});

/** Selects the entry at `position`, and all of its parents except the root. With `toggle`, selected ones are deselected. */
export const setSelected = (
  node: NestedEntry,
  position: readonly number[],
  depth = 0,
  options: Pick<NestedTableOptions, 'toggle'> = {},
): NestedEntry => {
  const marked = depth === 0 ? { ...node } : { ...node, selected: options.toggle ? !node.selected : true };
  const { next } = marked;
  if (depth >= position.length || !next) return marked;
  const place = position[depth];
  const child = setSelected(next.entries[place], position, depth + 1, options);
  const replace = (entry: NestedEntry, index: number) => {
    if (next.singleChoice) return entry.value === child.value ? child : deselected(entry);
    return index === place ? child : entry;
  };
  return { ...marked, next: { ...next, entries: next.entries.map(replace) } };
};

/** Returns the selected entries, with only the selected entries below each of them. */
export const filterSelectedData = (entries: readonly NestedEntry[]): NestedEntry[] =>
  entries
    .filter(({ selected }) => selected)
    .map((entry) =>
      entry.next
        ? { ...entry, next: { ...entry.next, entries: filterSelectedData(entry.next.entries) } }
        : entry,
    );

/** The logic of the picker in both layouts. All levels edit the same tree, which the calling screen has put into the store. */
export const useNestedTable = ({ position = [], options = {}, onSave }: NestedTableParams) => {
  const navigation = useNavigation();
  const { setNestedModalData } = useActions();
  const tree = useAppSelector(nestedModalDataState) as NestedEntry | null | undefined;
  const saving = useTask(
    () => onSave(filterSelectedData(getNestedData(tree, [], true) ?? [])),
    (failure) => (isSessionEnd(failure) ? undefined : ask('', failureText(failure))),
  );
  const save = async () => {
    if (!(await saving.run()) || !navigation.isFocused()) return;
    if (options.singleDismiss) navigation.goBack();
    else navigation.dispatch(StackActions.popToTop());
  };
  /** Opens the list below an entry as a new screen. */
  const open = (entry: NestedEntry, index: number) =>
    navigation.dispatch(
      StackActions.push('NestedTable', {
        title: entry.next?.title,
        position: [...position, index],
        onSave,
        options,
      }),
    );
  const select = (index: number) => {
    if (tree) setNestedModalData(setSelected(tree, [...position, index], 0, options) as NestedModalData);
  };
  return { entries: getNestedData(tree, position, true), isSaving: saving.isPending, save, open, select };
};
