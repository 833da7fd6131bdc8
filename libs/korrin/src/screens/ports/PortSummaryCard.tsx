/*
 * Sums up a device's ports in a card with a drawing of the front, two counts and a row that opens
 * the full list. `PortSummaryCard` chooses the variant from the model, and `SwitchPorts` or
 * `AppliancePorts` then reads the ports and works out the counts. The hooks for live data sit in
 * these variants, so just the one for the device at hand runs. A tile that can be pressed hands
 * its own text to the list it opens, as the title.
 */
import { KvoRowSeparator } from '@korrin/components/KvoRowSeparator';
import { useScreenNavigation } from '@korrin/components/navigation';
import { QuickStatusBox } from '@korrin/components/QuickStatusBox';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { WrappingRow } from '@korrin/components/WrappingRow';
import { SPACING } from '@korrin/domain/constants';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { getProductType } from '@korrin/domain/modelLists';
import { ProductType } from '@korrin/domain/networks';
import { switchportActiveCount, switchportAlertingCount } from '@korrin/domain/portStatus';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import type { Device } from '@korrin/store/records';
import { switchPortsForSerial } from '@korrin/store/selectors/ports';
import { StyleSheet, View } from 'react-native';
import { ApplianceFront, applianceLayoutOf } from './ApplianceFront';
import { useLiveAppliancePorts, useLiveSwitchPorts } from './livePorts';
import { SwitchFront, switchLayoutOf } from './SwitchFront';

const t = makeTranslator({ scope: 'PORTS' });

interface DeviceProps {
  /**
   * The serial number is required because the front and the lists are looked up by it. The other
   * fields may be missing; without a usable `model` the card has no layout to draw.
   */
  device: Partial<Device> & { serial: string };
}

interface TileProps {
  label: 'ACTIVE_PORT' | 'ALERTING_PORT.TITLE';
  count: number;
  /** Opens the list of the counted ports. `title` is the text of the tile. */
  open?: (title: string) => void;
}

/**
 * The wording follows the count: 1 takes the singular, while 0 and 2 take the plural. A count of 0
 * also removes the press handler, even if `open` is given, so a tile can't lead to an empty list.
 */
const PortCount = ({ label, count, open }: TileProps) => {
  const text = t(label, { port_word: I18n.t(count === 1 ? 'PORT_WORD' : 'PORTS_WORD') });
  return (
    <QuickStatusBox
      value={count}
      subText={text}
      onPress={open && count > 0 ? () => open(text) : undefined}
      testID={`PORTS.${label}`}
    />
  );
};

/**
 * The two counts have different sources: active ports come from the live feed, alerting ports from
 * the store, so they needn't change at the same moment. While `live` is undefined the active count
 * is 0 and its tile can't be pressed. The front reports a port as text, and the details screen
 * takes a number, so "7" becomes 7.
 */
const SwitchPorts = ({ device }: DeviceProps) => {
  const { navigate } = useScreenNavigation();
  const { serial: serialNumber, id } = device;
  const stored = useAppSelector((state) => switchPortsForSerial(state, serialNumber));
  const live = useLiveSwitchPorts(id);
  return (
    <>
      <SwitchFront
        serialNumber={serialNumber}
        onPressPort={(portId) =>
          navigate('SwitchPortsDetails', { deviceId: `${id}`, serialNumber, portNumber: Number(portId) })
        }
      />
      <WrappingRow screenStyles={styles.tiles}>
        <PortCount
          label="ACTIVE_PORT"
          count={switchportActiveCount(Object.values(live ?? {}))}
          open={(title) =>
            navigate('SwitchPortsList', { title, serialNumber, filter: CUSTOM_FILTERS.ACTIVE_PORT, device })
          }
        />
        <PortCount
          label="ALERTING_PORT.TITLE"
          count={switchportAlertingCount(stored)}
          open={(title) =>
            navigate('SwitchPortsList', { title, serialNumber, filter: CUSTOM_FILTERS.ALERTING_PORT, device })
          }
        />
      </WrappingRow>
    </>
  );
};

/**
 * Counts the live ports with a truthy `carrier`: of three ports, two with a carrier give 2. Before
 * the first live data the count is 0. The alerting tile gets no `open`, so it stays a plain
 * figure.
 */
const AppliancePorts = ({ device }: DeviceProps) => {
  const { navigate } = useScreenNavigation();
  const { serial: serialNumber, id } = device;
  const live = useLiveAppliancePorts(id);
  return (
    <>
      <ApplianceFront
        serialNumber={serialNumber}
        onPressPort={(portId) => navigate('QZPortDetails', { portNumber: Number(portId), device })}
      />
      <WrappingRow screenStyles={styles.tiles}>
        <PortCount
          label="ACTIVE_PORT"
          count={(live ?? []).filter(({ carrier }) => carrier).length}
          open={(title) =>
            navigate('QZPortsList', { title, serialNumber, filter: CUSTOM_FILTERS.ACTIVE_QZ_PORT, device })
          }
        />
        {/* A gateway doesn't report problems with its ports. */}
        <PortCount label="ALERTING_PORT.TITLE" count={0} />
      </WrappingRow>
    </>
  );
};

/** A summary of the ports of a switch or a security gateway. Renders nothing if the front of the device can't be drawn. */
export const PortSummaryCard = ({ device }: DeviceProps) => {
  // Must stay above the early return, since React needs the same hooks in the same order at each
  // render.
  const { navigate } = useScreenNavigation();
  const { serial: serialNumber, model } = device;
  const productType = getProductType(model);
  // Product type and layout must both fit. A gateway whose model has no layout fails this test
  // and, by its type, the next one too, so the card renders nothing.
  const isGateway = productType === ProductType.appliance && applianceLayoutOf(model) !== undefined;
  const isSwitch = productType === ProductType.switch && switchLayoutOf(model) !== undefined;
  if (!isGateway && !isSwitch) return null;

  // Both list screens take these same parameters, so just the route differs between a gateway and
  // a switch.
  const list = { device, serialNumber, title: t('TITLE'), filter: CUSTOM_FILTERS.ALL_PORTS };
  return (
    <View testID="PORT_SUMMARY_CARD">
      <SummaryCard
        removeBottomBorder
        heading={t('TITLE')}
        contentContainerStyles={styles.content}
        disclosureRows={[
          {
            label: t('SEE_ALL').toUpperCase(),
            // A device that isn't a gateway is a switch here, as the early return has ruled out
            // the rest.
            onPress: () => (isGateway ? navigate('QZPortsList', list) : navigate('SwitchPortsList', list)),
          },
        ]}
      >
        {isGateway ? <AppliancePorts device={device} /> : <SwitchPorts device={device} />}
      </SummaryCard>
      <KvoRowSeparator withHorizontalMargins />
    </View>
  );
};

/**
 * The content has no side margins, which leaves the full width to the drawing; the row of tiles
 * adds its own margin again.
 */
const styles = StyleSheet.create({
  content: { marginHorizontal: 0, paddingHorizontal: 0 },
  tiles: { flexDirection: 'row', marginHorizontal: SPACING.default },
});

export default PortSummaryCard;
