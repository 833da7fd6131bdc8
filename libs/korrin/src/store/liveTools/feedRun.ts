import type { CometMessage } from '@korrin/platform/cometd';
import { LiveBroker, type LiveSubscription, type OnLiveMessage } from '../liveBroker';
import { isCompleted, LiveToolStatus, type OnStatusChange } from './liveTool';

export type OpenFeed = (onMessage: OnLiveMessage) => Promise<LiveSubscription>;

interface FeedOptions {
  open: OpenFeed;
  onStatusChange: OnStatusChange;
  /** Called with each message, and without one whenever the feed is started or restarted. */
  onMessage: (message?: CometMessage) => void;
  completesOnFirst?: boolean;
}

export interface FeedRun {
  subscribe: () => Promise<void>;
  unsubscribe: (isCompletedRun?: boolean) => Promise<void>;
}

/**
 * Starts and stops one feed, as often as needed. The runs are numbered, so that late results of an earlier run are ignored. If a
 * connection opens after its run was stopped, it's closed at once. Otherwise the device would go on measuring.
 */
export const createFeedRun = ({
  open,
  onStatusChange,
  onMessage,
  completesOnFirst = false,
}: FeedOptions): FeedRun => {
  let run = 0;
  let isOpening = false;
  let hasAnswered = false;
  let held: LiveSubscription | undefined;
  /** The last attempt to close the held subscription failed. */
  let isBroken = false;

  const closeQuietly = (subscription: LiveSubscription) => {
    LiveBroker.unsubscribe(subscription).catch(() => {});
  };

  const unsubscribe = async (isCompletedRun = false) => {
    const subscription = held;
    if (!subscription) {
      if (isOpening) {
        isOpening = false;
        run += 1;
        onStatusChange(LiveToolStatus.idle);
      }
      return;
    }
    const ending = run;
    held = undefined;
    try {
      await LiveBroker.unsubscribe(subscription);
      if (run === ending) onStatusChange(isCompletedRun ? LiveToolStatus.completed : LiveToolStatus.idle);
    } catch {
      if (run !== ending) return;
      held = subscription;
      isBroken = true;
      onStatusChange(LiveToolStatus.error);
    }
  };

  const subscribe = async () => {
    onMessage();
    if (held && !isBroken) {
      await LiveBroker.resubscribe(held).catch(() => {});
      return;
    }
    if (held) closeQuietly(held);
    run += 1;
    held = undefined;
    isBroken = false;
    isOpening = true;
    hasAnswered = false;
    const own = run;
    onStatusChange(LiveToolStatus.connecting);
    try {
      const subscription = await open((message) => {
        if (run !== own) return;
        if (!hasAnswered) onStatusChange(LiveToolStatus.running);
        hasAnswered = true;
        onMessage(message);
        if (completesOnFirst || isCompleted(message)) void unsubscribe(true);
      });
      if (run !== own) return closeQuietly(subscription);
      held = subscription;
      isOpening = false;
    } catch {
      if (run !== own) return;
      isOpening = false;
      onStatusChange(LiveToolStatus.error);
    }
  };

  return { subscribe, unsubscribe };
};
