import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useAppSelector } from '@korrin/store/hooks';
import type { SplashSettings } from '@korrin/store/records';
import { currentOrganization, getWirelessNodeGroupEid } from '@korrin/store/selectors/organizations';
import { useCurrentShardId } from '@korrin/store/session';
import { useSplashPagePreview as usePreviewAddress } from '@korrin/store/splashPreview';
import { useEffect } from 'react';
import { logoS3URL } from './splashState';

/** Returns the URL of a preview that shows the landing page as guests see it. */
export const useSplashPagePreview = (ssidNumber: number): string => {
  const { name = '' } = useAppSelector(currentOrganization);
  return usePreviewAddress(name, useAppSelector(getWirelessNodeGroupEid) ?? '', ssidNumber);
};

/** Returns the URL of the stored logo of a landing page; an empty text if there is none. */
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
