/*
 * Draws a card with `numberOfRows` placeholder bars under a real heading, a placeholder heading or
 * none. The two kinds of heading don't exclude each other here, so the caller should ask for only
 * one of them.
 */
import { Box } from '../Box';
import { Card } from '../Card';
import { Loader } from '../Loader';
import { Heading } from '../Text';

interface SkeletonRowsProps {
  label?: string;
  hasSkeletonLabel?: boolean;
  numberOfRows: number;
}

/** Placeholders for a section of a list whose rows are still loading. */
export const SkeletonRows = ({ label, hasSkeletonLabel = false, numberOfRows }: SkeletonRowsProps) => (
  <Box gap="xs">
    {label ? (
      <Box paddingLeft="sm">
        <Heading size="h4">{label}</Heading>
      </Box>
    ) : null}
    {hasSkeletonLabel && <Loader.Skeleton color="strong" />}
    <Card gap="xs">
      {Array.from({ length: numberOfRows }, (_, index) => (
        <Loader.Skeleton key={index} height="large" />
      ))}
    </Card>
  </Box>
);
