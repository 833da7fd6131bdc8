/*
 * Shows the pinged host as a row with its name, a status icon and its port, below an explanation
 * that the caller can hide. It keeps no state of its own.
 */
import { KvoText } from '@korrin/components/KvoText';
import { ListRow } from '@korrin/components/ListRow';
import { StatusIcon } from '@korrin/components/StatusIcon';
import { SPACING } from '@korrin/domain/constants';
import { GeneralStatus } from '@korrin/domain/enums';
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';

interface PokeDeviceHeaderProps {
  deviceName?: string;
  portNumber: number;
  /**
   * Chooses between the good and the dormant icon. `PokeDeviceScreen` sets it for the whole visit,
   * whatever the ping finds.
   */
  isOnline: boolean;
  /**
   * Hides only the explanation; the row stays. `PokeDeviceScreen` sets this unless a ping is
   * connecting or running.
   */
  hideText?: boolean;
  onPortPress?: () => void;
}

/** The client or device that is pinged, and the switch port that it's connected to. */
export const PokeDeviceHeader = ({
  deviceName,
  portNumber,
  isOnline,
  hideText = false,
  onPortPress,
}: PokeDeviceHeaderProps) => (
  <View>
    {!hideText && <KvoText screenStyles={styles.description}>{I18n.t('POKE_DEVICE.DESCRIPTION')}</KvoText>}
    <ListRow
      icon={
        <StatusIcon
          status={isOnline ? GeneralStatus.good : GeneralStatus.dormant}
          screenStyles={styles.status}
        />
      }
      subtitle1={I18n.t('PORTS.NUMBER', { port_number: portNumber })}
      onPress={onPortPress}
    >
      {deviceName}
    </ListRow>
  </View>
);

const styles = StyleSheet.create({
  description: { color: LEGACY_COLORS.secondaryTextColor, marginBottom: SPACING.small },
  status: { marginRight: SPACING.small },
});
