/*
 * Shows a coloured message inside the page, with an icon for its status. With `onDismiss`, the
 * whole box can be pressed and shows an X; without it, the box is plain content.
 */
import type { ReactNode } from 'react';
import { Box } from './Box';
import { Icon } from './Icon';
import { PressArea } from './PressArea';
import { Alert } from './Status';
import { Text } from './Text';

const fills = {
  informational: 'info.bg.strong.base',
  positive: 'positive.bg.strong.base',
  warning: 'warning.bg.strong.base',
  negative: 'negative.bg.strong.base',
} as const;

export interface InlineNotificationProps {
  status?: keyof typeof fills;
  message?: string;
  children?: ReactNode;
  onDismiss?: () => void;
}

/**
 * The X is only a sign, since the surrounding area handles the press. `aria-live="polite"` lets
 * screen readers finish speaking before they read out a changed message.
 */
const Inline = ({ status = 'informational', message, children, onDismiss }: InlineNotificationProps) => (
  <PressArea onPress={onDismiss && (() => onDismiss())} aria-live="polite">
    <Box
      flexDirection="row"
      alignItems="center"
      gap="2xs"
      padding="xs"
      borderRadius="md"
      backgroundColor={fills[status]}
    >
      <Alert status={status} />
      <Box flex={1}>
        {message ? <Text color="default.text.base">{message}</Text> : null}
        {children}
      </Box>
      {onDismiss && <Icon name="X" size={20} />}
    </Box>
  </PressArea>
);

export const Notification = { Inline };
