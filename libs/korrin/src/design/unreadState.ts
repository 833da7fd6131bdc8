import { I18n } from '@korrin/i18n/translator';
import type { EmptyStateProps } from './EmptyState';

/** Shown instead of content that couldn't be loaded, which must not look empty. A list with a `reading` shows this by itself. */
export const unreadState = (refetch: () => unknown): EmptyStateProps => ({
  status: 'negative',
  title: I18n.t('NETWORK_ERROR'),
  action: { text: I18n.t('RETRY'), onPress: () => void refetch() },
});
