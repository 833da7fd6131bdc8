import { showNetworkErrorWithRetry } from '@korrin/domain/dialogs';
import { isSessionEnd } from '@korrin/domain/failures';
import { failedOf, type Readings, readAgain } from '@korrin/domain/readings';
import { useEffect, useEffectEvent } from 'react';

/**
 * Shows an alert with a Retry button if a screen's data could not be read, since nothing else on the screen would say why it
 * doesn't work. Returns a function that shows the alert again, for when the user tries to go on.
 */
export const useOfferRetry = (readings: Readings): (() => void) => {
  const failed = failedOf(readings);
  const error = failed.find((reading) => reading.error)?.error;
  const offer = () => {
    if (failed.length > 0 && !isSessionEnd(error)) showNetworkErrorWithRetry(() => readAgain(readings));
  };
  const offerOnce = useEffectEvent(offer);
  useEffect(() => {
    // Without a connection there is no error yet, and the data may still be read without a retry.
    if (error) offerOnce();
  }, [error]);
  return offer;
};
