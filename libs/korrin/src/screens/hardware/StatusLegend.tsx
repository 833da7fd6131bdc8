/*
 * Draws a row of coloured dots with their meanings, and the whole row is a single touch target
 * that calls `onPress`. The entries come from a constant table: `text` is split off as the
 * translation key, and the remaining fields go to the icon unchanged. Entries wrap onto further
 * lines when the row is too narrow.
 */
import { KvoText } from '@korrin/components/KvoText';
import { StatusIcon } from '@korrin/components/StatusIcon';
import { Touchable } from '@korrin/components/Touchable';
import { SPACING } from '@korrin/domain/constants';
import { LumoStatus } from '@korrin/domain/enums';
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';

/**
 * `text` also serves as the React key, so it must differ between entries. `status` couldn't do
 * that, since `good` appears twice and only `isHollow` tells those two dots apart. The array's
 * order is the order on the screen.
 */
const ENTRIES = [
  { status: LumoStatus.good, text: 'ACTIVE' },
  { status: LumoStatus.good, text: 'MESHED_QW_STATUS.LEGEND', isHollow: true },
  { status: LumoStatus.warning, text: 'UPGRADING' },
  { status: LumoStatus.bad, text: 'ALERTING' },
  { status: LumoStatus.offline, text: 'OFFLINE' },
] as const;

/** Explains the colours of the devices' status dots. */
export const StatusLegend = ({ onPress }: { onPress: () => void }) => (
  <Touchable transparentBackground testID="STATUS_LEGEND" onPress={onPress}>
    <View style={styles.legend}>
      {ENTRIES.map(({ text, ...icon }) => (
        <View key={text} style={styles.entry}>
          <StatusIcon {...icon} screenStyles={styles.dot} />
          <KvoText textStyle="small" screenStyles={styles.text}>
            {I18n.t(text)}
          </KvoText>
        </View>
      ))}
    </View>
  </Touchable>
);

const styles = StyleSheet.create({
  legend: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: SPACING.default,
    rowGap: SPACING.small,
    paddingHorizontal: SPACING.default,
    paddingVertical: SPACING.small,
  },
  entry: { flexDirection: 'row', alignItems: 'center', gap: SPACING.small },
  dot: { width: SPACING.small, height: SPACING.small },
  text: { color: LEGACY_COLORS.secondaryTextColor },
});

export default StatusLegend;
