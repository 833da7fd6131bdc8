import { showNetworkErrorWithRetry } from '@korrin/domain/dialogs';
import { isSessionEnd } from '@korrin/domain/failures';
import { failedOf, type Readings, readAgain } from '@korrin/domain/readings';
import { useEffect, useEffectEvent } from 'react';

/**
 * Offers another try when a screen could not read what it is about: nothing on it would work, nor say why. Gives the function
 * that offers it once more, for whoever presses on.
 */
export const useOfferRetry = (readings: Readings): (() => void) => {
  const error = failedOf(readings)[0]?.error;
  const offer = () => {
    if (error && !isSessionEnd(error)) showNetworkErrorWithRetry(() => readAgain(readings));
  };
  const offerOnce = useEffectEvent(offer);
  useEffect(() => offerOnce(), [error]);
  return offer;
};
