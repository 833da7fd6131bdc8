import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { NoData } from '@korrin/components/placeholders';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { failedOf, type Reading, readAgain } from '@korrin/domain/readings';
import type { ReactNode } from 'react';

interface LoadedSettingsProps {
  queries: readonly Reading[];
  /** The form; nothing as long as what it edits is not known. */
  children?: ReactNode;
}

const Unknown = ({ queries }: Pick<LoadedSettingsProps, 'queries'>) => {
  useCloseButton({ side: 'headerLeft' });
  if (failedOf(queries).length === 0) return <LoadingSpinner visible />;
  return <NoData onPress={() => readAgain(queries)} />;
};

/** Shows no form over settings that couldn't be read: saved, it would switch off what is running. */
export const LoadedSettings = ({ queries, children }: LoadedSettingsProps) =>
  children || <Unknown queries={queries} />;
