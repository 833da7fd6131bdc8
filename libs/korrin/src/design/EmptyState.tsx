/*
 * Fills the available space with a centred status picture, followed by whichever of title,
 * description and action button are given.
 */
import { Box } from './Box';
import { Button, type ButtonProps } from './Button';
import { Empty, type EmptyProps } from './Status';
import { Heading, Text } from './Text';

export interface EmptyStateProps {
  status?: EmptyProps['status'];
  title?: string;
  description?: string;
  /**
   * All props of the button, spread onto it unchanged, so the caller supplies its press handler
   * here.
   */
  action?: ButtonProps;
}

export const EmptyState = ({ status = 'informational', title, description, action }: EmptyStateProps) => (
  <Box flex={1} backgroundColor="default.bg.base" alignItems="center" justifyContent="center">
    <Empty status={status} />
    {title ? (
      <Heading size="h2" textAlign="center">
        {title}
      </Heading>
    ) : null}
    {description ? (
      <Text size="p2" color="light" textAlign="center">
        {description}
      </Text>
    ) : null}
    {action && (
      <Box marginVertical="md">
        <Button {...action} />
      </Box>
    )}
  </Box>
);
