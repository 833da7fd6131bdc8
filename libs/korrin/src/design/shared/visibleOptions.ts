import type { PickerOption } from './OptionPicker';

/** The options that carry one of the tags, if any is chosen, and whose texts contain the search text. */
export const visibleOptions = <Value>(
  options: readonly PickerOption<Value>[],
  tags: ReadonlySet<unknown>,
  searchText: string,
): PickerOption<Value>[] => {
  const wanted = searchText.toLowerCase();
  return options.filter(
    ({ label, description = '', tags: own = [] }) =>
      (tags.size === 0 || own.some((tag) => tags.has(tag))) &&
      (label.toLowerCase().includes(wanted) || description.toLowerCase().includes(wanted)),
  );
};

/** The chosen tags after a press on one of them; the tag without a value stands for all options. */
export const toggleTag = (
  tags: ReadonlySet<unknown>,
  tag: unknown,
  allowsSeveral: boolean,
): ReadonlySet<unknown> => {
  if (tag === null) return new Set();
  if (tags.has(tag)) return new Set([...tags].filter((other) => other !== tag));
  return new Set(allowsSeveral ? [...tags, tag] : [tag]);
};
