import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { useSiteToSiteVPN } from '@korrin/store/liveTools/feeds';
import { useEffect, useState } from 'react';
import type { RegistryState } from './registryStatus';

const PATIENCE = 10 * MS_IN_A_SECOND;

/** Without a response in time, the gateway counts as not connected to the VPN registry, through which sites find each other. */
export const useRegistryState = (applianceId: string | undefined): RegistryState | undefined => {
  const live = useSiteToSiteVPN(applianceId);
  const [isSilent, setIsSilent] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsSilent(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  return live ?? (isSilent ? { connectionFailed: true } : undefined);
};
