import {
  HardwareRow,
  type HardwareRowProps,
  UPDATE_SHOWN_FOR,
} from '@korrin/components/deviceRows/HardwareRow';
import { determineHardwareDetails } from '@korrin/components/deviceRows/hardwareDetails';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { SPACING } from '@korrin/domain/constants';
import { deviceName, getIsMeshAccessPoint } from '@korrin/domain/deviceModels';
import { useAppSelector } from '@korrin/store/hooks';
import { deviceByIdSelector } from '@korrin/store/selectors/devices';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

interface HardwareListRowProps
  extends Omit<HardwareRowProps, 'name' | 'model' | 'status' | 'isMeshAccessPoint' | 'description'> {
  deviceId: string;
}

const chevron = <TavrinIcon name="chevron-right" size="s" color={LEGACY_COLORS.chevronColor} />;

/** The row of a device. It follows the device's state in the store. */
export const HardwareListRow = ({
  deviceId,
  rightAccessory = chevron,
  timestamp,
  ...rowProps
}: HardwareListRowProps) => {
  const device = useAppSelector((state) => deviceByIdSelector(state, { id: deviceId }));
  // A long list mounts a row only when the user scrolls to it. The row must not say "Updating..." for a refresh that is over.
  const [missed] = useState(() =>
    timestamp && Date.now() - timestamp > UPDATE_SHOWN_FOR ? timestamp : undefined,
  );
  const { description, deviceStatus } = determineHardwareDetails(device);
  return (
    <View style={styles.row}>
      <HardwareRow
        {...rowProps}
        name={deviceName(device)}
        model={device.model}
        status={deviceStatus}
        isMeshAccessPoint={getIsMeshAccessPoint(device)}
        description={description}
        rightAccessory={rightAccessory}
        timestamp={timestamp === missed ? undefined : timestamp}
      />
    </View>
  );
};

const styles = StyleSheet.create({ row: { paddingHorizontal: SPACING.default } });

export default HardwareListRow;
