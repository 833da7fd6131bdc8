import { useDeviceStatuses } from '@korrin/api/resources/devices';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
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

const optionOf = (productType: string | number) => ({
  value: productType,
  label: capitalizeFirstLetter(getProductTypeTranslation(String(productType))),
});

/** What they will do is not decided yet. */
const HeaderButtons = () => (
  <Box flexDirection="row" gap="xs" paddingRight="xs" aria-hidden>
    <Button.Icon icon="Stack" disabled />
    <Button.Icon icon="Plus" disabled />
  </Box>
);

/** The hardware of the current site, by product line. */
export const DevicesListScreen = () => {
  const { productTypeFilters = [] } = useScreenParams<'DevicesList'>() ?? {};
  const navigation = useNewerNavigation();
  const networkId = useCurrentNetworkId();
  const { data: devices = [], isFetching } = useDeviceStatuses({
    organizationId: useCurrentOrganizationId(),
    networkIds: networkId ? [networkId] : undefined,
  });
  const [filters, setFilters] = useState<FilterValues>({ productType: productTypeFilters });
  const [searchText, setSearchText] = useState('');
  const filterSheet = useRef<FilterBottomSheetMethods>(null);

  useLayoutEffect(() => navigation.setOptions({ headerRight: HeaderButtons }), [navigation]);

  const { productType: wanted = [] } = filters;
  const filtered = devices.filter(({ productType }) => !wanted.length || wanted.includes(productType));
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
          data={getDeviceSearchResults(filtered, searchText)}
          loading={isFetching}
          groupBy={({ productType }) => getProductTypeTranslation(productType)}
          getItemData={({ serial, status, ...device }) => ({
            title: deviceName({ ...device, serial }) || device.mac,
            leftAccessory: <Status status={DEVICE_STATUS_MAP[status ?? 'offline']} />,
            onPress: () => navigation.navigate('DeviceDetails', { serial }),
          })}
          emptyState={{
            title: I18n.t(
              devices.length ? 'HARDWARE_EMPTY_STATE.MESSAGE_SEARCH' : 'HARDWARE_EMPTY_STATE.MESSAGE',
            ),
          }}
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
