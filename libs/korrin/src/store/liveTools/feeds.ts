/*
 * Offers a hook for each kind of live feed, pairing the fields of its subscription with functions
 * from `formats`. Most feeds go through `useLatest`: `useLiveBroker` opens the feed and returns
 * its current message, and the formatter turns that into the value to show. Pings and traceroutes
 * go through `useCtxAwareAggregation` instead, which joins the parts of a run. The subscription is
 * read only at mount, so a component must be remounted to follow another device, host or port
 * list.
 */
import type { CometMessage } from '@korrin/platform/cometd';
import * as formats from './formats';
import type { SubscriptionProps } from './liveTool';
import { useCachedFormatter, useCtxAwareAggregation, useLiveBroker } from './useLiveBroker';

/**
 * An undefined id doesn't throw in the render. Opening the feed fails instead, and the screen gets
 * the status `Error`. The id 0 counts as given.
 */
type DeviceId = string | number | undefined;

/** For feeds of which only the latest message matters. */
const useLatest = <Value>(
  props: SubscriptionProps,
  formatter: (message: CometMessage) => Value | undefined,
  completesOnFirst?: boolean,
) => useCachedFormatter(useLiveBroker(props, completesOnFirst), formatter);

export const useAssociation = (networkId: string | undefined, clientMac: string | undefined) =>
  useLatest({ type: 'Association2', networkId, clientMac }, formats.formatAssociation);

/**
 * The ports travel as one string, so `['1', '2']` is sent as `1,2`. The `true` ends the run after
 * its first message, even if that message doesn't say `completed`.
 */
export const useCableTest = (deviceId: DeviceId, ports: readonly string[]) =>
  useLatest({ type: 'CableTest', deviceId, ports: ports.join(',') }, formats.formatCableTest, true);

export const useDeviceStatus = (deviceId: DeviceId) =>
  useLatest({ type: 'NodeStatus', deviceId }, formats.formatLive);

/**
 * Shows the chunk of the current message alone. Chunks aren't joined here as they are in
 * `useTraceroute`.
 */
export const useDNSLookup = (deviceId: DeviceId, host: string, server: string) =>
  useLatest({ type: 'CommandFetch', deviceId, command: 'dns', host, server }, formats.formatChunk);

/** Pings a host, or the cloud when none is given. */
export const usePing = (deviceId: DeviceId, host?: string) =>
  useCtxAwareAggregation(
    useLiveBroker(host ? { type: 'PingHost', deviceId, host } : { type: 'PingAP', deviceId }),
    formats.formatPings,
    formats.aggregatePingStats,
  );

export const usePortStatuses = (deviceId: DeviceId) =>
  useLatest({ type: 'PortStatusJson', deviceId }, formats.formatGatewayPorts);

export const useReadImageSettings = (deviceId: DeviceId) =>
  useLatest({ type: 'ReadImageSettings', deviceId }, formats.formatImageSettings);

export const useRebootControl = (deviceId: DeviceId) =>
  useLatest({ type: 'RebootControl', deviceId }, formats.formatRebootControl);

export const useSiteToSiteVPN = (deviceId: DeviceId) =>
  useLatest({ type: 'SiteToSiteVPNPoder', deviceId }, formats.formatSiteToSiteVPN);

export const useSwitchPortStatuses = (deviceId: DeviceId) =>
  useLatest({ type: 'SwitchPortStats', deviceId }, formats.formatSwitchPorts);

export const useThroughput = (deviceId: DeviceId) =>
  useLatest({ type: 'Throughput', deviceId }, formats.formatThroughput);

/** Returns the output so far. With `c`, the device runs `mtr`, which measures the route to the host repeatedly. */
export const useTraceroute = (deviceId: DeviceId, uplink: string, host: string, v = 4, c?: number) =>
  useCtxAwareAggregation(
    useLiveBroker({
      type: 'CommandStream',
      deviceId,
      command: c ? 'mtr' : 'traceroute',
      interface: uplink,
      host,
      v,
      c,
    }),
    formats.formatChunk,
    formats.aggregateTracerouteChunks,
  );

/**
 * Hands on the whole data record with the field names of the message.
 */
export const useUplinkUsages = (deviceId: DeviceId) =>
  useLatest({ type: 'WanUsageTrafficSplit', deviceId }, formats.formatData);

export const useWakeOnLan = (deviceId: DeviceId) =>
  useLatest({ type: 'WakeOnLan', deviceId }, formats.formatWakeOnLan);
