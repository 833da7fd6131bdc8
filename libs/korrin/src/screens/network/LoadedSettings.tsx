import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { NoData } from '@korrin/components/placeholders';
import { useCloseButton } from '@korrin/components/useCloseButton';
import type { Reading } from '@korrin/domain/readings';
import type { ReactNode } from 'react';

interface LoadedSettingsProps {
  queries: readonly Reading[];
  /** The form; nothing as long as what it edits is not known. */
  children?: ReactNode;
}

const Unknown = ({ queries }: Pick<LoadedSettingsProps, 'queries'>) => {
  useCloseButton({ side: 'headerLeft' });
  const failed = queries.filter(({ error, isFetching }) => error && !isFetching);
  if (failed.length === 0) return <LoadingSpinner visible />;
  return <NoData onPress={() => failed.forEach(({ refetch }) => void refetch())} />;
};

/** Shows no form over settings that couldn't be read: saved, it would switch off what is running. */
export const LoadedSettings = ({ queries, children }: LoadedSettingsProps) =>
  children || <Unknown queries={queries} />;
