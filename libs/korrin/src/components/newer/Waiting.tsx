import { Box } from '@korrin/design/Box';
import { EmptyState } from '@korrin/design/EmptyState';
import { Loader } from '@korrin/design/Loader';
import { unreadState } from '@korrin/design/unreadState';
import { failedOf, type Readings, readAgain } from '@korrin/domain/readings';

/** Fills a screen while its data is being read. After a failure, it shows an error and a Retry button. */
export const Waiting = ({ reading }: { reading: Readings }) =>
  failedOf(reading).length > 0 ? (
    <EmptyState {...unreadState(() => readAgain(reading))} />
  ) : (
    <Box flex={1} alignItems="center" justifyContent="center" padding="xl" backgroundColor="default.bg.base">
      <Loader.Spinner size="large" />
    </Box>
  );
