/*
 * Stacks the health cards of a site in one scrolling page below a picker for the timespan. A
 * single hook holds the timespan, the refresh for pulling down and the loading state of the cards,
 * which `cardFor` hands out by name. The card for network events is the exception: it takes no
 * props and runs its own query.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { RefreshControlScrollView } from '@korrin/components/refresh';
import { TimePicker } from '@korrin/components/TimePicker';
import { centredContent } from '@korrin/design/centred';
import { SPACING } from '@korrin/domain/constants';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { hasQZDevices } from '@korrin/store/selectors/devices';
import { useHasAlphaFeatures } from '@korrin/store/useNFOs';
import { StyleSheet } from 'react-native';
import { AssociationStatsCard } from './AssociationStatsCard';
import { FailedConnectionsCard } from './FailedConnectionsCard';
import { LatencyStatsCard } from './LatencyStatsCard';
import { NetworkEventsCard } from './NetworkEventsCard';
import NetworkUptime from './NetworkUptime';
import SiteToSiteHealthOverview from './SiteToSiteHealthOverview';
import { useHealthData } from './useHealthData';

/** Shows the health of the current site: its uptime, its connections to other sites, and how well clients connect. */
const HealthScreen = () => {
  const { setTimespan } = useActions();
  // `cardFor` gives the props for one card. The uptime and the failed connections share the entry
  // `failures`, so both follow the same reading; the uptime takes nothing else from it.
  const { cardFor, timespan, refresh } = useHealthData();
  // Both flags are read on each render, because hooks can't be called conditionally; the events
  // card appears only when both hold.
  const hasGateway = useAppSelector(hasQZDevices);
  const hasAlphaFeatures = useHasAlphaFeatures();
  // The picker may report no value, and the `seconds &&` guard drops that as well as 0, so the
  // stored timespan stays as it was.
  return (
    <FullScreenContainerView>
      <RefreshControlScrollView onRefresh={refresh} contentContainerStyle={[centredContent, styles.content]}>
        <TimePicker timespan={timespan} setTimespan={(seconds) => seconds && setTimespan(seconds)} />
        <NetworkUptime reading={cardFor('failures').reading} />
        <SiteToSiteHealthOverview {...cardFor('siteToSite')} />
        <LatencyStatsCard {...cardFor('latency')} />
        <FailedConnectionsCard {...cardFor('failures')} />
        {hasAlphaFeatures && hasGateway && <NetworkEventsCard />}
        <AssociationStatsCard {...cardFor('association')} />
      </RefreshControlScrollView>
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({ content: { paddingBottom: SPACING.extraLarge } });

export default HealthScreen;
