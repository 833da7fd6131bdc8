/*
 * Draws one device of the topology as a card with its status, name, picture and some lines of
 * detail. `getNodeRenderInfo` derives the name and the serial from the node, and the serial then
 * finds the device in the store. The store's device takes precedence over the one that came with
 * the topology. `detailsOf` picks the lines by the kind of node, and a card with a serial opens
 * the hardware details when it is tapped.
 */
import type { TopologyNode } from '@korrin/api/resources/topology';
import ProductIcon, { PRODUCT_SIZE } from '@korrin/components/deviceRows/ProductIcon';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { StatusIcon } from '@korrin/components/StatusIcon';
import { Touchable } from '@korrin/components/Touchable';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { getDeviceStatus, getIsMeshAccessPoint } from '@korrin/domain/deviceModels';
import { LumoStatus } from '@korrin/domain/enums';
import { ProductType } from '@korrin/domain/networks';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import { devicesState } from '@korrin/store/selectors/root';
import { StyleSheet, View } from 'react-native';
import { getNodeRenderInfo, type NodeRenderInfo } from './topology';

const t = makeTranslator({ scope: 'TOPOLOGY.NODE_CARD' });

const LONGEST_NAME = 20;

/**
 * The order of the checks matters. A discovered node gets its MAC address before the serial is
 * looked at, so it has a line even without a serial; other nodes without one get no lines.
 */
const detailsOf = (
  { type }: TopologyNode,
  { serial, mac, productType, connectedDevices, uplinkIpAddress }: NodeRenderInfo,
  uplinkPorts?: readonly number[],
): string[] => {
  if (type === 'discovered') return [t('MAC', { macAddress: mac })];
  if (!serial) return [];
  // Ports `[49, 50]` become "49, 50". The fallback covers a switch without an entry in the
  // mappings, but not an empty list, which joins to an empty string.
  if (productType === ProductType.switch) {
    return [t('UPLINK_PORT', { uplinkPortNumbers: uplinkPorts?.join(', ') ?? I18n.t('UNKNOWN') })];
  }
  const clients = t('CONNECTED_DEVICES', { connectedDevices });
  if (productType !== ProductType.appliance) return [clients];
  return [clients, t('UPLINK_IP', { uplinkIpAddress: uplinkIpAddress ?? I18n.t('UNKNOWN') })];
};

interface TopologyNodeCardProps {
  node: TopologyNode;
  /** The uplink ports of each switch. */
  portMappings?: Readonly<Record<string, readonly number[]>>;
}

/**
 * The empty default lets the lookup by `derivedId` run when no mappings are passed. It then yields
 * `undefined`, which `detailsOf` shows as unknown for a switch.
 */
const TopologyNodeCard = ({ node, portMappings = {} }: TopologyNodeCardProps) => {
  const { navigate } = useScreenNavigation();
  const { status: statusColors, navigation } = useThemeColors();
  const info = getNodeRenderInfo(node);
  const { name, serial } = info;
  // Hooks must run in the same order on every render, so the check for a serial is inside the
  // selector and not around the call.
  const known = useAppSelector((state) => (serial ? devicesState(state)[serial] : undefined));
  // The topology may contain devices that aren't in the store yet.
  const device = known ?? (serial ? node.device : undefined);
  // Without a device, `status` stays `undefined` and the status icon is left out. A device whose
  // status can't be determined counts as offline and does get an icon. In both cases the border
  // takes the offline colour, but the product picture of a missing device uses `LumoStatus.good`.
  const status = device && (getDeviceStatus(device) ?? LumoStatus.offline);
  const { color: borderColor } = statusColors[status ?? LumoStatus.offline] ?? statusColors.dormant;

  const card = (
    <View style={[styles.card, { borderColor, backgroundColor: navigation.backgroundPrimary }]}>
      <View style={styles.title}>
        {status && (
          <StatusIcon
            status={status}
            isHollow={known && getIsMeshAccessPoint(known)}
            testID={`${status}_ICON`}
          />
        )}
        <KvoText truncation={LONGEST_NAME}>{name}</KvoText>
      </View>
      <ProductIcon
        model={device?.model ?? 'unknown'}
        status={status ?? LumoStatus.good}
        size={PRODUCT_SIZE.large}
      />
      {detailsOf(node, info, portMappings[node.derivedId]).map((line) => (
        <KvoText key={line} textStyle="smallSecondary">
          {line}
        </KvoText>
      ))}
    </View>
  );
  // The details screen finds its device by serial number, so a card without one can't be tapped.
  if (!serial) return card;
  return (
    <Touchable transparentBackground onPress={() => navigate('HardwareDetails', { serialNumber: serial })}>
      {card}
    </Touchable>
  );
};

const styles = StyleSheet.create({
  card: {
    minWidth: 220,
    alignItems: 'center',
    gap: SPACING.small,
    padding: SPACING.default,
    borderWidth: 2,
    borderRadius: 8,
  },
  title: { flexDirection: 'row', alignItems: 'center', gap: SPACING.small },
});

export default TopologyNodeCard;
