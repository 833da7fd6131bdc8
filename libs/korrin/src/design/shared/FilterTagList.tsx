import { ScrollView } from 'react-native';
import { Box } from '../Box';
import { Tag } from '../Tag';
import { type ActiveFilters, type FilterValues, withoutFilter } from './filters';

export interface FilterTagListProps {
  filters: ActiveFilters;
  // A method, so that handlers of narrower values fit.
  onUpdateFilters(filters: FilterValues): void;
}

/** The filters in force; pressing one removes it. */
export const FilterTagList = ({ filters, onUpdateFilters }: FilterTagListProps) => {
  const tags = Object.entries(filters).flatMap(([category, options]) =>
    options.map((option) => ({ category, ...option })),
  );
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
