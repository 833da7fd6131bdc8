import { isNumber, isRecord } from '@korrin/domain/guards';
import type { LivePortMessage } from '@korrin/domain/portHelpers';
import type { CometMessage } from '@korrin/platform/cometd';
import { deviceSubscribe } from '@korrin/store/liveBroker';
import { createFeedRun, type FeedRun } from '@korrin/store/liveTools/feedRun';
import { formatGatewayPorts, formatSwitchPorts } from '@korrin/store/liveTools/formats';
import { LiveToolCommand, LiveToolContext, LiveToolStatus } from '@korrin/store/liveTools/liveTool';
import { useCallback, useContext, useMemo, useSyncExternalStore } from 'react';

interface SharedFeed {
  run: FeedRun;
  listeners: Set<() => void>;
  latest?: CometMessage;
}

/**
 * Each call of `deviceSubscribe` opens its own connection, and a list shows dozens of ports. So all components that show the same
 * device share one feed, which ends when none of them needs it any more.
 */
const feeds = new Map<string, SharedFeed>();

const keyOf = (type: string, deviceId: string) => `${type} ${deviceId}`;

const RETRY_DELAY = 10_000;

const startFeed = (type: string, deviceId: string): SharedFeed => {
  const startAgain = () => {
    if (feeds.get(keyOf(type, deviceId)) === feed) void feed.run.subscribe();
  };
  const feed: SharedFeed = {
    listeners: new Set(),
    run: createFeedRun({
      open: (onMessage) => deviceSubscribe({ type, deviceId }, onMessage),
      onStatusChange: (status) => {
        // Without a connection, the feed can't start. No screen has a retry button for it, so try again later.
        if (status === LiveToolStatus.error) setTimeout(startAgain, RETRY_DELAY);
      },
      onMessage: (message) => {
        feed.latest = message;
        for (const listener of feed.listeners) listener();
      },
    }),
  };
  void feed.run.subscribe();
  return feed;
};

const join = (type: string, deviceId: string, listener: () => void) => {
  const key = keyOf(type, deviceId);
  const feed = feeds.get(key) ?? startFeed(type, deviceId);
  feeds.set(key, feed);
  feed.listeners.add(listener);
  return () => {
    feed.listeners.delete(listener);
    if (feed.listeners.size > 0) return;
    feeds.delete(key);
    void feed.run.unsubscribe();
  };
};

const useSharedFeed = (type: string, deviceId = ''): CometMessage | undefined => {
  const { command } = useContext(LiveToolContext);
  const isWanted = deviceId !== '' && command !== LiveToolCommand.stop;
  const subscribe = useCallback(
    (listener: () => void) => (isWanted ? join(type, deviceId, listener) : () => {}),
    [type, deviceId, isWanted],
  );
  return useSyncExternalStore(subscribe, () => feeds.get(keyOf(type, deviceId))?.latest);
};

/** The live status of a switch's ports, by port id; `undefined` until the switch has reported it. */
export const useLiveSwitchPorts = (deviceId: string | undefined) => {
  const message = useSharedFeed('SwitchPortStats', deviceId);
  return useMemo(() => message && formatSwitchPorts(message), [message]);
};

const isPortMessage = (data: unknown): data is LivePortMessage => isRecord(data) && isNumber(data.ts);

/** The latest message of a switch, with its time and its counters. */
export const useLiveSwitchMessage = (deviceId: string | undefined): LivePortMessage | undefined => {
  const data = useSharedFeed('SwitchPortStats', deviceId)?.data;
  return isPortMessage(data) ? data : undefined;
};

/** The live status of a security gateway's ports, port 1 first. */
export const useLiveAppliancePorts = (deviceId: string | undefined) => {
  const message = useSharedFeed('PortStatusJson', deviceId);
  return useMemo(() => message && formatGatewayPorts(message), [message]);
};
