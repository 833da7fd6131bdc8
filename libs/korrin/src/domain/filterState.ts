import { analytics } from '@korrin/platform/analytics';
import { useState } from 'react';
import { isRecord, isString } from './guards';

/** The filter values that the user has chosen, by category, in the order in which they were chosen. */
export type FilterSet = ReadonlyMap<string, ReadonlySet<string> | undefined>;

/** For categories that aren't text fields of an item: returns for each value of the category whether the item has it. */
export type FilterConfiguration<T> = (item: T) => Readonly<Record<string, Readonly<Record<string, boolean>>>>;

export const toFilterPairs = (filters: FilterSet): [category: string, value: string][] =>
  [...filters].flatMap(([category, values]) =>
    [...(values ?? [])].map((value): [string, string] => [category, value]),
  );

export const diffFilters = (current: FilterSet, next: FilterSet): [category: string, value: string][] =>
  toFilterPairs(next).filter(([category, value]) => !current.get(category)?.has(value));

/** Whether an item has a chosen value in every category. */
export const matchFilters = <T>(
  item: T,
  filters: FilterSet,
  filterConfiguration?: FilterConfiguration<T>,
): boolean => {
  const derived = filterConfiguration?.(item);
  return [...filters].every(([category, values]) => {
    if (!values) return false;
    const counted = derived?.[category];
    if (counted) return [...values].some((value) => counted[value]);
    const field = isRecord(item) ? item[category] : undefined;
    return isString(field) && values.has(field);
  });
};

interface FilterOptions<T> {
  /** If given, the hook itself filters nothing: the listener does, for instance with another request to the server. */
  onFilterChange?: (filters: FilterSet) => void;
  filterConfiguration?: FilterConfiguration<T>;
}

/** Returns the filters that the user has chosen for a list, and the items that match them. */
export const useFilteredState = <T>(
  initialFilters: FilterSet,
  data: readonly T[],
  { onFilterChange, filterConfiguration }: FilterOptions<T> = {},
) => {
  const [filters, storeFilters] = useState(initialFilters);

  const update = (next: FilterSet) => {
    storeFilters(next);
    onFilterChange?.(next);
  };

  return {
    filters,
    filteredData: onFilterChange
      ? data
      : data.filter((item) => matchFilters(item, filters, filterConfiguration)),
    setFilters: (next: FilterSet) => {
      for (const [filterCategory, filterValue] of diffFilters(filters, next)) {
        analytics.logEvent('list_filter', { filterCategory, filterValue });
      }
      update(next);
    },
    clearFilters: () => update(new Map()),
    removeFilter: (category: string, value: string) => {
      const values = new Set(filters.get(category));
      values.delete(value);
      const next = new Map(filters);
      if (values.size) next.set(category, values);
      else next.delete(category);
      update(next);
    },
  };
};
