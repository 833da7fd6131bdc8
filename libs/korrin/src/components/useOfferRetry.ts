import { showNetworkErrorWithRetry } from '@korrin/domain/dialogs';
import { isSessionEnd } from '@korrin/domain/failures';
import { failedOf, type Readings, readAgain } from '@korrin/domain/readings';
import { useEffect, useEffectEvent } from 'react';

/**
 * Offers another try when a screen could not read what it is about: nothing on it would work, nor say why. Gives the function
 * that offers it once more, for whoever presses on.
 */
export const useOfferRetry = (readings: Readings): (() => void) => {
  const failed = failedOf(readings);
  const error = failed.find((reading) => reading.error)?.error;
  const offer = () => {
    if (failed.length > 0 && !isSessionEnd(error)) showNetworkErrorWithRetry(() => readAgain(readings));
  };
  const offerOnce = useEffectEvent(offer);
  useEffect(() => {
    // Without a connection there is no error yet. The screen may still be read by itself.
    if (error) offerOnce();
  }, [error]);
  return offer;
};
