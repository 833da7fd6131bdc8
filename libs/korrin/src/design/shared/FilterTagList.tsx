/*
 * Shows the active filters of all categories as one scrolling row of removable tags. It holds no
 * state: a press hands the caller the filters without the pressed one.
 */
import { ScrollView } from 'react-native';
import { Box } from '../Box';
import { Tag } from '../Tag';
import { type ActiveFilters, type FilterValues, withoutFilter } from './filters';

export interface FilterTagListProps {
  filters: ActiveFilters;
  // Declared as a method, so that TypeScript accepts handlers of narrower types.
  onUpdateFilters(filters: FilterValues): void;
}

/** The active filters. Pressing a filter removes it. */
export const FilterTagList = ({ filters, onUpdateFilters }: FilterTagListProps) => {
  // Puts the category into each option, because removing a filter takes both: `{ status: [a, b],
  // type: [c] }` becomes three tags.
  const tags = Object.entries(filters).flatMap(([category, options]) =>
    options.map((option) => ({ category, ...option })),
  );
  // Without filters, not even the padding of the row remains.
  if (tags.length === 0) return null;
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} style={{ flexGrow: 0 }}>
      <Box flexDirection="row" gap="xs" paddingHorizontal="sm" paddingVertical="xs">
        {tags.map(({ category, value, label }, index) => (
          <Tag
            key={`${category} ${value} ${index}`}
            type="removable"
            onSelected={() => onUpdateFilters(withoutFilter(filters, category, value))}
          >
            {label ?? value}
          </Tag>
        ))}
      </Box>
    </ScrollView>
  );
};
