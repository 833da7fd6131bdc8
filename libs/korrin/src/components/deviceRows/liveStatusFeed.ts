/*
 * Reads `live` from a message as a boolean; data without it gives an empty object and not `false`.
 */
import { isRecord } from '@korrin/domain/guards';
import type { CometMessage } from '@korrin/platform/cometd';

/** Reports whether a device is online now. */
export const liveStatusFeed = {
  type: 'NodeStatus',
  handler: ({ data }: CometMessage): { isLive?: boolean } => {
    const live = isRecord(data) ? data.live : undefined;
    return live === undefined ? {} : { isLive: Boolean(live) };
  },
};
