// @vitest-environment jsdom

import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { renderHook, waitFor } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, it } from 'vitest';
import { useDependentQuery } from './useDependentQuery';

const run = (dependencies: readonly [unknown, unknown], enabled?: boolean) => {
  // A new client for each run keeps the cached `joined` result of one test out of the next.
  // Without retries, an error is reported at once.
  const client = new QueryClient({ defaultOptions: { queries: { retry: false } } });
  const wrapper = ({ children }: PropsWithChildren) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  );
  const useJoined = () =>
    useDependentQuery({
      queryKey: ['joined'],
      dependencies,
      enabled,
      // Joining the arguments shows that they arrive complete and in order.
      queryFn:
        () =>
        async (...all) =>
          all.join('|'),
    });
  return renderHook(useJoined, { wrapper }).result;
};

// `[0, '']` gives `0|`: a check for falsy values would wait forever here.
it('asks once all that it needs is known, 0 and the empty text included', async () => {
  const result = run([0, '']);
  await waitFor(() => expect(result.current.data).toBe('0|'));
});

it.each([
  [['a', null], undefined],
  [[undefined, 'b'], undefined],
  [['a', 'b'], false],
] as const)('waits with %j, enabled %s, and says so when it is forced', async (dependencies, enabled) => {
  const result = run(dependencies, enabled);
  expect(result.current.fetchStatus).toBe('idle');
  // `refetch` ignores `enabled`, so it reaches the guard inside the query function. It resolves
  // with the error in its result instead of rejecting, so no `catch` is needed.
  const { error } = await result.current.refetch();
  expect(error?.message).toContain('while a dependency was absent');
});
