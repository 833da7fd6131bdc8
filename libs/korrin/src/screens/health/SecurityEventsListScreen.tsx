import { FullScreenContainerView } from '@korrin/components/containers';
import { SettingsButton } from '@korrin/components/headerButtons';
import { KvoTable } from '@korrin/components/KvoTable';
import { useScreenNavigation } from '@korrin/components/navigation';
import { useCancelablePromise } from '@korrin/components/useCancelablePromise';
import { useReading } from '@korrin/components/useReading';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { SPACING } from '@korrin/domain/constants';
import { deviceName } from '@korrin/domain/deviceModels';
import { showAlert } from '@korrin/domain/dialogs';
import { allRead, type Reading } from '@korrin/domain/readings';
import { I18n } from '@korrin/i18n/translator';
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
import { useEffect, useEffectEvent, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { SecurityEventsRow } from '../clients/SecurityEventsRow';

/** Loads the events page by page, one request at a time. */
const useSecurityEvents = (ipAddress: string | undefined) => {
  const actions = useActions();
  const { cancelablePromise } = useCancelablePromise();
  const running = useRef<Promise<Pick<Reading, 'error'>>>(undefined);
  const [isRequesting, setIsRequesting] = useState(false);
  const [isFirstRequest, setIsFirstRequest] = useState(true);
  const [error, setError] = useState<unknown>(null);

  const read = async (reset: boolean) => {
    setIsRequesting(true);
    const now = Date.now();
    const work: Promise<unknown>[] = [
      ipAddress ? actions.getActivitiesForIp(now, reset, ipAddress) : actions.getSkeldraActivity(now, reset),
    ];
    if (reset) work.push(ipAddress ? actions.getHighUsageIps(now) : actions.getTotalRequestCount(now));
    const outcome = await cancelablePromise(allRead(...work));
    if (outcome.error) showAlert(I18n.t('ERROR'), I18n.t('SERVER_ERROR_TEXT'));
    else setIsFirstRequest(false);
    setError(outcome.error);
    running.current = undefined;
    setIsRequesting(false);
    return outcome;
  };
  const getData = (reset = false) => {
    running.current ??= read(reset);
    return running.current;
  };
  const loadAtStart = useEffectEvent(() => getData(true));
  useEffect(() => void loadAtStart(), []);
  const reading: Reading = {
    isSuccess: !isFirstRequest,
    isFetching: isRequesting,
    error,
    refetch: () => getData(true),
  };
  return { getData, isRequesting, isFirstRequest, reading };
};

/** Who caused an event, by the address that the service knows. */
const useSources = () => {
  const { getClients } = useActions();
  useReading(() => getClients(), useCurrentNetworkId(), useAppSelector(networkContainsClients));
  const serials = useAppSelector(getDeviceHashedIpMap);
  const devices = useAppSelector(devicesState);
  const clients = useAppSelector(clientsSelector);
  // Every one of many thousand events looks for its client.
  const clientsByIp = useMemo(
    () => new Map([...clients].reverse().map((client) => [client.hashedIp4, client])),
    [clients],
  );
  return ({ internalip }: SecurityEvent) => {
    const device = devices[serials[internalip] ?? ''];
    const client = clientsByIp.get(internalip);
    const name = (device && deviceName(device)) || (client && clientName(client)) || internalip;
    return { device, client, name };
  };
};

const noEvents: Record<string, SecurityEvent[]> = {};

export interface SecurityEventsListParams {
  /** The hashed address of one client, in place of the whole network. */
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
  const { getData, isRequesting, isFirstRequest, reading } = useSecurityEvents(ipAddress);
  const loaded = Object.values(sections).reduce((count, events) => count + events.length, 0);

  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => <SettingsButton onPress={() => navigation.navigate('SkeldraSettings')} />,
    });
  }, [navigation]);

  return (
    <FullScreenContainerView>
      <KvoTable<SecurityEvent>
        data={isFirstRequest ? noEvents : sections}
        renderRow={({ onPress: _, ...event }) => {
          if (!event.internalip) return null;
          const { device, client, name } = sourceOf(event);
          const open = () =>
            navigation.navigate('SecurityEventDetails', { securityEvent: event, client, device });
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
        onRefresh={() => getData(true)}
        onEndReached={() => {
          if (loaded < total) void getData();
        }}
        onEndReachedThreshold={2}
        ListFooterComponent={isRequesting ? <KvoSpinner style={styles.spinner} /> : undefined}
      />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({ spinner: { alignSelf: 'center', margin: SPACING.default } });

export default SecurityEventsListScreen;
