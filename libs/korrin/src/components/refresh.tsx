import { makeCancelablePromise } from '@korrin/api/headers';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { showFailure } from '@korrin/domain/dialogs';
import { isWeb } from '@korrin/platform/build';
import { useEffect, useRef, useState } from 'react';
import { RefreshControl, ScrollView, type ScrollViewProps } from 'react-native';
import { RefreshButton } from './RefreshButton';
import { RefreshFailure } from './RefreshFailure';
import { useRefreshing } from './useRefreshing';

type Fetcher = () => unknown;

const areSame = (a: readonly Fetcher[] | undefined, b: readonly Fetcher[]) =>
  a?.length === b.length && b.every((fetcher, index) => fetcher === a[index]);

const useRefresh = (fetchers: readonly Fetcher[], onFailure?: (reason: unknown) => void) => {
  const { spinner } = useThemeColors();
  const [isRefreshing, setIsRefreshing] = useState(false);
  const accepted = useRef<readonly Fetcher[]>(undefined);
  const cancelLatest = useRef<() => void>(undefined);

  const run = async () => {
    setIsRefreshing(true);
    const work = Promise.all((accepted.current ?? []).map(async (fetcher) => fetcher()));
    const { promise, cancel } = makeCancelablePromise(work);
    cancelLatest.current = cancel;
    await promise.catch((reason: unknown) => onFailure?.(reason));
    setIsRefreshing(false);
  };

  // The array of fetchers is new in each render, so compare the functions in it.
  useEffect(() => {
    if (areSame(accepted.current, fetchers)) return;
    accepted.current = fetchers;
    cancelLatest.current?.();
    void run();
  });
  useEffect(() => () => cancelLatest.current?.(), []);

  return <RefreshControl refreshing={isRefreshing} onRefresh={run} tintColor={spinner.color} />;
};

/** Fetches on the first render, when a fetcher changes, and whenever the user pulls the returned control. */
export const useRefreshControl = (...fetchers: Fetcher[]) => useRefresh(fetchers, showFailure);

/** Like `useRefreshControl`, for fetchers that report their failures themselves. */
export const useRefreshControlNoErrorHandling = (...fetchers: Fetcher[]) => useRefresh(fetchers);

interface RefreshControlScrollViewProps extends Omit<ScrollViewProps, 'refreshControl'> {
  /** Returns a promise that settles when the refresh has ended, such as `allRead(clients.refetch(), getSsids(networkId))`. */
  onRefresh: () => unknown;
  /** On phones, also shows the spinner, for data that the caller loads itself. */
  refreshing?: boolean;
}

/** A scroll view that reloads when it is pulled down, or in the browser by a button above its content. */
export const RefreshControlScrollView = ({
  onRefresh,
  refreshing = false,
  children,
  ...scrollProps
}: RefreshControlScrollViewProps) => {
  const { spinner } = useThemeColors();
  const { state, refresh } = useRefreshing(onRefresh);

  if (isWeb()) {
    return (
      <ScrollView {...scrollProps}>
        <RefreshButton onRefresh={onRefresh} />
        {children}
      </ScrollView>
    );
  }
  return (
    <ScrollView
      {...scrollProps}
      refreshControl={
        <RefreshControl
          refreshing={refreshing || state === 'updating'}
          onRefresh={refresh}
          tintColor={spinner.color}
        />
      }
    >
      {state === 'failed' && <RefreshFailure />}
      {children}
    </ScrollView>
  );
};

export default useRefreshControl;
