import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useAppSelector } from '@korrin/store/hooks';
import type { SplashSettings } from '@korrin/store/records';
import { currentOrganization, getWirelessNodeGroupEid } from '@korrin/store/selectors/organizations';
import { useCurrentShardId } from '@korrin/store/session';
import { useSplashPagePreview as usePreviewAddress } from '@korrin/store/splashPreview';
import { useEffect } from 'react';
import { logoS3URL } from './splashState';

/** Where the landing page of a Wi-Fi network can be seen as guests see it. */
export const useSplashPagePreview = (ssidNumber: number): string => {
  const { name = '' } = useAppSelector(currentOrganization);
  return usePreviewAddress(name, useAppSelector(getWirelessNodeGroupEid) ?? '', ssidNumber);
};

/** The address of the logo that the cloud holds for a landing page; an empty text without one. */
export const useStoredLogoURL = (settings: SplashSettings | undefined, screen: string): string => {
  const organization = useAppSelector(currentOrganization);
  const networkEid = useAppSelector(getWirelessNodeGroupEid);
  const shardId = useCurrentShardId();
  useEffect(() => {
    const needed = { organization: organization.name, networkEid, shardId };
    for (const [name, value] of Object.entries(needed)) {
      notifyNonOptional(`param '${name}' undefined for ${screen}`, value);
    }
  }, [screen, organization.name, networkEid, shardId]);
  return logoS3URL(settings, shardId, organization, networkEid);
};
