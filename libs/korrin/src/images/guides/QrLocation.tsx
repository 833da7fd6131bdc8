/*
 * Shows where the QR code is on a device. Each back is an element made once when the module loads,
 * in coordinates of 240 by 160, and its parts are painted in order, with the same highlighted
 * label on all of them.
 */
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import Svg, { Circle, G, Path, Rect } from 'react-native-svg';
import { deviceIllustrationColors as colors, softEdge } from '../drawings/palette';

const { topFillColor, sideFillColor, otherSideFillColor, logoFillColor } = colors;

/** Looks like a QR code, but can't be scanned. */
const CODE = ['1110111', '1010101', '1110111', '0001000', '1110110', '1010011', '1110101'];
/**
 * Each 1 becomes a square of one unit: the third cell of the second row gives "M2 1h1v1h-1z". A 0
 * adds nothing to the path.
 */
const codePath = CODE.flatMap((row, y) =>
  [...row].map((cell, x) => (cell === '1' ? `M${x} ${y}h1v1h-1z` : '')),
).join('');

/**
 * The side of the code without its frame. Its 7 cells are scaled by 34 / 7, about 4.86. The frame
 * adds 6 on each side and its stroke 1.5 more, so a label at x 103 covers 95.5 to 144.5.
 */
const SIZE = 34;

/** The label with the QR code, highlighted so that the user finds it at a glance. */
const Label = ({ x, y }: { x: number; y: number }) => (
  <G x={x} y={y}>
    <Rect x={-6} y={-6} width={SIZE + 12} height={SIZE + 12} rx={6} fill="white" />
    <Rect
      {...{ x: -6, y: -6, width: SIZE + 12, height: SIZE + 12, rx: 6 }}
      fill="none"
      stroke={LEGACY_COLORS.primaryButton}
      strokeWidth={3}
    />
    <Path d={codePath} scale={SIZE / CODE.length} fill="#213A44" />
  </G>
);

/**
 * Takes the centre of the circle, while `Label` takes the top left corner of the code.
 */
const Foot = ({ x, y }: { x: number; y: number }) => <Circle cx={x} cy={y} r={6} fill={sideFillColor} />;

/**
 * The label must stay clear of the other parts. On the indoor back its frame ends at y 65.5, above
 * the panel that starts at y 80 and carries an arrow pointing down. On the switch, the last slot
 * ends at x 142 and the frame starts at 170.5.
 */
const backs: Record<'gateway' | 'switch' | 'indoor' | 'outdoor', ReactNode> = {
  gateway: (
    <>
      <Rect x={30} y={20} width={180} height={120} rx={14} fill={topFillColor} />
      <Foot x={48} y={38} />
      <Foot x={192} y={38} />
      <Foot x={48} y={122} />
      <Foot x={192} y={122} />
      {[0, 1, 2, 3, 4].map((i) => (
        <Rect key={i} x={62} y={58 + i * 10} width={52} height={4} rx={2} fill={sideFillColor} />
      ))}
      <Label x={138} y={63} />
    </>
  ),
  switch: (
    <>
      <Rect x={6} y={50} width={228} height={62} rx={6} fill={topFillColor} />
      <Rect x={18} y={66} width={34} height={28} rx={4} fill={logoFillColor} />
      {Array.from({ length: 9 }, (_, i) => (
        <Rect key={i} x={66 + i * 9} y={64} width={4} height={32} rx={2} fill={sideFillColor} />
      ))}
      <Label x={178} y={64} />
    </>
  ),
  indoor: (
    <>
      <Rect x={50} y={4} width={140} height={120} rx={22} fill={topFillColor} />
      <Label x={103} y={24} />
      <Rect x={70} y={80} width={100} height={74} rx={10} fill={otherSideFillColor} stroke={logoFillColor} />
      <Path d="M120 96v36m-12-12l12 12l12-12" stroke={logoFillColor} strokeWidth={5} fill="none" />
    </>
  ),
  outdoor: (
    <>
      <Rect x={66} y={6} width={108} height={148} rx={12} fill={topFillColor} />
      <Rect x={84} y={20} width={72} height={44} rx={6} fill={sideFillColor} />
      <Circle cx={98} cy={42} r={5} fill={logoFillColor} />
      <Circle cx={142} cy={42} r={5} fill={logoFillColor} />
      <Label x={103} y={88} />
    </>
  ),
};

/**
 * Follows the keys of `backs`, whose Record type demands a drawing for each name, so a lookup in
 * `QrLocation` finds one.
 */
export type DeviceBack = keyof typeof backs;

/** Shows the side of a device that has the QR code. */
export const QrLocation = ({ device }: { device: DeviceBack }) => (
  <Svg viewBox="0 0 240 160" width="100%" height="100%" style={softEdge} focusable={false}>
    {backs[device]}
  </Svg>
);

export default QrLocation;
