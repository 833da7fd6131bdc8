/*
 * Lists addresses with their event counts and, where possible, the client behind each. Two loads
 * feed it: the counted addresses and the client list, both tied to the current network. The screen
 * passes the clients through a wrapper that supplies the connection check, and the inner table
 * joins them to the addresses. An address without a matching client stays in the list, but can't
 * be opened.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { SettingsButton } from '@korrin/components/headerButtons';
import { KvoTable } from '@korrin/components/KvoTable';
import { type ConnectedClientsProps, withConnectedClients } from '@korrin/components/liveSubscriptions';
import { useScreenNavigation } from '@korrin/components/navigation';
import { StatusIcon } from '@korrin/components/StatusIcon';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { useReading } from '@korrin/components/useReading';
import { LumoStatus } from '@korrin/domain/enums';
import { isNumber } from '@korrin/domain/guards';
import type { Reading } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { clientName } from '@korrin/store/selectors/clientDescriptors';
import { clientsSelector } from '@korrin/store/selectors/clients';
import { getHighEventIps } from '@korrin/store/selectors/dnsSecurity';
import { timespanNameSelector } from '@korrin/store/selectors/preferences';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useLayoutEffect } from 'react';

const t = makeTranslator({ scope: 'HIGH_EVENT_CLIENTS_ROW' });

/**
 * All fields are optional, but without a name, a count or a timespan name the row renders nothing.
 */
interface HighEventClientRowProps {
  name?: string;
  count?: number;
  isOnline?: boolean;
  timespanName?: string;
  /** Opens the client. `undefined` if the client isn't in the site's list. */
  onPress?: () => void;
}

/**
 * The count is tested with `isNumber`, not for truth, so a count of 0 would still be shown.
 * `onPress` also decides whether the status icon and the accessory appear: for an unknown client,
 * there is no online state to show.
 */
const HighEventClientRow = ({ name, count, isOnline, timespanName, onPress }: HighEventClientRowProps) =>
  name && isNumber(count) && timespanName ? (
    <DisclosureRow
      subtitle={t('SUBTITLE', { numberOfEvents: count, timespanName })}
      icon={onPress && <StatusIcon status={isOnline ? LumoStatus.good : LumoStatus.offline} />}
      renderAccessory={Boolean(onPress)}
      onPress={onPress}
    >
      {name}
    </DisclosureRow>
  ) : null;

interface HighEventClientsProps {
  reading: Reading;
}

/**
 * The wrapper supplies `clients` and `isClientConnected`; only `reading` is declared as a prop of
 * this table's own.
 */
const HighEventClients = withConnectedClients<HighEventClientsProps>(
  ({ clients, isClientConnected, reading }: ConnectedClientsProps & HighEventClientsProps) => {
    const { navigate } = useScreenNavigation();
    const timespanName = useAppSelector(timespanNameSelector);
    const addresses = Object.values(useAppSelector(getHighEventIps));
    // Joins each address to a client by comparing `ip` with `hashedIp4`. If the address `a1` has a
    // count of 40 and a client matches, the row gets that client's name, id and online state. If
    // none does, the row is just `{ count: 40, name: 'a1' }`, and the missing `clientId` later
    // leaves it without a press handler. The order of the addresses is kept.
    const rows = addresses.map(({ ip, count }) => {
      const client = clients.find(({ hashedIp4 }) => hashedIp4 === ip);
      return client
        ? { count, clientId: client.id, name: clientName(client), isOnline: isClientConnected(client) }
        : { count, name: ip };
    });
    return (
      <KvoTable
        data={rows}
        reading={reading}
        renderRow={({ name, count, isOnline, clientId }) => (
          <HighEventClientRow
            name={name}
            count={count}
            isOnline={isOnline}
            timespanName={timespanName}
            onPress={clientId ? () => navigate('ClientDetails', { id: clientId }) : undefined}
          />
        )}
      />
    );
  },
);

/** The clients for which many more requests were blocked than for the others. */
const HighEventClientsListScreen = () => {
  // The close button takes the left side of the header, which leaves the right side for the
  // settings button set below.
  const navigation = useCloseButton({ side: 'headerLeft' });
  const clients = useAppSelector(clientsSelector);
  const { getHighUsageIps, getClients } = useActions();
  const networkId = useCurrentNetworkId();
  // Loads the names of the clients. Until then, the list shows their addresses.
  useReading(() => getClients(), networkId, clients.length > 0);
  // The clock is read inside the function, so each load asks with the time of that load, not with
  // the time at which the screen was first rendered.
  const reading = useReading(() => getHighUsageIps(Date.now()), networkId);
  // A layout effect runs before the screen is painted, so the header doesn't first appear without
  // its button.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => <SettingsButton onPress={() => navigation.navigate('SkeldraSettings')} />,
    });
  }, [navigation]);
  return (
    <FullScreenContainerView>
      <HighEventClients ignoreFilter clients={clients} reading={reading} />
    </FullScreenContainerView>
  );
};

export default HighEventClientsListScreen;
