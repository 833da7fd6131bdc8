import { Box } from '@korrin/design/Box';
import { Loader } from '@korrin/design/Loader';

/** Fills a screen that has nothing to show yet. */
export const Waiting = () => (
  <Box flex={1} alignItems="center" justifyContent="center" padding="xl">
    <Loader.Spinner size="large" />
  </Box>
);
