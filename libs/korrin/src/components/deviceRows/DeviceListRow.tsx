/*
 * Draws one device as a list row with a product icon, a status dot, a title and a line of
 * description. The icons and the description take their status from different sources: the icons
 * combine `isLive` with `status`, while the text prefers the status in `device`. `DeviceListRow`
 * draws just what its props say, and `DeviceListRowComponent` wraps it in a subscription to the
 * live status.
 */
import { SPACING } from '@korrin/domain/constants';
import { getDeviceLiveStatus } from '@korrin/domain/deviceModels';
import { DeviceStatus } from '@korrin/domain/enums';
import { I18n } from '@korrin/i18n/translator';
import type { Device } from '@korrin/store/records';
import { sizeSelectWidth } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ListRow } from '../ListRow';
import { withNodeSubscription } from '../liveSubscriptions';
import { StatusIcon } from '../StatusIcon';
import { TavrinIcon } from '../TavrinIcon';
import { determineHardwareDetails, determineHardwareDetailsByStatus } from './hardwareDetails';
import { liveStatusFeed } from './liveStatusFeed';
import { ProductIcon } from './ProductIcon';

export interface DeviceListRowProps {
  device: Partial<Device>;
  /** The device whose live status is shown. */
  deviceId?: string;
  /** The stored status, which the icons correct by live data. The text uses it only if `device` has no status. */
  status?: DeviceStatus;
  model?: string;
  /** The title. */
  children?: ReactNode;
  isLive?: boolean;
  selected?: boolean;
  /**
   * Receives the live state that the row had when it was last drawn.
   */
  onPress?: (device: { isLive?: boolean }) => void;
  /**
   * If given, the row shows a close icon, and `showDisclosure` has no effect.
   */
  onClose?: () => void;
  showDisclosure?: boolean;
  screenStyles?: StyleProp<ViewStyle>;
}

/** A device in a list, with its current status. */
export const DeviceListRow = memo(
  ({
    device,
    status = DeviceStatus.offline,
    model,
    children,
    isLive,
    selected = false,
    onPress,
    onClose,
    showDisclosure = false,
    screenStyles,
  }: DeviceListRowProps) => {
    // Used for both icons, so the product icon and the dot can't disagree.
    const liveStatus = getDeviceLiveStatus(isLive, status);
    // With a status in `device`, the prop is ignored for the text. Without one, `status` steps in,
    // and that is offline if the caller gave none.
    const { description } = device.status
      ? determineHardwareDetails(device)
      : determineHardwareDetailsByStatus(status, device);
    const accessory = () => {
      if (onClose) {
        return <TavrinIcon name="close" size="s" onPress={onClose} accessibilityLabel={I18n.t('CLOSE')} />;
      }
      return showDisclosure ? (
        <TavrinIcon name="chevron-right" size="s" color={LEGACY_COLORS.secondaryButton} />
      ) : undefined;
    };
    // `onPress` is wrapped only if there is one, so a row without a handler passes undefined on to
    // `ListRow`. `screenStyles` comes after the selected background and can override it.
    return (
      <ListRow
        icon={
          <View style={styles.icons}>
            <ProductIcon status={liveStatus} model={model} />
            <StatusIcon status={liveStatus} screenStyles={styles.dot} />
          </View>
        }
        subtitle1={description}
        accessory={accessory()}
        hasControl={Boolean(onClose)}
        onPress={onPress && (() => onPress({ isLive }))}
        leftStyle={styles.left}
        rightStyle={styles.right}
        rowStyles={[selected && styles.selected, screenStyles]}
        underlayColor={selected ? LEGACY_COLORS.primaryButtonLighter : undefined}
      >
        {children}
      </ListRow>
    );
  },
);

const styles = StyleSheet.create({
  icons: { flexDirection: 'row', alignItems: 'center' },
  dot: {
    width: SPACING.small,
    height: SPACING.small,
    marginLeft: sizeSelectWidth({ small: 14, default: SPACING.default }),
    marginRight: 10,
  },
  left: { flex: 1, width: 'auto' },
  right: { flexGrow: 0, width: 'auto' },
  selected: { backgroundColor: LEGACY_COLORS.primaryButtonLight },
});

/**
 * Combines the settings of `liveStatusFeed` with the way to find the device in the props of a row.
 */
export const DeviceListRowComponent = withNodeSubscription({
  ...liveStatusFeed,
  // Reads the separate `deviceId` prop, not a field of `device`, so a caller who wants live status
  // has to pass it.
  deviceId: ({ deviceId }: DeviceListRowProps) => deviceId,
})(DeviceListRow);

/**
 * The default export is the subscribed row; the plain one has to be imported by name.
 */
export default DeviceListRowComponent;
