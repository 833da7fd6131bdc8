/*
 * Offers a searchable list of clients and passes the pressed one to `onSelect`. The search text
 * filters the loaded clients on the device by description, MAC address and IP address, so typing
 * sends no new request for them. Pulling the list down reads them again.
 */
import { useClients } from '@korrin/api/resources/clients';
import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { type SnapPoint, useBottomSheetModalMethods } from '@korrin/design/BottomSheet/shared';
import { Box } from '@korrin/design/Box';
import { SearchBar } from '@korrin/design/SearchBar';
import { filterData } from '@korrin/domain/listTools';
import { oneMonth } from '@korrin/domain/timespans';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { type Ref, useRef, useState } from 'react';

interface SelectClientBottomSheetProps {
  ref?: Ref<BottomSheetMethods>;
  onSelect: (client: { name: string; mac: string; ip: string | null }) => void;
  snapPoints?: readonly SnapPoint[];
  /** The current site by default. */
  networkId?: string | null;
}

/** Selects one of the clients that were connected at a site during the past month. */
export const SelectClientBottomSheet = ({
  ref,
  onSelect,
  snapPoints,
  networkId,
}: SelectClientBottomSheetProps) => {
  const currentNetworkId = useCurrentNetworkId();
  // The sheet has a ref of its own because `ref` is optional and `close` must work without it. The
  // hook below connects the two.
  const sheet = useRef<BottomSheetMethods>(null);
  useBottomSheetModalMethods(ref, sheet);
  const close = () => sheet.current?.dismiss();
  // Both `null` and `undefined` select the current site.
  const clients = useClients({ networkId: networkId ?? currentNetworkId, timespan: oneMonth });
  const [searchText, setSearchText] = useState('');
  return (
    <BottomSheet.Modal ref={sheet} index={0} snapPoints={snapPoints}>
      <BottomSheet.Header title={I18n.t('ROOT_TITLES.CLIENTS')} onCancelPress={close} />
      <Box padding="sm" paddingBottom="none">
        <SearchBar value={searchText} onChangeText={setSearchText} />
      </Box>
      <BottomSheet.FlashList
        data={filterData(clients.data ?? [], ['description', 'mac', 'ip'], searchText) ?? []}
        loading={clients.isLoading}
        refreshing={clients.isRefetching}
        onRefresh={() => void clients.refetch()}
        getItemData={({ description, mac, ip }) => {
          // Uses `||` because an empty description must fall back to the MAC address too, or the
          // row would have no title.
          const name = description || mac;
          return {
            title: name,
            description: ip ?? undefined,
            // The caller gets the client before the sheet is dismissed. `name` is the title as
            // shown, so for a client without a description it equals `mac`.
            onPress: () => {
              onSelect({ name, mac, ip });
              close();
            },
          };
        }}
        reading={clients}
        emptyState={{ title: I18n.t('SORT_FILTER.EMPTY') }}
      />
    </BottomSheet.Modal>
  );
};
