import { SPLASH_THEME_ID, shardNetworkAuthURL } from '@korrin/domain/links';
import { useCurrentCluster, useCurrentShardId } from './session';

/** The address of a page of the guests' sign-in service on the current shard. */
export const useNetworkAuth = (path: string): string =>
  `${shardNetworkAuthURL(useCurrentShardId(), useCurrentCluster())}${path}`;

/** The preview of an SSID's splash page. Names may hold anything, so each one is encoded. */
export const useSplashPagePreview = (
  organizationName: string,
  networkEid: string,
  ssidNumber: number | string,
  themeId: string = SPLASH_THEME_ID,
): string => {
  const [organization, network, ssid, theme] = [organizationName, networkEid, ssidNumber, themeId].map(
    encodeURIComponent,
  );
  return useNetworkAuth(`/${organization}/n/${network}/splash/preview/${ssid}/${theme}`);
};
