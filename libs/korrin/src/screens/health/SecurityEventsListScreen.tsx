/*
 * Lists blocked requests, either those of a whole site or those of one address. Whether
 * `ipAddress` is given decides three things that must agree: which action fetches, which sections
 * are read and which total they are compared with. The fetched pages go into the store and come
 * back through the selectors, and scrolling asks for more until the loaded count reaches the
 * total. Each event carries just a hashed address, which is resolved to a device or client when
 * its row is drawn.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { SettingsButton } from '@korrin/components/headerButtons';
import { KvoTable } from '@korrin/components/KvoTable';
import { useScreenNavigation } from '@korrin/components/navigation';
import { useReading } from '@korrin/components/useReading';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { SPACING } from '@korrin/domain/constants';
import { deviceName } from '@korrin/domain/deviceModels';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import type { SecurityEvent } from '@korrin/store/reducers/dnsSecurity';
import { clientName } from '@korrin/store/selectors/clientDescriptors';
import { clientsSelector, networkContainsClients } from '@korrin/store/selectors/clients';
import { getDeviceHashedIpMap } from '@korrin/store/selectors/devices';
import {
  getEventCountForIp,
  getSecurityEventsSections,
  getSecurityEventsSectionsForIp,
} from '@korrin/store/selectors/dnsSecurity';
import { getNetworkTimezone } from '@korrin/store/selectors/organizations';
import { devicesState, getTotalBlockedRequests } from '@korrin/store/selectors/root';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useLayoutEffect, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { SecurityEventsRow } from '../clients/SecurityEventsRow';
import { useListLoad } from './useListLoad';

/** Loads the events page by page. */
const useSecurityEvents = (ipAddress: string | undefined) => {
  const actions = useActions();
  // `now` is taken once per call, so that the events and their total refer to the same moment.
  return useListLoad((reset) => {
    const now = Date.now();
    const events = ipAddress
      ? actions.getActivitiesForIp(now, reset, ipAddress)
      : actions.getSkeldraActivity(now, reset);
    // The total is fetched along with a fresh load. Later pages add only events.
    if (!reset) return [events];
    return [events, ipAddress ? actions.getHighUsageIps(now) : actions.getTotalRequestCount(now)];
  });
};

/** Returns a function that finds the client or device behind an event, by the hashed address in the event. */
const useSources = () => {
  const { getClients } = useActions();
  useReading(() => getClients(), useCurrentNetworkId(), useAppSelector(networkContainsClients));
  const serials = useAppSelector(getDeviceHashedIpMap);
  const devices = useAppSelector(devicesState);
  // A `Map` keeps the last entry for a key, so the list is reversed to let the first client with
  // an address win: of A and B with the same address, A is found. The spread makes a copy, because
  // `reverse` would change the array in the store.
  const clients = useAppSelector(clientsSelector);
  // A map, because there can be thousands of events, and each of them needs its client.
  const clientsByIp = useMemo(
    () => new Map([...clients].reverse().map((client) => [client.hashedIp4, client])),
    [clients],
  );
  return ({ internalip }: SecurityEvent) => {
    // Takes two steps, from the hashed address to a serial and from there to the device.
    const device = devices[serials[internalip] ?? ''];
    const client = clientsByIp.get(internalip);
    // A device comes before a client, and the bare address is the last resort. An empty name is
    // passed over as well.
    const name = (device && deviceName(device)) || (client && clientName(client)) || internalip;
    return { device, client, name };
  };
};

/**
 * A constant, so that the table gets the same empty object on each render while there is nothing
 * to show.
 */
const noEvents: Record<string, SecurityEvent[]> = {};

export interface SecurityEventsListParams {
  /** The hashed address of a client. Without it, the events of the whole site are shown. */
  ipAddress?: string;
}

/** What the DNS security has blocked, day by day. */
const SecurityEventsListScreen = ({ ipAddress }: SecurityEventsListParams) => {
  const navigation = useScreenNavigation();
  const sections = useAppSelector((state) =>
    ipAddress ? getSecurityEventsSectionsForIp(state, { ipAddress }) : getSecurityEventsSections(state),
  );
  const total = useAppSelector((state) =>
    ipAddress ? getEventCountForIp(state, ipAddress) : getTotalBlockedRequests(state),
  );
  const timezone = useAppSelector(getNetworkTimezone);
  const sourceOf = useSources();
  const { reading, loadMore } = useSecurityEvents(ipAddress);
  // Adds up the events of all sections: days with 3 and 5 events make 8, and with a total of 8 no
  // further page is requested.
  const loaded = Object.values(sections).reduce((count, events) => count + events.length, 0);

  // A layout effect runs before the screen is painted, so the header doesn't first appear without
  // its button.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => <SettingsButton onPress={() => navigation.navigate('SkeldraSettings')} />,
    });
  }, [navigation]);

  // Until the reading has succeeded, the table stays empty, even if the store still holds sections
  // from before.
  return (
    <FullScreenContainerView>
      <KvoTable<SecurityEvent>
        data={reading.isSuccess ? sections : noEvents}
        renderRow={({ onPress: _, ...event }) => {
          // An event without an address can't be traced to a source, so it gets no row, though it
          // still counts towards `loaded`.
          if (!event.internalip) return null;
          const { device, client, name } = sourceOf(event);
          const open = () =>
            navigation.navigate('SecurityEventDetails', { securityEvent: event, client, device });
          // A row can be pressed only if its device or client is known, so the details screen is
          // opened with at least one of them.
          return (
            <SecurityEventsRow
              activity={event}
              clientName={name}
              timezone={timezone}
              onPress={device || client ? open : undefined}
            />
          );
        }}
        hasSeparators
        reading={reading}
        onRefresh={reading.refetch}
        onEndReached={() => {
          // Reaching the end can happen again after the last page, and this check then prevents
          // another request.
          if (loaded < total) void loadMore();
        }}
        onEndReachedThreshold={2}
        ListFooterComponent={reading.isFetching ? <KvoSpinner style={styles.spinner} /> : undefined}
      />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({ spinner: { alignSelf: 'center', margin: SPACING.default } });

export default SecurityEventsListScreen;
