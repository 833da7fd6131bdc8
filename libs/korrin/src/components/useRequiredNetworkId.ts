import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useEffect } from 'react';

/** The site whose wireless networks a screen shows. That there is none has to be a fault of the app. */
export const useRequiredNetworkId = (screen: string): string => {
  const networkId = useCurrentNetworkId();
  useEffect(() => {
    notifyNonOptional(`param 'networkId' undefined for ${screen}`, networkId);
  }, [screen, networkId]);
  return networkId ?? '';
};
