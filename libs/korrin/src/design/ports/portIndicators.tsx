/*
 * Draws the small marks that sit in a port's socket. Two factories, one for pictograms and one for
 * single paths, run when the module loads and return components with the same props; the plug is
 * written out by itself because it has two colours. `marks` gives each component a name, and
 * `Indicator` draws the one asked for at the given place.
 */
import { G, Mask, Path, Rect } from 'react-native-svg';
import { useDrawingId } from '../drawingId';
import { type PictogramName, pictograms } from '../pictograms';

export interface PortMarkProps {
  x: number;
  y: number;
  color: string;
}

const at = (x: number, y: number) => `translate(${x} ${y})`;

/** A mark from the app's set of pictograms. */
const pictogram = (name: PictogramName) => {
  // Looked up once for each mark, not on every render. The capital letter makes JSX treat the
  // variable as a component.
  const Pictogram = pictograms[name];
  return function PortMark({ x, y, color }: PortMarkProps) {
    return (
      <G transform={at(x, y)}>
        <Pictogram weight="bold" size={20} color={color} />
      </G>
    );
  };
};

/** A mark that isn't one of the app's pictograms. */
const shape = (path: string) =>
  function PortMark({ x, y, color }: PortMarkProps) {
    return (
      <G transform={at(x, y)}>
        <Path d={path} fill={color} />
      </G>
    );
  };

export const Uplink = pictogram('ArrowUp');
export const Active = pictogram('Lightning');
export const Blocking = pictogram('ProhibitInset');
export const Authenticated = pictogram('WifiHigh');

export const PassThrough = shape(
  'M14.94 6.81h-12.14a.94 .94 0 0 0 -.94 .94a.94 .94 0 0 0 .94 .94h14.4a.94 .94 0 0 0 .66-1.6l-4.6-4.6a.94 .94 0 0 0 -1.32 0a.93 .93 0 0 0 0 1.32l3 3zM5.06 13.19h12.14a.94 .94 0 0 0 .94-.94a.94 .94 0 0 0 -.94-.94h-14.4a.94 .94 0 0 0 -.66 1.6l4.6 4.6a.93 .93 0 0 0 1.32 0a.93 .93 0 0 0 0-1.32l-3-3z',
);

export const WifiLightning = shape(
  'M8.5 15.4a1.6 1.6 0 1 1 0 3.2a1.6 1.6 0 1 1 0-3.2zM4.83 13.46A5.1 5.1 0 0 1 12.17 13.46A.8 .8 0 0 1 11.02 14.57A3.5 3.5 0 0 0 5.98 14.57A.8 .8 0 0 1 4.83 13.46zM2.53 11.23A8.3 8.3 0 0 1 14.47 11.23A.8 .8 0 0 1 13.32 12.35A6.7 6.7 0 0 0 3.68 12.35A.8 .8 0 0 1 2.53 11.23zM.23 9.01A11.5 11.5 0 0 1 12.81 6.34A.8 .8 0 0 1 12.21 7.82A9.9 9.9 0 0 0 1.38 10.12A.8 .8 0 0 1 .23 9.01zM16.32 .69a.35 .35 0 0 1 .62 .27l-.52 2.99h2.38a.35 .35 0 0 1 .28 .56l-3.9 5.2a.35 .35 0 0 1 -.62-.28l.62-3.18h-2.28a.35 .35 0 0 1 -.28-.56l3.7-5z',
);

const bar = 'a.94.94 0 0 1 0-1.875h13.75a.94.94 0 0 1 0 1.875z';
/**
 * Four bars in one path. Each starts with an absolute `M`, such as `M3.13 3.44`, and the rest is
 * relative, so the same text draws the bar at every height. A bar reaches 1.875 upwards from its
 * y.
 */
export const Stacked = shape([3.44, 8.44, 13.44, 18.44].map((y) => `M3.13 ${y}${bar}`).join(''));

/**
 * A circle of radius 10 around (13, 13), drawn as two half circles.
 */
const disc = 'M13 3a10 10 0 1 1 0 20a10 10 0 1 1 0-20z';
const plug =
  'M10.6 6.4h-.1a.9 .9 0 0 0 -.9 .9v3.1h-1.6v1.8a5 5 0 0 0 4.1 4.92v2.18a.9 .9 0 0 0 .9 .9a.9 .9 0 0 0 .9-.9v-2.18a5 5 0 0 0 4.1-4.92v-1.8h-1.6v-3.1a.9 .9 0 0 0 -.9-.9h-.1a.9 .9 0 0 0 -.9 .9v3.1h-3v-3.1a.9 .9 0 0 0 -.9-.9z';

/** Ignores `color`: its own colours suit the yellow of a warning. */
export const PlugPort = ({ x, y }: PortMarkProps) => {
  // In the mask, white lets the light rectangle through and black hides it. So the light colour
  // shows on the rim and the plug, and the dark disc remains visible between them.
  const light = useDrawingId('plugLight');
  return (
    <G transform={at(x, y)}>
      <Mask id={light} maskUnits="userSpaceOnUse" x={0} y={0} width={27} height={26}>
        <Path d={disc} stroke="white" strokeWidth={2} fill="black" />
        <Path d={plug} fill="white" />
      </Mask>
      <Path d={disc} fill="#A16C03" />
      <Rect width={27} height={26} fill="#F0E0A2" mask={`url(#${light})`} />
    </G>
  );
};

const marks = {
  uplink: Uplink,
  passThrough: PassThrough,
  plug: PlugPort,
  active: Active,
  blocking: Blocking,
  authenticated: Authenticated,
  authenticatedDrawing: WifiLightning,
  stacked: Stacked,
};

export type PortIndicator = keyof typeof marks;

export const Indicator = ({ indicator, ...place }: PortMarkProps & { indicator?: PortIndicator }) => {
  // `hasOwn` keeps out names that every object inherits, such as `toString`, for which a plain
  // lookup would return a function. An unknown name draws nothing.
  const Mark = indicator && Object.hasOwn(marks, indicator) ? marks[indicator] : undefined;
  return Mark ? <Mark {...place} /> : null;
};
