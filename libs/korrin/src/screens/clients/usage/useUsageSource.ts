/*
 * Combines the required network id, the encrypted network id and the timespan from the store into
 * one object for a usage screen.
 */
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useAppSelector } from '@korrin/store/hooks';
import { encryptedNetworkIdSelector } from '@korrin/store/selectors/organizations';
import { timespanState } from '@korrin/store/selectors/preferences';
import { useEffect } from 'react';

/** Returns the site and the period whose traffic a screen loads. */
export const useUsageSource = (screen: string) => {
  const networkId = useRequiredNetworkId(screen);
  const eid = useAppSelector(encryptedNetworkIdSelector);
  const timespan = useAppSelector(timespanState);
  // Runs after a render in which the screen or the eid has changed, so an eid that arrives late is
  // passed on again.
  useEffect(() => {
    notifyNonOptional(`param 'encryptedNetworkId' undefined for ${screen}`, eid);
  }, [screen, eid]);
  // Callers get a string for `eid` in every case and needn't handle undefined.
  return { networkId, eid: eid ?? '', timespan };
};
