/*
 * Shows how devices are connected, as a row of pictures with a cable or radio waves between them.
 * A picture is a list of names, and each name stands for an element that is created once when the
 * module loads and can appear several times in a row.
 */
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, G, Path, Rect } from 'react-native-svg';
import { deviceIllustrationColors as colors, softEdge } from '../drawings/palette';
import HardwareIllustrations from '../hardware';

/**
 * `as const` keeps 'round' a literal type, which the stroke props need when this object is spread.
 */
const line = {
  stroke: LEGACY_COLORS.primaryButton,
  strokeWidth: 3,
  strokeLinecap: 'round',
  fill: 'none',
} as const;

/**
 * The antennas come first and reach down to y 18, so the body, which starts at y 16, hides their
 * lower ends.
 */
const Modem = () => (
  <Svg viewBox="0 0 80 50" width="100%" height="100%" focusable={false}>
    <Path d="M16 18V3M64 18V3" stroke={colors.logoFillColor} strokeWidth={3} strokeLinecap="round" />
    <Rect x={4} y={16} width={72} height={28} rx={6} fill={colors.topFillColor} />
    <Rect x={4} y={34} width={72} height={10} rx={5} fill={colors.sideFillColor} />
    {[16, 26, 36].map((x) => (
      <Circle key={x} cx={x} cy={26} r={2.5} fill={LEGACY_COLORS.primaryButton} />
    ))}
  </Svg>
);

/**
 * The plugs come after the line and cover its ends at x 8 and 40.
 */
const Cable = () => (
  <Svg viewBox="0 0 48 40" width="100%" height="100%" focusable={false}>
    <Path d="M8 20C20 38 28 2 40 20" {...line} />
    <Rect x={0} y={16} width={9} height={8} rx={2} fill={LEGACY_COLORS.primaryButton} />
    <Rect x={39} y={16} width={9} height={8} rx={2} fill={LEGACY_COLORS.primaryButton} />
  </Svg>
);

/**
 * The right pair of arcs mirrors the left one around x 24, so waves seem to come from both
 * neighbours.
 */
const Air = () => (
  <Svg viewBox="0 0 48 40" width="100%" height="100%" focusable={false}>
    <G {...line}>
      <Path d="M10 14q5 6 0 12M17 10q9 10 0 20M38 14q-5 6 0 12M31 10q-9 10 0 20" />
    </G>
  </Svg>
);

const pieces = {
  modem: <Modem />,
  gateway: HardwareIllustrations['QZ25Online'],
  switch: HardwareIllustrations['QH115-8Online'],
  accessPoint: HardwareIllustrations['QW15Online'],
  cable: <Cable />,
  air: <Air />,
};

/** Each picture is a row of devices, with a cable or a Wi-Fi connection ('air') between each two. */
const pictures = {
  gatewayToModem: ['modem', 'cable', 'gateway'],
  switchToModem: ['modem', 'cable', 'switch'],
  cableOrMesh: ['switch', 'cable', 'accessPoint', 'air', 'accessPoint'],
  accessPointToSwitch: ['switch', 'cable', 'accessPoint'],
  mesh: ['accessPoint', 'air', 'accessPoint', 'air', 'accessPoint'],
} as const satisfies Record<string, readonly (keyof typeof pieces)[]>;

/**
 * `Cabling` styles even positions as devices and odd ones as joints. A new picture must therefore
 * start with a device and alternate.
 */
export type CablingPicture = keyof typeof pictures;

/** Shows how devices are connected to each other. */
export const Cabling = ({ picture }: { picture: CablingPicture }) => (
  <View style={styles.row}>
    {pictures[picture].map((piece, index) => (
      <View key={index} style={index % 2 === 0 ? [styles.device, softEdge] : styles.joint}>
        {pieces[piece]}
      </View>
    ))}
  </View>
);

/**
 * A joint takes 52 units with its margins, and the devices share the rest of the row, up to 120
 * each.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', width: '100%', height: 120 },
  device: { flex: 1, maxWidth: 120, height: 80 },
  joint: { width: 44, height: 40, marginHorizontal: 4 },
});

export default Cabling;
