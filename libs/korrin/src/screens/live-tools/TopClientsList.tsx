/*
 * Renders a short, ordered list of clients with their usage and whether they are online.
 * `withConnectedClients` supplies the clients and the live test, `orderClients` ranks them, and
 * `TopItemsList` gets the ranking with a limit and a function that draws each row. Rows get a
 * press handler only if `navigate` is given.
 */
import { CLIENT_ROW_SUBTITLE_FORMATS, ClientListRow } from '@korrin/components/clientRows/ClientListRow';
import { type ConnectedClientsProps, withConnectedClients } from '@korrin/components/liveSubscriptions';
import { TopItemsList } from '@korrin/components/SummaryList';
import { CLIENTS } from '@korrin/domain/constants';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { I18n } from '@korrin/i18n/translator';
import { clientName, type MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { orderClients } from './clientOrder';

export type Navigate = (routeName: string, params?: object) => void;

interface TopClientsListProps {
  /**
   * `TopClients` doesn't apply this to its own rows; it only passes it on to the full list as
   * `customFilter`.
   */
  filter?: (clients: MergedClient[]) => MergedClient[];
  maxClientsToDisplay?: number;
  prioritizeOnlineClients?: boolean;
  showOnline?: boolean;
  hideUsage?: boolean;
  renderAllClientsButton?: boolean;
  navigate?: Navigate;
}

/** The clients that used the most. */
const TopClients = ({
  clients,
  isClientConnected,
  filter,
  maxClientsToDisplay = 5,
  prioritizeOnlineClients,
  showOnline,
  hideUsage = false,
  renderAllClientsButton = false,
  navigate,
}: TopClientsListProps & ConnectedClientsProps) => {
  // Leaves before `TopItemsList` is rendered, so without clients there is no empty frame and no
  // button either.
  if (clients.length === 0) return null;
  const showAll = () =>
    navigate?.('ClientList', {
      title: capitalizeFirstLetter(I18n.t('CLIENTS_LIST.TITLE', { client_word: I18n.t(CLIENTS) })),
      customFilter: filter,
      showOnline,
    });
  // The clients are ordered before the limit applies, so a limit of 3 keeps the first three of the
  // ranking, not the first three that arrived.
  return (
    <TopItemsList
      items={orderClients(clients, { isClientConnected, showOnline, prioritizeOnlineClients })}
      maxItemsToDisplay={maxClientsToDisplay}
      onPressSeeAll={renderAllClientsButton ? showAll : undefined}
      customRenderRow={(client) => (
        <ClientListRow
          key={client.id}
          isOnline={isClientConnected(client)}
          subtitleFormat={hideUsage ? CLIENT_ROW_SUBTITLE_FORMATS.hideUsage : undefined}
          usage={client.totalUsage}
          onPress={navigate && (() => navigate('ClientDetails', { id: client.id }))}
        >
          {clientName(client)}
        </ClientListRow>
      )}
    />
  );
};

export const TopClientsList = withConnectedClients<TopClientsListProps>(TopClients);

export default TopClientsList;
