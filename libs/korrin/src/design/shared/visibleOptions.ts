import type { PickerOption } from './OptionPicker';

/** Returns the options whose texts contain the search text. If tags are chosen, an option must also have one of them. */
export const visibleOptions = <Value>(
  options: readonly PickerOption<Value>[],
  tags: ReadonlySet<unknown>,
  searchText: string,
): PickerOption<Value>[] => {
  const wanted = searchText.trim().toLowerCase();
  return options.filter(
    ({ label, description = '', tags: own = [] }) =>
      (tags.size === 0 || own.some((tag) => tags.has(tag))) &&
      (label.toLowerCase().includes(wanted) || description.toLowerCase().includes(wanted)),
  );
};

/** Returns the chosen tags after a press on `tag`. The tag with the value null stands for all options. */
export const toggleTag = (
  tags: ReadonlySet<unknown>,
  tag: unknown,
  allowsSeveral: boolean,
): ReadonlySet<unknown> => {
  if (tag === null) return new Set();
  if (tags.has(tag)) return new Set([...tags].filter((other) => other !== tag));
  return new Set(allowsSeveral ? [...tags, tag] : [tag]);
};
