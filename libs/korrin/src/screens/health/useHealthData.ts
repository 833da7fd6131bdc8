import { workFor } from '@korrin/api/belonging';
import { useSiteToSiteVPNSettings } from '@korrin/api/resources/vpn';
import type { Reading } from '@korrin/domain/readings';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { getApplianceNodeGroupEid } from '@korrin/store/selectors/organizations';
import { timespanState } from '@korrin/store/selectors/preferences';
import { currentNetworkState } from '@korrin/store/selectors/root';
import { useEffect, useEffectEvent, useState } from 'react';

type Part = 'failures' | 'association' | 'latency' | 'siteToSite';
type Progress = Pick<Reading, 'isFetching' | 'error'>;

export interface HealthCardProps {
  isLoading: boolean;
  /** Lets the card show a failure with a Retry button. */
  reading: Reading;
}

/** Loads what the cards of the health tab show, one request after the other. */
export const useHealthData = () => {
  const actions = useActions();
  const networkId = useAppSelector(currentNetworkState);
  const timespan = useAppSelector(timespanState);
  const hasGateway = useAppSelector(getApplianceNodeGroupEid) !== undefined;
  const { data: vpn } = useSiteToSiteVPNSettings({ networkId }, { enabled: hasGateway });
  // The cache may still have the VPN settings from before the site lost its gateway.
  const isHub = hasGateway && vpn?.mode === 'hub';
  const [progress, setProgress] = useState<Partial<Record<Part, Progress>>>({});

  const getData = async () => {
    if (!networkId) return undefined;
    let failure: { error: unknown } | undefined;
    const options = { networkId, timespan };
    const { isWanted } = workFor('period');
    const load = async (part: Part, ...requests: (() => Promise<unknown>)[]) => {
      let error: unknown = null;
      try {
        for (const request of requests) if (isWanted()) await request();
      } catch (reason) {
        // The other cards are loaded all the same.
        error = reason ?? 'No reason given';
        failure = { error };
      }
      // If the user has chosen another period meanwhile, the progress is that of the newer load.
      if (isWanted()) setProgress((current) => ({ ...current, [part]: { isFetching: false, error } }));
    };
    const started = { isFetching: true, error: null };
    setProgress({ failures: started, association: started, latency: started, siteToSite: started });
    await load('failures', actions.getNetworkHealth, () => actions.getFailedConnections(options));
    await load('association', () => actions.getConnectionStats(options));
    await load('latency', () => actions.getLatencyStats(options));
    // The request for the outages needs the peers from `fetchPeerStatuses`.
    const ofVpn = [
      actions.fetchVpnStatuses,
      actions.fetchPeerStatuses,
      () => actions.fetchPeerOutageDataWithTimespan(timespan),
    ];
    await load('siteToSite', ...(isHub ? ofVpn : []));
    return failure;
  };
  const load = useEffectEvent(getData);
  useEffect(() => void load(), [networkId, timespan, isHub]);

  const cardFor = (part: Part): HealthCardProps => {
    const { isFetching, error } = progress[part] ?? { isFetching: false, error: null };
    const isSuccess = !isFetching && !error;
    return { isLoading: isFetching, reading: { isSuccess, isFetching, error, refetch: getData } };
  };
  return { cardFor, timespan, refresh: getData };
};
