import { isSameContent } from '@korrin/domain/sameContent';

/** What the ports have in common. Fields in which they differ have no value, so whatever the user chooses is a change. */
export const commonFields = <Port extends object>([first, ...others]: readonly Port[]): Partial<Port> => {
  const fields: Partial<Port> = { ...first };
  for (const name in fields) {
    if (!others.every((port) => isSameContent(port[name], fields[name]))) fields[name] = undefined;
  }
  return fields;
};

/** The entries that the user adds to the lists of several ports, or removes from them. Each port keeps its other entries. */
export interface ListChange {
  added: readonly string[];
  removed: readonly string[];
}

export const UNCHANGED_LIST: ListChange = { added: [], removed: [] };

export const changeList = (list: readonly string[], { added, removed }: ListChange): string[] => [
  ...list.filter((entry) => !removed.includes(entry)),
  ...added.filter((entry) => !list.includes(entry)),
];

/** Combines the lists of several ports into one: the entries that all of them have, with the user's changes. */
export const shareLists = (
  [first = [], ...others]: readonly (readonly string[])[],
  change: ListChange = UNCHANGED_LIST,
) => {
  const common = first.filter((entry) => others.every((list) => list.includes(entry)));
  return {
    entries: changeList(common, change),
    /** Whether some of the lists have further entries. */
    hasMore: [first, ...others].some((list) => list.length > common.length),
    changeTo: (entries: readonly string[]): ListChange => ({
      added: entries.filter((entry) => !common.includes(entry)),
      removed: common.filter((entry) => !entries.includes(entry)),
    }),
  };
};
