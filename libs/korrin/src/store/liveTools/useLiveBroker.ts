/*
 * Ties a component to a live feed and to the commands of its screen. A command from the context
 * starts or stops the feed run, whose messages pass through `useInTurn`, so that each gets a
 * render of its own. The current message is then either formatted alone or joined to the result of
 * the run so far.
 */
import type { CometMessage } from '@korrin/platform/cometd';
import { useContext, useEffect, useMemo, useState } from 'react';
import { deviceSubscribe, networkSubscribe } from '../liveBroker';
import { type Aggregate, type Aggregator, joinMessage } from './aggregate';
import { createFeedRun, type FeedRun, type OpenFeed } from './feedRun';
import {
  isDeviceSubscriptionProps,
  isNetworkSubscriptionProps,
  LiveToolCommand,
  LiveToolContext,
  type OnStatusChange,
  type SubscriptionProps,
} from './liveTool';
import { useInTurn } from './useInTurn';

/**
 * A device id takes precedence over a network id. As the function is async, missing ids lead to a
 * rejected promise, which the feed run reports as `Error`.
 */
export const useLiveBrokerSubscription =
  (props: SubscriptionProps): OpenFeed =>
  async (onMessage) => {
    if (isDeviceSubscriptionProps(props)) return deviceSubscribe(props, onMessage);
    if (isNetworkSubscriptionProps(props)) return networkSubscribe(props, onMessage);
    throw new Error('Unable to discern subscription type from props');
  };

interface Handler extends FeedRun {
  message?: CometMessage;
}

/** Its arguments are read once, when the component mounts. */
export const useLiveBrokerSubscriptionHandler = (
  open: OpenFeed,
  onStatusChange: OnStatusChange,
  completesOnFirst = false,
): Handler => {
  const [message, onMessage] = useInTurn<CometMessage>();
  // The initializer runs once, so the run keeps its connection and counter across renders. The two
  // functions stay the same too, and the effects that depend on them don't run again.
  const [{ subscribe, unsubscribe }] = useState(() =>
    createFeedRun({ open, onStatusChange, onMessage, completesOnFirst }),
  );
  // Unmounting also ends a run that is still connecting.
  useEffect(() => () => void unsubscribe(), [unsubscribe]);
  return { message, subscribe, unsubscribe };
};

/** Returns the latest message of a feed, which follows the commands of its screen. Later changes of `props` have no effect. */
export const useLiveBroker = (
  props: SubscriptionProps,
  completesOnFirst = false,
): CometMessage | undefined => {
  const { command, onStatusChange } = useContext(LiveToolContext);
  const open = useLiveBrokerSubscription(props);
  const { message, subscribe, unsubscribe } = useLiveBrokerSubscriptionHandler(
    open,
    onStatusChange,
    completesOnFirst,
  );
  // Runs at mount and whenever the command changes. Giving the same command twice therefore does
  // nothing.
  useEffect(() => {
    void (command === LiveToolCommand.stop ? unsubscribe() : subscribe());
  }, [command, subscribe, unsubscribe]);
  return message;
};

type Formatter<Value> = (message: CometMessage) => Value | undefined;

/**
 * The formatter should keep its identity between renders, as a new function would format the same
 * message again.
 */
export const useCachedFormatter = <Value>(
  message: CometMessage | undefined,
  formatter: Formatter<Value>,
): Value | undefined => useMemo(() => message && formatter(message), [message, formatter]);

/** For feeds whose messages each carry a part of the result. */
export const useCtxAwareAggregation = <Part, Whole>(
  message: CometMessage | undefined,
  formatter: Formatter<Part>,
  aggregator: Aggregator<Part, Whole>,
): Whole | undefined => {
  const { command } = useContext(LiveToolContext);
  const part = useCachedFormatter(message, formatter);
  const [held, hold] = useState<Aggregate<Whole>>({});
  const next = joinMessage(held, { command, message, part }, aggregator);
  // Setting the state during the render makes React render again at once. This ends because
  // `joinMessage` returns `held` itself for a message that it has already joined.
  if (next !== held) hold(next);
  return next.whole;
};
