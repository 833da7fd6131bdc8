import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useEffect } from 'react';

/** Returns the id of the current site. If there is none, that's a fault of the app, and is reported. */
export const useRequiredNetworkId = (screen: string): string => {
  const networkId = useCurrentNetworkId();
  useEffect(() => {
    notifyNonOptional(`param 'networkId' undefined for ${screen}`, networkId);
  }, [screen, networkId]);
  return networkId ?? '';
};
