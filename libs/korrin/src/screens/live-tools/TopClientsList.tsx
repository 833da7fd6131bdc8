import { type ConnectedClientsProps, withConnectedClients } from '@korrin/components/liveSubscriptions';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { StatusIcon } from '@korrin/components/StatusIcon';
import { TopItemsList } from '@korrin/components/SummaryList';
import { CLIENTS } from '@korrin/domain/constants';
import { GeneralStatus } from '@korrin/domain/enums';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { formatAndParseKibibytes } from '@korrin/domain/traffic';
import { I18n } from '@korrin/i18n/translator';
import { clientName, type MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { orderClients } from './clientOrder';

export type Navigate = (routeName: string, params?: object) => void;

interface TopClientsListProps {
  filter?: (clients: MergedClient[]) => MergedClient[];
  maxClientsToDisplay?: number;
  prioritizeOnlineClients?: boolean;
  showOnline?: boolean;
  hideUsage?: boolean;
  renderAllClientsButton?: boolean;
  navigate?: Navigate;
}

const usageOf = ({ totalUsage }: MergedClient): string | undefined => {
  if (totalUsage === undefined) return undefined;
  const { value, unit } = formatAndParseKibibytes(totalUsage);
  return `${value} ${unit}`;
};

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
  if (clients.length === 0) return null;
  const showAll = () =>
    navigate?.('ClientList', {
      title: capitalizeFirstLetter(I18n.t('CLIENTS_LIST.TITLE', { client_word: I18n.t(CLIENTS) })),
      customFilter: filter,
      showOnline,
    });
  return (
    <TopItemsList
      items={orderClients(clients, { isClientConnected, showOnline, prioritizeOnlineClients })}
      maxItemsToDisplay={maxClientsToDisplay}
      onPressSeeAll={renderAllClientsButton ? showAll : undefined}
      customRenderRow={(client) => (
        <SimpleDisclosureRow
          key={client.id}
          icon={
            <StatusIcon status={isClientConnected(client) ? GeneralStatus.good : GeneralStatus.dormant} />
          }
          subtitle={hideUsage ? undefined : usageOf(client)}
          onPress={navigate && (() => navigate('ClientDetails', { id: client.id }))}
        >
          {clientName(client)}
        </SimpleDisclosureRow>
      )}
    />
  );
};

export const TopClientsList = withConnectedClients<TopClientsListProps>(TopClients);

export default TopClientsList;
