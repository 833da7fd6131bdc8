/*
 * Gives a list live client counts without the list knowing about the subscription. The wrapper
 * reads the network types from the store and hands them to the feed, whose handler turns
 * `DBClients` data into counts. The feed draws nothing of its own: it calls its child function,
 * which renders the list with the original props plus the counts.
 */
import { withNodeGroupSubscription } from '@korrin/components/liveSubscriptions';
import { NetworkUtils } from '@korrin/domain/networks';
import { useAppSelector } from '@korrin/store/hooks';
import { type NetworkTypes, networkTypesSelector } from '@korrin/store/selectors/organizations';
import type { ComponentType, ReactNode } from 'react';
import { type ClientCounts, countClients } from './clientCounts';

interface FeedProps {
  networkTypes: NetworkTypes;
  children: (clientCounts?: ClientCounts) => ReactNode;
}

const ClientCountsFeed = withNodeGroupSubscription<FeedProps, { clientCounts: ClientCounts }>({
  type: 'DBClients',
  nodeGroupId: ({ networkTypes }) => NetworkUtils.parseId(networkTypes.hasWireless ?? '').id,
  // `hasWireless` serves twice, as the source of the group's id above and as the condition here,
  // so a site without wireless doesn't subscribe.
  shouldSubscribe: ({ networkTypes }) => networkTypes.hasWireless,
  handler: ({ data }) => ({ clientCounts: countClients(data) }),
})<FeedProps>(({ clientCounts, children }) => children(clientCounts));

/** Passes the current number of clients of each Wi-Fi network to a list. */
export const withClientCounts =
  <Props extends object>(
    List: ComponentType<Props & { clientCounts?: ClientCounts }>,
  ): ComponentType<Props> =>
  (props: Props) => (
    <ClientCountsFeed networkTypes={useAppSelector(networkTypesSelector)}>
      {(clientCounts) => <List {...props} clientCounts={clientCounts} />}
    </ClientCountsFeed>
  );
