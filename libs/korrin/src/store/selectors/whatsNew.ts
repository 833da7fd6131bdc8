/*
 * Decides which announcements of new features the user gets to see, and counts the unread ones.
 * The stored announcements are first narrowed by what the account, the features and the gateway
 * allow. The count is then taken from that narrowed set, so a hidden announcement is never
 * counted. A selector for the floor plans of the current network stands beside them.
 */
import { createSelector } from 'reselect';
import { type Announcement, type FeatureKey, Features } from '../whatsNewFeatures';
import { getQZSerial } from './devices';
import { isSkeldraAccountReadySelector } from './dnsSecurity';
import { getHasAlphaFeatures } from './features';
import { currentNetworkState, getFloorPlansState, getWhatsNewState } from './root';

export { Features } from '../whatsNewFeatures';

export type Announcements = { [Key in FeatureKey]?: Announcement };

/** Leaves out what the network or its organisation can't use. */
export const whatsNewFilter = (
  announcements: Announcements,
  isSkeldraAccountReady: boolean | undefined,
  hasAlphaFeatures: boolean | undefined,
  serialNumber: string | null | undefined,
): Announcements => {
  // Only null and undefined mean that there is no gateway.
  const hasGateway = serialNumber !== undefined && serialNumber !== null;
  const leftOut = new Set<string>([
    ...(isSkeldraAccountReady ? [] : [Features.qzSecurityPolicy]),
    ...(hasGateway ? [] : [Features.qzRealtimeUsage, Features.dhcpOptions]),
    ...(hasAlphaFeatures ? [] : [Features.networkHealth]),
  ]);
  // The usage announcement is copied before the serial number is added for its screen, so the
  // object in the store stays untouched. It gets this far only if there is a gateway, so the
  // serial number is present.
  return Object.fromEntries(
    Object.entries(announcements)
      .filter(([key]) => !leftOut.has(key))
      .map(([key, announcement]) => [
        key,
        key === Features.qzRealtimeUsage ? { ...announcement, screenProps: { serialNumber } } : announcement,
      ]),
  );
};

/**
 * `updated` lies beside the announcements in the slice but isn't one. If it stayed in, it would be
 * counted as an unread feature.
 */
export const getWhatsNew = createSelector(
  [getWhatsNewState, isSkeldraAccountReadySelector, getHasAlphaFeatures, getQZSerial],
  ({ updated: _, ...announcements }, isSkeldraAccountReady, hasAlphaFeatures, serial) =>
    whatsNewFilter(announcements, isSkeldraAccountReady, hasAlphaFeatures, serial),
);
/**
 * An announcement without a `read` field counts as unread.
 */
export const countUnreadFeatures = createSelector(
  [getWhatsNew],
  (announcements) =>
    Object.values(announcements).filter((announcement) => announcement?.read !== true).length,
);

export const getFloorPlansForNetwork = createSelector(
  [getFloorPlansState, currentNetworkState],
  (floorPlans, networkId) => (networkId ? floorPlans[networkId] : undefined),
);
