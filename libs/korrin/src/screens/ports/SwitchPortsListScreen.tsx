/*
 * Lists switch ports with a search field, either for the whole site grouped in sections or for one
 * switch under its front panel. Both lists load through `useLoadPorts`, read the ports from the
 * store, and write the search text back to the store under the same key. A press opens the details
 * of a port. In the list of one switch, select mode turns presses on the rows and on the panel
 * into picks, which are then edited together.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoTable } from '@korrin/components/KvoTable';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { SPACING } from '@korrin/domain/constants';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { getChassisId, type PrivateSwitchPort, portNumberOfSwitchPort } from '@korrin/domain/portHelpers';
import { SWITCH_PORTS_KEY } from '@korrin/domain/searchFields';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import type { Device } from '@korrin/store/records';
import { switchDevicesSelector } from '@korrin/store/selectors/devices';
import {
  filteredSwitchPortsBySearch,
  searchablePortsDataForDevices,
  switchPortsForSerial,
} from '@korrin/store/selectors/ports';
import { useLayoutEffect } from 'react';
import { StyleSheet } from 'react-native';
import { LiveWhileShown } from './LiveWhileShown';
import { SwitchFront } from './SwitchFront';
import { SwitchPortListRowComponent } from './SwitchPortListRow';
import { useLoadPorts } from './useLoadPorts';
import { usePortPicker } from './usePortPicker';

/**
 * Works on a whole list of ports. The site list hands it to its selector, while the list of one
 * switch applies it to the ports that the search has left.
 */
type PortFilter = (ports: PrivateSwitchPort[]) => PrivateSwitchPort[];

/**
 * `showAllPorts` wins if a serial number is given as well, and without a serial number the site
 * list is shown in any case.
 */
export interface SwitchPortsListParams {
  /** The switch whose ports are listed. */
  serialNumber?: string;
  /** Lists the ports of all switches of the site instead. */
  showAllPorts?: boolean;
  title?: string;
  filter?: PortFilter;
  device?: Partial<Device>;
}

interface PortRow {
  switchport: PrivateSwitchPort;
  serialNumber: string;
}

const NoPorts = () => (
  <KvoText textStyle="smallSecondary" screenStyles={styles.empty}>
    {I18n.t('PORT_EMPTY_STATE.MESSAGE_SEARCH')}
  </KvoText>
);

/**
 * Returns the handler that opens the details of a port. A switch that isn't in the store gives an
 * empty device id, and a port without a number gives 0.
 */
const useOpenPort = () => {
  const { navigate } = useScreenNavigation();
  const devices = useAppSelector(switchDevicesSelector);
  return ({ switchport, serialNumber }: PortRow) =>
    navigate('SwitchPortsDetails', {
      deviceId: String(devices[serialNumber]?.id ?? ''),
      serialNumber,
      portNumber: portNumberOfSwitchPort(switchport) ?? 0,
    });
};

/** The ports of every switch of the site. */
const AllSwitchPorts = ({ filter }: { filter: PortFilter }) => {
  const { setSearchText } = useActions();
  const devices = useAppSelector(switchDevicesSelector);
  const switches = Object.values(devices);
  // The ids are compared as strings, so that 12 and `'12'` match. For a port of a switch that
  // isn't in the list, the result is `undefined`.
  const getDeviceById = (id: PrivateSwitchPort['switch_id']) =>
    switches.find((device) => String(device.id) === String(id));
  const found = useAppSelector((state) => searchablePortsDataForDevices(state, { getDeviceById, filter }));
  const reading = useLoadPorts(switches);
  const openPort = useOpenPort();

  // The store may still contain ports of the site that was shown before. Their rows have no serial number, and are left out.
  const sections = Object.entries(found).flatMap(([key, rows]) => {
    // Also narrows the type, since `PortRow` needs a serial number that is defined.
    const own = rows.flatMap(({ switchport, serialNumber }) =>
      serialNumber === undefined ? [] : [{ switchport, serialNumber }],
    );
    // A section that has lost all its rows goes too, or its heading would stand over nothing. Of
    // two sections with 4 and 2 rows, where the 2 have no serial number, only the first remains.
    return own.length > 0 ? [[key, own] as const] : [];
  });
  return (
    <KvoTable<PortRow>
      data={Object.fromEntries(sections)}
      reading={reading}
      emptyComponent={<NoPorts />}
      onSearchChange={(text) => setSearchText(SWITCH_PORTS_KEY, text)}
      searchPlaceholder={I18n.t('SWITCH_PORTS_LIST.SEARCH_PLACEHOLER')}
      onRefresh={reading.refetch}
      renderSectionHeader={({ section: { key } }) => (
        <SectionListHeader withHorizontalMargin heading={devices[key]?.name || key} />
      )}
      onPress={openPort}
      renderRow={({ switchport, serialNumber, onPress }) => (
        <SwitchPortListRowComponent
          switchPort={switchport}
          serialNumber={serialNumber}
          portNumber={portNumberOfSwitchPort(switchport) ?? 0}
          lldpMac={getChassisId(switchport)}
          onPress={onPress}
        />
      )}
    />
  );
};

/** The ports of one switch, of which several can be picked and edited at once. */
const OneSwitchPorts = ({ serialNumber, filter }: { serialNumber: string; filter: PortFilter }) => {
  const { navigate } = useScreenNavigation();
  const { setSearchText } = useActions();
  // Undefined while the switch isn't in the store. There is then no device to pass to
  // `useLoadPorts`, which gets an empty list.
  const device = useAppSelector(switchDevicesSelector)[serialNumber];
  // These are the rows of the table, after the search and then the filter.
  const ports = filter(useAppSelector((state) => filteredSwitchPortsBySearch(state, serialNumber)));
  // Read without the search text or the filter, because the panel draws the whole switch. A press
  // on the panel can so find a port that the table is hiding at the moment.
  const drawnPorts = useAppSelector((state) => switchPortsForSerial(state, serialNumber));
  const reading = useLoadPorts(device ? [device] : []);
  const openPort = useOpenPort();

  // Runs with the ports that were chosen. A port without an id is left out of `portIds`, as the
  // settings screen has nothing to find it by.
  const { selectMode, picked, setPicked } = usePortPicker<PrivateSwitchPort>((chosen) =>
    navigate('SwitchPortSettings', {
      serialNumber,
      portIds: chosen.flatMap(({ id }) => id ?? []),
      onDismiss: () => void reading.refetch(),
    }),
  );
  // Compares ids and not objects, since loading the ports again can put new objects in the store
  // for the same ports.
  const isPicked = ({ id }: PrivateSwitchPort) => picked.some((port) => port.id === id);
  // Ports of different types have different settings, so they can't be edited together.
  const isSelectable = ({ type, is_uplink }: PrivateSwitchPort) =>
    !selectMode || (!is_uplink && picked.every((port) => port.type === type));
  // Outside select mode a press opens the port, and in it a press adds or removes a pick. The test
  // for a picked port comes first, so a pick can be taken back in any case. The first pick may be
  // of any type but not an uplink; after it, a press on a port of another type does nothing.
  const press = (switchport: PrivateSwitchPort) => {
    if (!selectMode) openPort({ switchport, serialNumber });
    else if (isPicked(switchport)) setPicked(picked.filter(({ id }) => id !== switchport.id));
    else if (isSelectable(switchport)) setPicked([...picked, switchport]);
  };

  // The panel names its ports by strings, both for the selection it shows and for the port that
  // was pressed, so one function has to serve both directions.
  const numberOf = (port: PrivateSwitchPort) => `${portNumberOfSwitchPort(port)}`;
  return (
    <>
      <SwitchFront
        serialNumber={serialNumber}
        selectedPorts={picked.length > 0 ? picked.map(numberOf) : undefined}
        onPressPort={(portId) => {
          const port = drawnPorts.find((one) => numberOf(one) === portId);
          if (port) press(port);
        }}
      />
      <KvoTable<{ id: string; switchport: PrivateSwitchPort }>
        data={ports.map((switchport) => ({ id: switchport.id ?? numberOf(switchport), switchport }))}
        keyExtractor={({ id }) => id}
        reading={reading}
        ListEmptyComponent={NoPorts}
        onSearchChange={(text) => setSearchText(SWITCH_PORTS_KEY, text)}
        searchPlaceholder={I18n.t('SWITCH_PORTS_LIST.SEARCH_PLACEHOLER')}
        onRefresh={reading.refetch}
        extraData={[selectMode, picked]}
        onPress={({ switchport }) => press(switchport)}
        renderRow={({ switchport, onPress }) => (
          <SwitchPortListRowComponent
            switchPort={switchport}
            serialNumber={serialNumber}
            portNumber={portNumberOfSwitchPort(switchport) ?? 0}
            lldpMac={getChassisId(switchport)}
            selectMode={selectMode}
            selectable={isSelectable(switchport)}
            selected={isPicked(switchport)}
            onPress={onPress}
          />
        )}
      />
    </>
  );
};

const SwitchPortsListScreen = ({
  serialNumber,
  showAllPorts = false,
  title = showAllPorts ? I18n.t('PORTS.TITLE') : undefined,
  filter = CUSTOM_FILTERS.DEFAULT,
}: SwitchPortsListParams) => {
  const navigation = useScreenNavigation();
  useLayoutEffect(() => {
    // Without a title, as by default for a single switch, the header keeps the one it has.
    if (title) navigation.setOptions({ title });
  }, [navigation, title]);
  return (
    <LiveWhileShown>
      <FullScreenContainerView>
        {showAllPorts || !serialNumber ? (
          <AllSwitchPorts filter={filter} />
        ) : (
          <OneSwitchPorts serialNumber={serialNumber} filter={filter} />
        )}
      </FullScreenContainerView>
    </LiveWhileShown>
  );
};

const styles = StyleSheet.create({ empty: { margin: SPACING.large, textAlign: 'center' } });

export default SwitchPortsListScreen;
