/*
 * Lists the clients with the highest usage, cut to a maximum, with an optional button that opens
 * the full list. `TopClientsList` settles which clients to show, from the store or from the
 * caller, and `TopClients` orders and renders them with the connection state that
 * `withConnectedClients` adds.
 */
import { CLIENT_ROW_SUBTITLE_FORMATS, ClientListRow } from '@korrin/components/clientRows/ClientListRow';
import { type ConnectedClientsProps, withConnectedClients } from '@korrin/components/liveSubscriptions';
import { TopItemsList } from '@korrin/components/SummaryList';
import { CLIENT, CLIENTS } from '@korrin/domain/constants';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { I18n } from '@korrin/i18n/translator';
import { appSelect } from '@korrin/platform/build';
import { useAppSelector } from '@korrin/store/hooks';
import { clientName, type MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { filteredClients } from '@korrin/store/selectors/clients';
import { orderClients } from './clientOrder';

export type Navigate = (routeName: string, params?: object) => void;

interface TopClientsListProps {
  filter?: (clients: MergedClient[]) => MergedClient[];
  /** Lists the given `clients`, whatever the filter. */
  ignoreFilter?: boolean;
  clients?: MergedClient[];
  maxClientsToDisplay?: number;
  prioritizeOnlineClients?: boolean;
  showOnline?: boolean;
  hideUsage?: boolean;
  /** Shows the period that the usage belongs to. */
  renderTimespan?: boolean;
  renderAllClientsButton?: boolean;
  ssidNumber?: number;
  navigate?: Navigate;
}

/**
 * `hideUsage` wins over `renderTimespan`, as there is no period to show without a usage.
 */
const subtitleFormatOf = ({ hideUsage, renderTimespan }: TopClientsListProps) => {
  if (hideUsage) return CLIENT_ROW_SUBTITLE_FORMATS.hideUsage;
  return renderTimespan ? CLIENT_ROW_SUBTITLE_FORMATS.usageWithTimespan : CLIENT_ROW_SUBTITLE_FORMATS.usage;
};

/**
 * A function, so that the title is translated when a row is pressed and not when the module loads.
 */
const detailsTitle = () =>
  appSelect({
    lumo: undefined,
    enterprise: capitalizeFirstLetter(I18n.t('CLIENT_DETAILS.TITLE', { client_word: I18n.t(CLIENT) })),
  });

const TopClients = withConnectedClients<TopClientsListProps>(
  (props: TopClientsListProps & ConnectedClientsProps) => {
    const { clients, isClientConnected, filter, showOnline, prioritizeOnlineClients } = props;
    const { maxClientsToDisplay = 5, renderAllClientsButton = false, ssidNumber, navigate } = props;
    if (clients.length === 0) return null;
    // Passes on the caller's own `filter`, which is undefined if none was given. Without
    // `navigate`, a press on the button does nothing, and the rows get no press handler.
    const showAll = () =>
      navigate?.('ClientList', {
        title: capitalizeFirstLetter(I18n.t('CLIENTS_LIST.TITLE', { client_word: I18n.t(CLIENTS) })),
        customFilter: filter,
        showOnline,
        ssidNumber,
      });
    // The whole list is ordered before the maximum applies. With usages of 90 (offline), 50
    // (online) and 10 (online), `prioritizeOnlineClients` gives 50, 10, 90, so a maximum of 2
    // leaves out the client with the highest usage.
    return (
      <TopItemsList
        items={orderClients(clients, { isClientConnected, showOnline, prioritizeOnlineClients })}
        maxItemsToDisplay={maxClientsToDisplay}
        onPressSeeAll={renderAllClientsButton ? showAll : undefined}
        customRenderRow={(client) => (
          <ClientListRow
            key={client.id}
            isOnline={isClientConnected(client)}
            subtitleFormat={subtitleFormatOf(props)}
            usage={client.totalUsage}
            onPress={navigate && (() => navigate('ClientDetails', { id: client.id, title: detailsTitle() }))}
          >
            {clientName(client)}
          </ClientListRow>
        )}
      />
    );
  },
);

/** The clients that used the most. The search text of the clients list doesn't filter them. */
export const TopClientsList = ({ ignoreFilter = false, clients = [], ...props }: TopClientsListProps) => {
  // The default serves the selector below. `filter` itself stays in `props` and reaches
  // `TopClients` unchanged.
  const { filter: customFilter = CUSTOM_FILTERS.DEFAULT } = props;
  // Runs even when `ignoreFilter` is set and its result goes unused, because a hook can't be
  // called conditionally.
  const found = useAppSelector((state) => filteredClients(state, { customFilter }));
  // The choice of clients is made here, so the inner component always gets `ignoreFilter` as true,
  // whatever the caller passed.
  return <TopClients {...props} ignoreFilter clients={ignoreFilter ? clients : found} />;
};

export default TopClientsList;
