/*
 * Loads the failed connections of the current network for the chosen timespan and lists them in a
 * searchable table. Data goes round through the store: the load is started by an action, and the
 * rows come back through a selector. The search text is also written to the store, and the screen
 * itself does no filtering. Pressing a row hands the entire failure to the detail screen.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoTable } from '@korrin/components/KvoTable';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { SPACING } from '@korrin/domain/constants';
import { timeFromNow } from '@korrin/domain/dates';
import { FAILED_WIRELESS_CLIENTS_SEARCH_KEY } from '@korrin/domain/searchFields';
import { makeTranslator } from '@korrin/i18n/scoped';
import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { timespanState } from '@korrin/store/selectors/preferences';
import { currentNetworkState } from '@korrin/store/selectors/root';
import {
  type DisplayableFailedConnection,
  getFilteredDisplayableFailedConnections,
} from '@korrin/store/selectors/wirelessHealth';
import { memo, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useListLoad } from './useListLoad';

const t = makeTranslator({ scope: 'NETWORK_OVERVIEW.WIRELESS_HEALTH.FAILED_CONNECTIONS' });

/**
 * Both props are optional for the type checker only; a row that lacks either one renders nothing.
 */
interface RowProps {
  displayableFailedConnection?: DisplayableFailedConnection;
  onPress?: () => void;
}

const FailedConnectionRow = memo(({ displayableFailedConnection, onPress }: RowProps) => {
  if (!displayableFailedConnection || !onPress) return null;
  // Without a `ts`, the place for the relative time stays blank, and the rest of the row is
  // unaffected.
  const { clientName, failureStep, apName, ssidName, ts } = displayableFailedConnection;
  return (
    <SimpleDisclosureRow onPress={onPress}>
      <KvoText>{clientName}</KvoText>
      <KvoText textStyle="smallSecondary">{t('REASON', { reason: failureStep })}</KvoText>
      <KvoText textStyle="smallSecondary">{t('AP', { ap: apName })}</KvoText>
      <View style={styles.line}>
        <KvoText textStyle="smallSecondary" screenStyles={styles.ssid}>
          {ssidName}
        </KvoText>
        <KvoText textStyle="smallSecondary">{ts && timeFromNow(ts)}</KvoText>
      </View>
    </SimpleDisclosureRow>
  );
});

/** Lists the failed attempts to connect to the Wi-Fi, with the reasons. */
const FailedWirelessConnectionsListScreen = ({ searchPrefill = '' }: { searchPrefill?: string }) => {
  const { navigate } = useScreenNavigation();
  const { getFailedConnections, setSearchText } = useActions();
  const networkId = useAppSelector(currentNetworkState);
  const timespan = useAppSelector(timespanState);
  const failures = useAppSelector(getFilteredDisplayableFailedConnections);
  // The request is wrapped in a function, so it's made when the hook calls it, with the network
  // and timespan of that render. The hook's `reading` then serves the table three times: for its
  // state, its loading flag and its refresh.
  const { reading } = useListLoad(() => [getFailedConnections({ networkId: networkId ?? '', timespan })]);
  // The request falls back to an empty string when there is no network id, so the missing id is
  // reported here; otherwise it would go unnoticed.
  useEffect(() => {
    notifyNonOptional('networkId is undefined for FailedWirelessConnectionsListScreen', networkId);
  }, [networkId]);

  // The index keeps keys unique when one client fails twice at the same moment: two such failures
  // at time 5000 in rows 0 and 1 get keys ending in `5000 0` and `5000 1`. The table passes
  // `onPress` among the fields of the failure, so `renderRow` splits it off before handing the
  // remainder to the row.
  return (
    <FullScreenContainerView>
      <KvoTable
        data={failures}
        keyExtractor={({ clientMac, ts = 0 }, index) => `${clientMac} ${new Date(ts).getTime()} ${index}`}
        renderRow={({ onPress, ...failure }) => (
          <FailedConnectionRow displayableFailedConnection={failure} onPress={() => onPress()} />
        )}
        onPress={(failedConnection) => navigate('FailedWirelessConnection', { failedConnection })}
        hasSeparators
        reading={reading}
        loading={reading.isFetching}
        onRefresh={reading.refetch}
        searchPrefill={searchPrefill}
        searchPlaceholder={t('SEARCH')}
        onSearchChange={(text) => setSearchText(FAILED_WIRELESS_CLIENTS_SEARCH_KEY, text)}
      />
    </FullScreenContainerView>
  );
};

/**
 * The network name takes all the free width, which pushes the time to the end of the line.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', columnGap: SPACING.small },
  ssid: { flex: 1 },
});

export default FailedWirelessConnectionsListScreen;
