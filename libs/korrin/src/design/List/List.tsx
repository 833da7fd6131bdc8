/*
 * Draws a labelled card with all of its children as rows, or placeholder rows while `loading` is
 * set. `List` is that component with the row types and `FlashList` attached, so callers can write
 * `List.Item` or `List.FlashList`.
 */
import { Children, cloneElement, isValidElement, type ReactNode } from 'react';
import { Box, type BoxProps } from '../Box';
import { Card } from '../Card';
import { Heading } from '../Text';
import { FlashList } from './FlashList';
import { ListItem, RadioListItem } from './ListItem';
import { SkeletonRows } from './SkeletonRows';

export interface ListProps extends Omit<BoxProps, 'children'> {
  label?: string;
  loading?: boolean | { numberOfRows?: number };
  children?: ReactNode;
}

/**
 * Sets `last` on the final row, which then draws no divider. The row has to be a direct child,
 * since a fragment would get the prop in its place.
 */
const withoutLastDivider = (rows: ReactNode[]): ReactNode[] =>
  rows.map((row, index) =>
    index === rows.length - 1 && isValidElement<{ last?: boolean }>(row)
      ? cloneElement(row, { last: true })
      : row,
  );

/** A short list, which renders all of its rows at once. */
const ShortList = ({ label, loading, children, ...others }: ListProps) => {
  if (loading) {
    // `true` gives 6 rows, and an object without a number gives 1.
    return <SkeletonRows label={label} numberOfRows={loading === true ? 6 : (loading.numberOfRows ?? 1)} />;
  }
  // Empty children go first, or one of them could take the place of the last row.
  const rows = Children.toArray(children).filter(Boolean);
  return (
    <Box gap="xs" {...others}>
      {label ? (
        <Box paddingLeft="sm">
          <Heading size="h4">{label}</Heading>
        </Box>
      ) : null}
      <Card padding="none" gap="none">
        {withoutLastDivider(rows)}
      </Card>
    </Box>
  );
};

export const List = Object.assign(ShortList, { Item: ListItem, RadioItem: RadioListItem, FlashList });
