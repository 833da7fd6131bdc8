/*
 * Draws a single port as SVG, with its number beside it. `Port` chooses the drawing by kind. The
 * Ethernet, SFP and stack drawings hand their own shape to `Socket`, which adds the parts they
 * share, while the USB drawing builds directly on `PortFrame`, where the size and the number are
 * settled. Colours come from `colorsOf`, which looks them up by state and selection. SVG paints in
 * document order, so the order of the elements decides what covers what.
 */
import type { ReactNode } from 'react';
import Svg, { Defs, G, Path, Pattern, Rect } from 'react-native-svg';
import { Box } from '../Box';
import { useDrawingId } from '../drawingId';
import { Text } from '../Text';
import { PortColorMap, type PortState } from './portColors';
import { Indicator, type PortIndicator } from './portIndicators';
import type { PortKind } from './portLayout';

export interface PortProps {
  kind?: PortKind;
  state?: PortState;
  indicator?: PortIndicator;
  selected?: boolean;
  number?: string;
  /** Draws the port upside down, with the number below. */
  flipped?: boolean;
  size?: 'md' | 'sm';
  testID?: string;
}

type DrawingProps = Omit<PortProps, 'kind'>;

/**
 * A port without a state counts as disconnected. For example, `warning` with `selected` set gives
 * the `selected` row of `warning`.
 */
const colorsOf = ({ state = 'disconnected', selected = false }: DrawingProps) =>
  PortColorMap[state][selected ? 'selected' : 'idle'];

type PortNumberProps = Pick<PortProps, 'number' | 'selected' | 'size'>;

/**
 * The number is a string, so a port called '0' still gets its label; a missing number draws
 * nothing.
 */
export const PortNumber = ({ number, selected = false, size = 'md' }: PortNumberProps) =>
  number ? (
    <Text size={size === 'md' ? 'p2' : 'p3'} weight={selected ? 'bold' : 'regular'}>
      {number}
    </Text>
  ) : null;

/** White stripes around the socket of a port that runs at reduced speed. */
const Hatch = ({ width, height, selected }: { width: number; height: number; selected: boolean }) => {
  const stripes = useDrawingId('portStripes');
  const [cell, tall] = [width / 4, height * 0.227273];
  // For a socket of 40 by 44, a tile is 10 wide and about 10 high. The lines start at x = -10, -5,
  // 0, 5 and 10 on its lower edge and rise one tile width to the right. Those that start or end
  // outside the tile fill its corners, so the stripes run on from tile to tile.
  const lines = [-1, -0.5, 0, 0.5, 1].map((start) => `M${start * cell} ${tall}l${cell} ${-tall}`).join('');
  // Leaves the outer 2 units to the frame of a selected port. The corner radius then drops from 2
  // to 0.
  const margin = selected ? 2 : 0;
  return (
    <>
      <Defs>
        <Pattern id={stripes} patternUnits="userSpaceOnUse" width={cell} height={tall}>
          <Path d={lines} stroke="white" strokeWidth={1.5} strokeLinecap="square" />
        </Pattern>
      </Defs>
      <Rect
        x={margin}
        y={margin}
        width={width - 2 * margin}
        height={height - 2 * margin}
        rx={2 - margin}
        fill={`url(#${stripes})`}
      />
    </>
  );
};

interface PortFrameProps extends DrawingProps {
  width: number;
  height: number;
  /** How much smaller the drawing is in the size `sm`. */
  reduction?: number;
  children: ReactNode;
}

/** The drawing of a port with its number above or below. */
const PortFrame = ({ width, height, reduction = 20, children, ...port }: PortFrameProps) => {
  const { selected = false, flipped = false, size = 'md', testID } = port;
  // Only the outer size shrinks. The `viewBox` stays, so the content scales evenly to fit: 40 by
  // 44 becomes 20 by 24, at half scale.
  const less = size === 'md' ? 0 : reduction;
  const label = <PortNumber number={port.number} selected={selected} size={size} />;
  return (
    <Box alignItems="center" gap="2xs" testID={testID}>
      {!flipped && label}
      <Svg width={width - less} height={height - less} viewBox={`0 0 ${width} ${height}`} fill="none">
        {children}
      </Svg>
      {flipped && label}
    </Box>
  );
};

interface SocketProps extends DrawingProps {
  width: number;
  height?: number;
  /** The top left corner of the mark in the socket. */
  mark: readonly [x: number, y: number];
  children: ReactNode;
}

/** What all ports but the USB port share: the box, its stripes, the frame and the mark in the socket. */
const Socket = ({ width, height = 44, mark: [x, y], children, ...port }: SocketProps) => {
  const { boxBackground, portBackground, iconBackground } = colorsOf(port);
  const { selected = false } = port;
  // The socket shape covers the middle of the stripes, which leaves them visible around it. The
  // selection frame goes over both, and the mark comes last so that nothing hides it.
  return (
    <PortFrame width={width} height={height} {...port}>
      <Rect width={width} height={height} rx={2} fill={boxBackground} />
      {port.state === 'reducedSpeed' && <Hatch {...{ width, height, selected }} />}
      {children}
      {selected && <SelectionFrame width={width} height={height} color={portBackground} />}
      <Indicator indicator={port.indicator} x={x} y={y} color={iconBackground} />
    </PortFrame>
  );
};

/**
 * A stroke lies half on each side of its line. With an inset of 1 and a width of 2, it fills units
 * 0 to 2 at each edge and isn't clipped.
 */
const SelectionFrame = ({ width, height, color }: { width: number; height: number; color: string }) => (
  <Rect x={1} y={1} width={width - 2} height={height - 2} rx={1} stroke={color} strokeWidth={2} />
);

/**
 * Half a turn about the centre of the socket. The 22 is half of the default height of 44, so a
 * socket of another height needs another value. Only the shape is turned; the mark in the socket
 * stays upright.
 */
const turned = (flipped: boolean | undefined, width: number) =>
  flipped ? `rotate(180 ${width / 2} 22)` : undefined;

export const Ethernet = (port: DrawingProps) => {
  const { portBackground, portBorder } = colorsOf(port);
  return (
    <Socket {...port} width={40} mark={[10, 12]}>
      <Path
        d="M12 10V6h16v4h6v28H6V10z"
        fill={portBackground}
        stroke={portBorder}
        strokeWidth={1}
        transform={turned(port.flipped, 40)}
      />
    </Socket>
  );
};

export const Sfp = (port: DrawingProps) => {
  const { portBackground, portBorder } = colorsOf(port);
  return (
    <Socket {...port} width={44} mark={[12, 12]}>
      <G transform={turned(port.flipped, 44)}>
        <Path d="M6 6h32v32H28v-4H16v4H6z" fill={portBackground} />
        <Path d="M6.5 6.5h31v31h-9v-4h-13v4h-9z" stroke={portBorder} strokeWidth={1} />
      </G>
    </Socket>
  );
};

/**
 * The rectangle has the same margin of 6.5 on all sides, so it looks the same upside down and
 * needs no turn.
 */
export const Stack = (port: DrawingProps) => {
  const { portBackground, portBorder } = colorsOf(port);
  return (
    <Socket {...port} width={80} mark={[30, 12]}>
      <Rect
        x={6.5}
        y={6.5}
        width={67}
        height={31}
        fill={portBackground}
        stroke={portBorder}
        strokeWidth={1}
      />
    </Socket>
  );
};

/**
 * Has no stripes and takes no notice of `indicator`: a warning shows the plug, and other states
 * show no mark. The plug needs 26 units of height, which from y = 1 just fits into the 28 of the
 * box.
 */
export const Usb = (port: DrawingProps) => {
  const { boxBackground, boxBorder, portBackground, portBorder, iconBackground } = colorsOf(port);
  return (
    <PortFrame {...port} width={60} height={28} reduction={10}>
      <Rect
        x={1}
        y={1}
        width={58}
        height={26}
        rx={1}
        fill={boxBackground}
        stroke={boxBorder}
        strokeWidth={2}
      />
      <Rect x={4.5} y={4.5} width={51} height={9} fill={portBackground} stroke={portBorder} strokeWidth={1} />
      {port.selected && <SelectionFrame width={60} height={28} color={portBackground} />}
      {port.state === 'warning' && <Indicator indicator="plug" x={17} y={1} color={iconBackground} />}
    </PortFrame>
  );
};

/** One port of a front panel. */
export const Port = ({ kind, ...port }: PortProps) => {
  if (kind === 'usb') return <Usb {...port} />;
  if (kind === 'sfp') return <Sfp {...port} />;
  if (kind === 'stack') return <Stack {...port} />;
  // Also covers a port without a kind.
  return <Ethernet {...port} />;
};
