/*
 * Reads the status of the hardware of one site or of the whole organisation and shows it as a
 * searchable, grouped list. The devices pass through two steps before they reach the list: first
 * the product type filter, then the text search. The tag list and the bottom sheet both write to
 * the same filter state, so they stay in step. Buttons that need a site go through one hook, which
 * puts the choice of a site in between if none is current.
 */
import { useDeviceStatuses } from '@korrin/api/resources/devices';
import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { openOlder, useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import type { EmptyStateProps } from '@korrin/design/EmptyState';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Status } from '@korrin/design/Status';
import { FilterBottomSheet, type FilterBottomSheetMethods } from '@korrin/design/shared/FilterSheet';
import { FilterTagList } from '@korrin/design/shared/FilterTagList';
import type { FilterValues } from '@korrin/design/shared/filters';
import { SearchFilterSection } from '@korrin/design/shared/SearchFilterSection';
import { deviceName } from '@korrin/domain/deviceModels';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { DEVICE_STATUS_MAP, getProductTypeTranslation, LumoProductTypes } from '@korrin/domain/modelLists';
import { getDeviceSearchResults } from '@korrin/domain/searchMatching';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useLayoutEffect, useRef, useState } from 'react';
import type { OlderRoutes } from '../olderScreens';

/**
 * Filter values may be numbers, so the value is turned into a string for the translation but kept
 * as it is in the option. A type without a translation, such as lamp, gets the label Lamp.
 */
const optionOf = (productType: string | number) => ({
  value: productType,
  label: capitalizeFirstLetter(getProductTypeTranslation(String(productType))),
});

/** Returns functions that open a screen about one site. If no site is chosen, the user has to choose one first. */
const useSiteScreens = () => {
  const { navigate } = useNewerNavigation();
  const hasSite = Boolean(useCurrentNetworkId());
  // With a current site the older screen opens directly. Otherwise the screen and its parameters
  // are handed to `NetworkSelection`, which needs both to go on to the same place once a site is
  // chosen.
  const open = (screen: 'AddHardware' | 'Topology', params?: OlderRoutes['AddHardware']) =>
    hasSite
      ? openOlder(screen, params)
      : navigate('NetworkSelection', { opens: 'OlderScreens', params: { screen, params } });
  return {
    addHardware: () => open('AddHardware', { isOnboarding: false, presentedModally: true }),
    showTopology: () => open('Topology'),
  };
};

const HeaderButtons = () => {
  const { addHardware, showTopology } = useSiteScreens();
  return (
    <Box flexDirection="row" gap="xs" paddingRight="xs">
      <Button.Icon icon="Stack" aria-label={I18n.t('TOPOLOGY.TITLE')} onPress={showTopology} />
      <Button.Icon icon="Plus" aria-label={I18n.t('HARDWARE_EMPTY_STATE.BUTTON')} onPress={addHardware} />
    </Box>
  );
};

/** The hardware of the current site, or of all sites if none is chosen, by product line. */
export const DevicesListScreen = () => {
  // The screen can be opened without parameters, in which case no filter is set at the start.
  const { productTypeFilters = [] } = useScreenParams<'DevicesList'>() ?? {};
  const navigation = useNewerNavigation();
  const { addHardware } = useSiteScreens();
  const organizationId = useCurrentOrganizationId();
  const networkId = useCurrentNetworkId();
  // The sites are needed just where no site is chosen: to name the site in each row, and to notice
  // that the organisation has no site yet.
  const sites = useOrgNetworks({ organizationId }, { enabled: !networkId });
  // Leaving `networkIds` undefined asks for the hardware of the whole organisation.
  const reading = useDeviceStatuses({
    organizationId,
    networkIds: networkId ? [networkId] : undefined,
  });
  const { data: devices = [], isFetching } = reading;
  // The parameter sets the starting value alone. If it changes while the screen is mounted, the
  // filters stay as the user left them.
  const [filters, setFilters] = useState<FilterValues>({ productType: productTypeFilters });
  const [searchText, setSearchText] = useState('');
  const filterSheet = useRef<FilterBottomSheetMethods>(null);

  // The buttons are a component of their own with their own hooks, so they follow a change of the
  // current site without the header options being set again. A layout effect puts them in place
  // before the first paint.
  useLayoutEffect(() => navigation.setOptions({ headerRight: () => <HeaderButtons /> }), [navigation]);

  const { productType: wanted = [] } = filters;
  // An empty choice means no filter, not no results. Several chosen types widen the result: with
  // switch and wireless chosen, a device of either type stays and an appliance drops out.
  const filtered = devices.filter(({ productType }) => !wanted.length || wanted.includes(productType));
  // The order of the checks matters. If `devices`, the unfiltered list, has entries, an empty
  // result comes from the search or the filters, so adding hardware isn't offered. An organisation
  // without sites is asked to create one first. While `sites.data` is undefined, as when a site is
  // chosen and the sites weren't read, the last case applies.
  const emptyState = (): EmptyStateProps => {
    if (devices.length > 0) return { title: I18n.t('HARDWARE_EMPTY_STATE.MESSAGE_SEARCH') };
    if (sites.data?.length === 0) {
      const action = { text: I18n.t('CREATE_SITE.BUTTON'), onPress: () => openOlder('CreateNetwork') };
      return { title: I18n.t('SITE_EMPTY_STATE.MESSAGE'), action };
    }
    const action = { text: I18n.t('HARDWARE_EMPTY_STATE.BUTTON'), onPress: addHardware };
    return { title: I18n.t('HARDWARE_EMPTY_STATE.MESSAGE'), action };
  };
  return (
    <Screen.View gap="none">
      <SearchFilterSection
        placeholder="Search"
        searchText={searchText}
        onSearchTextChange={setSearchText}
        onFilterPress={() => filterSheet.current?.present()}
      />
      <FilterTagList filters={{ productType: wanted.map(optionOf) }} onUpdateFilters={setFilters} />
      <Box flex={1}>
        <List.FlashList
          reading={[reading, sites]}
          data={getDeviceSearchResults(filtered, searchText)}
          loading={isFetching}
          groupBy={({ productType }) => getProductTypeTranslation(productType || 'other')}
          getItemData={({ serial, status, ...device }) => ({
            title: deviceName({ ...device, serial }) || device.mac,
            // Names the site, since hardware of different sites may have the same name.
            description: networkId ? undefined : sites.data?.find(({ id }) => id === device.networkId)?.name,
            leftAccessory: <Status status={DEVICE_STATUS_MAP[status ?? 'offline']} />,
            // The serial number is all that the details screen gets. It looks up the device
            // itself.
            onPress: () => navigation.navigate('DeviceDetails', { serial }),
          })}
          emptyState={emptyState()}
        />
      </Box>
      <FilterBottomSheet
        ref={filterSheet}
        initialFilters={filters}
        availableFilters={{
          productType: {
            label: I18n.t('SORT_FILTER.FILTER_OPTIONS.PRODUCT_TYPE'),
            options: LumoProductTypes.map(optionOf),
          },
        }}
        onUpdateFilters={setFilters}
      />
    </Screen.View>
  );
};

export default DevicesListScreen;
