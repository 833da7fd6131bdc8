import { useClients } from '@korrin/api/resources/clients';
import { useDeviceStatuses } from '@korrin/api/resources/devices';
import { useNewerNavigation } from '@korrin/components/navigation';
import { List } from '@korrin/design/List';
import { Status } from '@korrin/design/Status';
import { deviceName } from '@korrin/domain/deviceModels';
import { filterData } from '@korrin/domain/listTools';
import { DEVICE_STATUS_MAP } from '@korrin/domain/modelLists';
import { CLIENTS_LIST_SEARCH_FIELDS } from '@korrin/domain/searchFields';
import { getDeviceSearchResults } from '@korrin/domain/searchMatching';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId, useGlobalTimespan } from '@korrin/store/session';

const browse = makeTranslator({ scope: 'HELP.BROWSE_TAB' });

/** The hardware of the current site, or of the whole company while none is chosen. */
export const useHardware = () => {
  const networkId = useCurrentNetworkId();
  return useDeviceStatuses({
    organizationId: useCurrentOrganizationId(),
    networkIds: networkId ? [networkId] : undefined,
  });
};

/** The devices and clients that match a text, such as a name, a serial or an address. */
export const HelpSearch = ({ text }: { text: string }) => {
  const { navigate } = useNewerNavigation();
  const networkId = useCurrentNetworkId();
  const hardware = useHardware();
  const clients = useClients({ networkId, timespan: useGlobalTimespan() });

  const found = [
    ...getDeviceSearchResults(hardware.data ?? [], text).map((device) => ({
      group: browse('DEVICES'),
      title: deviceName(device) || device.mac,
      description: device.serial,
      status: DEVICE_STATUS_MAP[device.status ?? 'offline'],
      open: () => navigate('DeviceDetails', { serial: device.serial }),
    })),
    ...(filterData(clients.data ?? [], CLIENTS_LIST_SEARCH_FIELDS, text) ?? []).map((client) => ({
      group: browse('CLIENTS'),
      title: client.description || client.mac,
      description: client.ip ?? undefined,
      status: client.status === 'Online' ? ('positive' as const) : ('negative' as const),
      open: () => navigate('ClientDetails', { id: client.id }),
    })),
  ];
  return (
    <List.FlashList
      reading={networkId ? [hardware, clients] : hardware}
      data={found}
      keyboardShouldPersistTaps="handled"
      groupBy={({ group }) => group}
      getItemData={({ title, description, status, open }) => ({
        title,
        description,
        leftAccessory: <Status status={status} />,
        onPress: open,
      })}
      emptyState={{
        title: I18n.t('SORT_FILTER.EMPTY'),
        // Clients are only searched at one site. Without a site, this button opens their list, where the user can choose a site.
        action: networkId ? undefined : { text: browse('CLIENTS'), onPress: () => navigate('ClientList') },
      }}
    />
  );
};
