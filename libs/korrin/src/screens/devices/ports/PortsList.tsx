/*
 * Renders a searchable list of ports for whatever port type the caller passes in, since the caller
 * supplies the key, the title and the search function. The chosen status filters are kept in state
 * and turned into port keys by `useFoundPorts`. The ports are narrowed by those keys first and by
 * the search text second. The tag list and the filter sheet both read the same state and write it
 * through `updateFilters`, so they stay in step.
 */
import { Box } from '@korrin/design/Box';
import { List } from '@korrin/design/List';
import { PortDiagram } from '@korrin/design/ports/PortDiagram';
import { Screen } from '@korrin/design/Screen';
import { FilterBottomSheet, type FilterBottomSheetMethods } from '@korrin/design/shared/FilterSheet';
import { FilterTagList } from '@korrin/design/shared/FilterTagList';
import type { FilterValues } from '@korrin/design/shared/filters';
import { SearchFilterSection } from '@korrin/design/shared/SearchFilterSection';
import type { Reading } from '@korrin/domain/readings';
import { I18n } from '@korrin/i18n/translator';
import { useRef, useState } from 'react';
import {
  getPortFilterTranslation,
  type PortStatuses,
  type StatusFilter,
  StatusFilterOptions,
} from './portStatuses';
import { useFoundPorts } from './useFoundPorts';

/**
 * Guards the state against filter values that aren't in `StatusFilterOptions`, because
 * `FilterValues` isn't limited to the statuses of ports.
 */
const isStatusFilter = (value: unknown): value is StatusFilter =>
  StatusFilterOptions.some((option) => option === value);

const optionOf = (filter: StatusFilter) => ({ value: filter, label: getPortFilterTranslation(filter) });

interface PortsListProps<Port> {
  ports: readonly Port[];
  reading: Reading;
  /** The status of each port, by the key that `keyOf` returns. */
  statuses: PortStatuses;
  /** True after the device has reported the status of its ports. */
  isLive: boolean;
  statusFilters?: readonly StatusFilter[];
  /**
   * The key may be a number, but it's compared as text: a port with key 3 matches the status and
   * the found entry '3'.
   */
  keyOf: (port: Port) => string | number;
  titleOf: (port: Port) => string;
  /**
   * Receives the ports that the status filter has left, not the full list.
   */
  search: (ports: readonly Port[], text: string) => readonly Port[];
  onOpen: (port: Port) => void;
  onScrollEndDrag?: () => void;
}

/** The ports of a device, to search and to filter. */
export const PortsList = <Port,>({
  ports,
  reading,
  statuses,
  isLive,
  statusFilters = [],
  keyOf,
  titleOf,
  search,
  onOpen,
  onScrollEndDrag,
}: PortsListProps<Port>) => {
  // The prop only gives the starting filters. If it changes while the list is mounted, the user's
  // own choice stays.
  const [wanted, setWanted] = useState(statusFilters);
  const [searchText, setSearchText] = useState('');
  const filterSheet = useRef<FilterBottomSheetMethods>(null);

  // An empty list of ports counts as read. Only `undefined` means that there is no data yet.
  const found = useFoundPorts(wanted, { statuses, isRead: reading.data !== undefined, isLive });
  // Without a filter, the found keys are ignored and all ports are shown, also those without a
  // status.
  const shown = wanted.length ? ports.filter((port) => found.includes(String(keyOf(port)))) : ports;

  // If the values have no `statusFilters`, the list becomes empty, which removes the filter and
  // shows all ports again.
  const updateFilters = (filters: FilterValues) =>
    setWanted((filters.statusFilters ?? []).filter(isStatusFilter));
  return (
    <Screen.View gap="none">
      <SearchFilterSection
        placeholder="Search"
        searchText={searchText}
        onSearchTextChange={setSearchText}
        onFilterPress={() => filterSheet.current?.present()}
      />
      <FilterTagList filters={{ statusFilters: wanted.map(optionOf) }} onUpdateFilters={updateFilters} />
      <Box flex={1}>
        <List.FlashList
          data={search(shown, searchText)}
          reading={reading}
          getItemData={(port) => ({
            title: titleOf(port),
            leftAccessory: <PortDiagram.Port size="sm" {...statuses[String(keyOf(port))]} />,
            onPress: () => onOpen(port),
          })}
          emptyState={{ title: I18n.t('PORT_EMPTY_STATE.MESSAGE_SEARCH') }}
          onScrollEndDrag={onScrollEndDrag}
        />
      </Box>
      <FilterBottomSheet
        ref={filterSheet}
        initialFilters={{ statusFilters: wanted }}
        availableFilters={{
          statusFilters: {
            label: I18n.t('SORT_FILTER.FILTER_OPTIONS.STATUS'),
            options: StatusFilterOptions.map(optionOf),
          },
        }}
        onUpdateFilters={updateFilters}
      />
    </Screen.View>
  );
};
