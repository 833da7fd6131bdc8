/*
 * Sums up the clients that pass a filter: a tile with the number of heavy users, a tile with the
 * number of all, and a short list of those that used the most. The same `filter` feeds the counts,
 * the short list and the full list that a press opens, which keeps their contents in step. Until
 * clients have been read, a loading state or an error text takes the place of all this.
 */
import { KvoText } from '@korrin/components/KvoText';
import { QuickStatusBox } from '@korrin/components/QuickStatusBox';
import { renderLoading } from '@korrin/components/SummaryCard';
import { CLIENTS, SPACING } from '@korrin/domain/constants';
import { GeneralStatus } from '@korrin/domain/enums';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { clientWordForCount } from '@korrin/domain/formatters';
import { ALL_SSIDS } from '@korrin/domain/homeSsid';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import { RequestStatus } from '@korrin/store/reducerHelpers';
import type { MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { filteredClients, networkContainsClients } from '@korrin/store/selectors/clients';
import { getClientRequestStatus } from '@korrin/store/selectors/root';
import { StyleSheet, View } from 'react-native';
import { type Navigate, TopClientsList } from './TopClientsList';

const t = makeTranslator({ scope: 'CLIENTS_OVERVIEW' });

interface SsidClientUsageSummaryProps {
  filter?: (clients: MergedClient[]) => MergedClient[];
  loading?: boolean;
  /** Only for the full list that a press opens: it loads the clients of this SSID, by default those of all SSIDs. */
  ssidNumber?: number;
  navigate: Navigate;
  testID?: string;
}

/** How many clients an SSID or a device has, and which of them used the most. */
export const SsidClientUsageSummary = ({
  filter = CUSTOM_FILTERS.DEFAULT,
  loading = false,
  ssidNumber = ALL_SSIDS,
  navigate,
  testID,
}: SsidClientUsageSummaryProps) => {
  const clients = useAppSelector((state) => filteredClients(state, { customFilter: filter }));
  // Asks whether the store holds clients of the network at all, before `filter` is applied. An
  // SSID without clients therefore doesn't count as unread when other SSIDs have some.
  const isUnread = !useAppSelector(networkContainsClients);
  const status = useAppSelector(getClientRequestStatus);
  // A pending request alone doesn't hide the content: once clients are in the store, a reload
  // leaves the old numbers on screen. A network that was read successfully and has no clients
  // passes both checks, and its tiles show 0.
  if (loading || (isUnread && status === RequestStatus.pending)) return renderLoading();
  if (isUnread && status === RequestStatus.failure) {
    return (
      <KvoText textStyle="secondary" screenStyles={styles.unread}>
        {I18n.t('NETWORK_ERROR')}
      </KvoText>
    );
  }
  // `clients` has already passed `filter`, so this counts the heavy users of this SSID or device
  // and not of the whole network.
  const highUsage = CUSTOM_FILTERS.HIGH_USAGE_CLIENT(clients).length;
  const highText = `${t('HIGH')} ${clientWordForCount(highUsage)}`;
  // Hands over a filter function and not the clients found here, so the opened list can apply it
  // to its own clients. That is why the high usage tile combines both filters: `filter` runs
  // first, and the usage filter on its result, in the same order as for the count. A tile that
  // shows 0 gets no press handler.
  const showList = (title: string, customFilter: typeof filter) =>
    navigate('ClientList', { title, customFilter, ssidNumber });
  return (
    <View testID={testID}>
      <View style={styles.tiles}>
        <QuickStatusBox
          value={highUsage}
          subText={highText}
          status={highUsage > 0 ? GeneralStatus.bad : undefined}
          onPress={
            highUsage > 0
              ? () => showList(highText, (all) => CUSTOM_FILTERS.HIGH_USAGE_CLIENT(filter(all)))
              : undefined
          }
        />
        <QuickStatusBox
          value={clients.length}
          subText={`${t('UNIQUE')} ${clientWordForCount(clients.length)}`}
          onPress={
            clients.length > 0
              ? () => showList(I18n.t('CLIENTS_LIST.TITLE', { client_word: I18n.t(CLIENTS) }), filter)
              : undefined
          }
        />
      </View>
      <TopClientsList
        filter={filter}
        maxClientsToDisplay={3}
        prioritizeOnlineClients
        renderAllClientsButton
        ssidNumber={ssidNumber}
        navigate={navigate}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', gap: SPACING.small },
  unread: { textAlign: 'center' },
});

export default SsidClientUsageSummary;
