import { SPACING } from '@korrin/domain/constants';
import { DeviceStatus } from '@korrin/domain/enums';
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { KvoText } from '../KvoText';
import { StatusIcon } from '../StatusIcon';
import { Touchable } from '../Touchable';
import { PRODUCT_SIZE, ProductIcon, type ProductSize } from './ProductIcon';

export { PRODUCT_SIZE as ProductIconSize } from './ProductIcon';

export const UPDATE_SHOWN_FOR = 1400;

/** Returns true for a moment after each new `timestamp`, which is the time when the device last reported. */
const useIsUpdating = (timestamp: number | undefined): boolean => {
  const [isUpdating, setIsUpdating] = useState(Boolean(timestamp));
  const timers = useRef<ReturnType<typeof setTimeout>[]>([]);
  useEffect(() => {
    if (!timestamp) return;
    setIsUpdating(true);
    // A new report doesn't stop the earlier timers. Otherwise a device that reports all the time would never show its status.
    timers.current.push(setTimeout(() => setIsUpdating(false), UPDATE_SHOWN_FOR));
  }, [timestamp]);
  useEffect(() => () => timers.current.forEach(clearTimeout), []);
  return isUpdating;
};

export interface HardwareRowProps {
  name?: string;
  model?: string;
  status?: string | null;
  /** One line about the device's status. */
  description?: string;
  showStatusIcon?: boolean;
  productIconSize?: ProductSize;
  /** Shown at the end of the row. */
  rightAccessory?: ReactNode;
  onPress?: () => void;
  /** For a row that works as a checkbox: whether it's checked. */
  isChecked?: boolean;
  /** When the device last reported. */
  timestamp?: number;
  isMeshAccessPoint?: boolean;
  /** Used only if the row can be pressed. */
  testID?: string;
}

/** A device with its picture, its name and its state. */
export const HardwareRow = memo(
  ({
    name,
    model,
    status,
    description,
    showStatusIcon = false,
    productIconSize = PRODUCT_SIZE.medium,
    rightAccessory,
    onPress,
    isChecked,
    timestamp,
    isMeshAccessPoint,
    testID,
  }: HardwareRowProps) => {
    const isUpdating = useIsUpdating(timestamp);
    const row = (
      <View style={styles.row}>
        <View style={styles.icons}>
          <ProductIcon status={status} model={model} size={productIconSize} />
          {showStatusIcon && (
            <StatusIcon
              status={status}
              isHollow={isMeshAccessPoint}
              timestamp={timestamp}
              screenStyles={styles.dot}
            />
          )}
        </View>
        <View style={[styles.text, !showStatusIcon && styles.withoutDot]}>
          <KvoText>{name}</KvoText>
          {description ? (
            <KvoText
              textStyle="smallSecondary"
              screenStyles={status === DeviceStatus.offline && styles.offline}
            >
              {isUpdating ? I18n.t('UPDATING') : description}
            </KvoText>
          ) : null}
        </View>
        {rightAccessory ? <View style={styles.accessory}>{rightAccessory}</View> : null}
      </View>
    );
    if (!onPress) return row;
    return (
      <Touchable
        testID={testID}
        onPress={onPress}
        isChecked={isChecked}
        underlayColor={LEGACY_COLORS.primaryButtonLighter}
      >
        {row}
      </Touchable>
    );
  },
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', width: '100%' },
  icons: { flexDirection: 'row', alignItems: 'center' },
  dot: { width: SPACING.small, height: SPACING.small, marginHorizontal: SPACING.medium },
  text: { flexShrink: 1 },
  withoutDot: { marginLeft: SPACING.extraLarge },
  offline: { color: LEGACY_COLORS.errorTextColor },
  accessory: { flexGrow: 1, alignItems: 'flex-end', justifyContent: 'center' },
});

export default HardwareRow;
