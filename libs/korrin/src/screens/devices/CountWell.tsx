import { Box } from '@korrin/design/Box';
import { Card } from '@korrin/design/Card';
import { Status, type StatusProps } from '@korrin/design/Status';
import { Heading, type HeadingProps, Text } from '@korrin/design/Text';

interface CountWellProps {
  count: number;
  label: string;
  status?: StatusProps['status'];
  size?: HeadingProps['size'];
  onPress?: () => void;
}

/** A part of a card that shows a number. With `onPress`, it opens the list of what was counted. */
export const CountWell = ({ count, label, status, size = 'h2', onPress }: CountWellProps) => (
  <Card.Well flex={1} onPress={onPress}>
    <Heading size={size}>{count}</Heading>
    <Box flexDirection="row" alignItems="center" gap="2xs">
      <Status status={status} size={12} />
      <Text size="p3">{label}</Text>
    </Box>
  </Card.Well>
);
