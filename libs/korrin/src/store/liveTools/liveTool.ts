import { isRecord } from '@korrin/domain/guards';
import type { CometMessage } from '@korrin/platform/cometd';
import { createContext } from 'react';
import type { DeviceFeed, NetworkFeed } from '../liveBroker';

/** The commands that a screen gives to its live tool. */
export const LiveToolCommand = { start: 'Start', stop: 'Stop', restart: 'Restart' } as const;
export type LiveToolCommand = (typeof LiveToolCommand)[keyof typeof LiveToolCommand];

/** What the tool reports to its screen. */
export const LiveToolStatus = {
  idle: 'Idle',
  connecting: 'Connecting',
  running: 'Running',
  completed: 'Completed',
  error: 'Error',
} as const;
export type LiveToolStatus = (typeof LiveToolStatus)[keyof typeof LiveToolStatus];

export type OnStatusChange = (status: LiveToolStatus) => void;

interface LiveTool {
  command: LiveToolCommand;
  onStatusChange: OnStatusChange;
}

/** Connects a screen with the feeds of its components. Without a provider, a feed runs as long as its component is mounted. */
export const LiveToolContext = createContext<LiveTool>({
  command: LiveToolCommand.start,
  onStatusChange: () => {},
});

export interface SubscriptionProps {
  type: string;
  deviceId?: string | number | null;
  networkId?: string | null;
  clientMac?: string;
  [field: string]: unknown;
}

const hasValue = (value: unknown): boolean => value !== undefined && value !== null;

export const isDeviceSubscriptionProps = (props: SubscriptionProps): props is DeviceFeed =>
  hasValue(props.deviceId);

export const isNetworkSubscriptionProps = (
  props: SubscriptionProps,
): props is SubscriptionProps & NetworkFeed => hasValue(props.networkId);

export type CompletableMessage = CometMessage & { data: { completed: unknown } };

export const isCompletableDataMsg = (message: CometMessage | undefined): message is CompletableMessage =>
  isRecord(message?.data) && hasValue(message.data.completed);

/** Whether this was the last message from the device. */
export const isCompleted = (message: CometMessage | undefined): boolean =>
  isCompletableDataMsg(message) && message.data.completed === true;
