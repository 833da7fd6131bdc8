import type { Reading } from '@korrin/components/useReading';
import { showNetworkErrorWithRetry } from '@korrin/domain/dialogs';
import { isSessionEnd } from '@korrin/domain/failures';
import { useEffect, useEffectEvent } from 'react';

/** Offers another try when a screen could not read what it is about: nothing on it would work, nor say why. */
export const useOfferRetry = ({
  data,
  error,
  refetch,
}: Pick<Reading, 'error' | 'refetch'> & { data: unknown }) => {
  const offer = useEffectEvent(() => {
    if (!error || data !== undefined || isSessionEnd(error)) return;
    showNetworkErrorWithRetry(() => void refetch());
  });
  useEffect(() => offer(), [error]);
};
