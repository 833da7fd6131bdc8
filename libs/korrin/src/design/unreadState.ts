import { I18n } from '@korrin/i18n/translator';
import type { EmptyStateProps } from './EmptyState';

/** What stands in place of something that couldn't be read: nobody may take it for nothing. Lists do it by their `reading`. */
export const unreadState = (refetch: () => unknown): EmptyStateProps => ({
  status: 'negative',
  title: I18n.t('NETWORK_ERROR'),
  action: { text: I18n.t('RETRY'), onPress: () => void refetch() },
});
