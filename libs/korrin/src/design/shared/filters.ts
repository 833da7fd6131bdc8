export type FilterValue = string | number;

export interface FilterOption {
  value: FilterValue;
  label?: string;
}

/** The chosen values by category. */
export type FilterValues = Readonly<Record<string, readonly FilterValue[]>>;

/** The chosen options by category. */
export type ActiveFilters = Readonly<Record<string, readonly FilterOption[]>>;

export const toggleFilter = (filters: FilterValues, category: string, value: FilterValue): FilterValues => {
  const chosen = filters[category] ?? [];
  return {
    ...filters,
    [category]: chosen.includes(value) ? chosen.filter((other) => other !== value) : [...chosen, value],
  };
};

/** Returns the chosen values without one value of a category. */
export const withoutFilter = (
  filters: ActiveFilters,
  category: string,
  removed: FilterValue,
): Record<string, FilterValue[]> =>
  Object.fromEntries(
    Object.entries(filters).map(([name, options]) => [
      name,
      options.map(({ value }) => value).filter((value) => name !== category || value !== removed),
    ]),
  );
