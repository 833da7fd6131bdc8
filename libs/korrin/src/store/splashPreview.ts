import { shardNetworkAuthURL, splashPreviewPath } from '@korrin/domain/links';
import { useCurrentCluster, useCurrentShardId } from './session';

/** The address of a page of the guests' sign-in service on the current shard. */
export const useNetworkAuth = (path: string): string =>
  `${shardNetworkAuthURL(useCurrentShardId(), useCurrentCluster())}${path}`;

/** The preview of an SSID's splash page, in the default theme unless another is named. */
export const useSplashPagePreview = (...page: Parameters<typeof splashPreviewPath>): string =>
  useNetworkAuth(splashPreviewPath(...page));
