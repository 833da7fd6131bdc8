/*
 * Holds the drawings for the tour as vector shapes that take their colours as props. Each drawing
 * is a component that knows no theme; it is paired once with the plain and once with the
 * light-grey colours, and Picture renders the pair it is handed. All coordinates refer to one
 * shared canvas, which Picture scales to the wanted height. Shapes that come later in a drawing
 * cover the earlier ones, so their order matters.
 */
import type { ComponentType } from 'react';
import { Circle, Ellipse, G, Path, Rect, Svg } from 'react-native-svg';
import { type ArtColors, lightGray, plain } from './palette';

interface Drawing {
  /**
   * The component itself and not a rendered element, so that Picture can pass the colours in.
   */
  Shapes: ComponentType<ArtColors>;
  colors: ArtColors;
}

/**
 * The keys are looked up by theme mode, so both must be present.
 */
export interface WelcomePicture {
  light: Drawing;
  dark: Drawing;
}

/**
 * Canvas size in drawing units. The width on screen follows from the height: 230 gives 230 * 320 /
 * 230 = 320, and 160 gives about 223. Changing either number moves the frame but not the shapes,
 * whose coordinates are written for 320 by 230.
 */
const WIDTH = 320;
const HEIGHT = 230;

/** The picture of a welcome pane. Screen readers skip it, since the text beside it says the same. */
export const Picture = ({ drawing: { Shapes, colors }, height }: { drawing: Drawing; height: number }) => (
  <Svg width={(height * WIDTH) / HEIGHT} height={height} viewBox={`0 0 ${WIDTH} ${HEIGHT}`} aria-hidden>
    <Shapes {...colors} />
  </Svg>
);

/**
 * Both entries share the same shapes, so the light and the dark picture can differ only in colour.
 */
const inBothColors = (Shapes: ComponentType<ArtColors>): WelcomePicture => ({
  light: { Shapes, colors: plain },
  dark: { Shapes, colors: lightGray },
});

/**
 * Has to come first in a drawing, or its large circle would hide what was drawn before it.
 */
const Backdrop = ({ shade }: Pick<ArtColors, 'shade'>) => (
  <>
    <Circle cx={160} cy={112} r={98} fill={shade} />
    <Circle cx={48} cy={60} r={5} fill={shade} />
    <Circle cx={282} cy={82} r={8} fill={shade} />
  </>
);

/** Wi-Fi waves above a dot. */
const Waves = ({ x, y, size, color }: { x: number; y: number; size: number; color: string }) => (
  <G transform={`translate(${x} ${y}) scale(${size})`}>
    <Path
      d="M-23 -22a33 33 0 0 1 46 0M-12 -11a17 17 0 0 1 24 0"
      fill="none"
      stroke={color}
      strokeWidth={7}
      strokeLinecap="round"
    />
    <Circle cx={0} cy={1} r={5} fill={color} />
  </G>
);

/**
 * One index for each of the six stripes of the awning. At 26.7 units each from x = 80 they end at
 * 240.2, so they stick out about 6 units on both sides of the wall, which runs from 86 to 234.
 * Another number of stripes needs another stripe width.
 */
const awning = [0, 1, 2, 3, 4, 5];

/**
 * A shop with a cup in the window, a door, a striped awning and a plant. The awning comes after
 * the wall to cover its top edge. Stripes 0, 2 and 4 have the accent colour and the others the
 * paper colour; each ends in a half circle whose radius, 13.35, is half the stripe's width. They
 * reach down to about y = 123, just short of the window at 132.
 */
const ShopFront = ({ line, paper, shade, accent, accentSoft, wave, waveSoft }: ArtColors) => (
  <>
    <Backdrop shade={shade} />
    <Waves x={160} y={58} size={0.95} color={wave} />
    <Ellipse cx={160} cy={207} rx={112} ry={7} fill={accentSoft} />
    <Rect x={86} y={92} width={148} height={114} rx={4} fill={paper} stroke={line} strokeWidth={3} />
    <Rect x={102} y={132} width={66} height={50} rx={3} fill={waveSoft} stroke={line} strokeWidth={3} />
    <Path
      d="M116 168h26M122 150h14v8a7 7 0 0 1 -14 0zM136 152h4a3 3 0 0 1 0 6h-4"
      fill="none"
      stroke={line}
      strokeWidth={3}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Path
      d="M182 206v-72a3 3 0 0 1 3 -3h33a3 3 0 0 1 3 3v72"
      fill={accentSoft}
      stroke={line}
      strokeWidth={3}
    />
    <Circle cx={213} cy={172} r={3} fill={line} />
    {awning.map((i) => (
      <Path
        key={i}
        d={`M${80 + i * 26.7} 84h26.7v26a13.35 13.35 0 0 1 -26.7 0z`}
        fill={i % 2 === 0 ? accent : paper}
        stroke={line}
        strokeWidth={3}
        strokeLinejoin="round"
      />
    ))}
    <Path
      d="M58 206v-24M58 182c-14 0 -16 -12 -14 -22c12 0 16 10 14 22zM58 190c10 0 14 -8 13 -17c-10 0 -14 7 -13 17z"
      fill={waveSoft}
      stroke={line}
      strokeWidth={3}
      strokeLinejoin="round"
      strokeLinecap="round"
    />
  </>
);

/**
 * Three dotted lines run from a box with waves to three separate devices, each line in the colour
 * of its device's ring. A dash of 1 with round caps and a width of 4 looks like a dot, repeated
 * every 10 units. The rings start at y = 140, so the outer lines, which end at 142, must be drawn
 * before the filled circles that hide their ends.
 */
const SeparateNetworks = ({ line, paper, shade, accent, accentSoft, wave, waveSoft }: ArtColors) => (
  <>
    <Backdrop shade={shade} />
    <Path
      d="M160 78C160 120 74 104 74 142"
      fill="none"
      stroke={accent}
      strokeWidth={4}
      strokeDasharray="1 9"
      strokeLinecap="round"
    />
    <Path
      d="M160 78V136"
      fill="none"
      stroke={wave}
      strokeWidth={4}
      strokeDasharray="1 9"
      strokeLinecap="round"
    />
    <Path
      d="M160 78C160 120 246 104 246 142"
      fill="none"
      stroke={line}
      strokeWidth={4}
      strokeDasharray="1 9"
      strokeLinecap="round"
    />
    <Rect x={118} y={50} width={84} height={26} rx={13} fill={paper} stroke={line} strokeWidth={3} />
    <Circle cx={136} cy={63} r={4} fill={wave} />
    <Path d="M150 63h36" stroke={accentSoft} strokeWidth={5} strokeLinecap="round" />
    <Waves x={160} y={38} size={0.6} color={accent} />
    <Circle cx={74} cy={174} r={34} fill={paper} stroke={accent} strokeWidth={3} />
    <Rect x={57} y={159} width={34} height={22} rx={3} fill={accentSoft} stroke={line} strokeWidth={3} />
    <Path d="M51 187h46" stroke={line} strokeWidth={4} strokeLinecap="round" />
    <Circle cx={160} cy={174} r={34} fill={paper} stroke={wave} strokeWidth={3} />
    <Rect x={149} y={154} width={22} height={40} rx={4} fill={waveSoft} stroke={line} strokeWidth={3} />
    <Path d="M157 187h6" stroke={line} strokeWidth={3} strokeLinecap="round" />
    <Circle cx={246} cy={174} r={34} fill={paper} stroke={line} strokeWidth={3} />
    <Rect x={227} y={163} width={28} height={18} rx={4} fill={accentSoft} stroke={line} strokeWidth={3} />
    <Path
      d="M255 169l10 -5v16l-10 -5M240 181v9M233 191h14"
      fill="none"
      stroke={line}
      strokeWidth={3}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </>
);

/**
 * A browser window with a shield in front of it, drawn last so that it covers the text lines. The
 * sign on the shield is a ring around (214, 160) and a stroke from (201.5, 147.5) to (226.5,
 * 172.5), whose middle is the same point. Its ends lie about 17.7 units from there, within the
 * ring's band of 15 to 21, so ring and stroke must be moved together.
 */
const BlockedPage = ({ line, paper, shade, accent, accentSoft, wave, waveSoft }: ArtColors) => (
  <>
    <Backdrop shade={shade} />
    <Rect x={66} y={48} width={188} height={132} rx={8} fill={paper} stroke={line} strokeWidth={3} />
    <Path d="M66 76h188" stroke={line} strokeWidth={3} />
    <Circle cx={82} cy={62} r={4} fill={accent} />
    <Circle cx={96} cy={62} r={4} fill={wave} />
    <Rect x={112} y={56} width={128} height={12} rx={6} fill={accentSoft} />
    <Rect x={84} y={92} width={68} height={42} rx={4} fill={waveSoft} />
    <Path
      d="M168 98h66M168 112h50M168 126h60M84 150h150M84 164h104"
      stroke={accentSoft}
      strokeWidth={6}
      strokeLinecap="round"
    />
    <Path
      d="M214 118l38 13v27c0 24 -16 40 -38 49c-22 -9 -38 -25 -38 -49v-27z"
      fill={accent}
      stroke={line}
      strokeWidth={3}
      strokeLinejoin="round"
    />
    <Circle cx={214} cy={160} r={18} fill="none" stroke={paper} strokeWidth={6} />
    <Path d="M201.500 147.500l25 25" stroke={paper} strokeWidth={6} />
  </>
);

/**
 * A gauge above two sliders. Each slider is a pale track 140 units long, a coloured part over it
 * and a knob on top: 84 units fill 60% of the first, 40 units about 29% of the second. The knobs
 * sit 2 units past the coloured ends and hide them, so a changed share needs a new path length and
 * a new knob position.
 */
const FairShares = ({ line, paper, shade, accent, accentSoft, wave, waveSoft }: ArtColors) => (
  <>
    <Backdrop shade={shade} />
    <Path d="M82 146a78 78 0 0 1 156 0z" fill={paper} stroke={line} strokeWidth={3} strokeLinejoin="round" />
    <Path d="M100 140a60 60 0 0 1 30 -48" fill="none" stroke={waveSoft} strokeWidth={13} />
    <Path d="M134 90a60 60 0 0 1 52 0" fill="none" stroke={wave} strokeWidth={13} />
    <Path d="M190 92a60 60 0 0 1 30 48" fill="none" stroke={accent} strokeWidth={13} />
    <Path d="M160 140l20 -34" stroke={line} strokeWidth={5} strokeLinecap="round" />
    <Circle cx={160} cy={141} r={8} fill={line} />
    <Rect x={74} y={160} width={172} height={46} rx={8} fill={paper} stroke={line} strokeWidth={3} />
    <Path d="M90 175h140M90 191h140" stroke={accentSoft} strokeWidth={6} strokeLinecap="round" />
    <Path d="M90 175h84" stroke={accent} strokeWidth={6} strokeLinecap="round" />
    <Path d="M90 191h40" stroke={wave} strokeWidth={6} strokeLinecap="round" />
    <Circle cx={176} cy={175} r={7} fill={paper} stroke={line} strokeWidth={3} />
    <Circle cx={132} cy={191} r={7} fill={paper} stroke={line} strokeWidth={3} />
  </>
);

/**
 * The tour picks its pictures by these keys. Since the pairs are built once at load, rendering a
 * pane creates no new component types, which would make React remount the shapes.
 */
export const welcomePictures = {
  checkIn: inBothColors(ShopFront),
  multipleNetworks: inBothColors(SeparateNetworks),
  webBlocking: inBothColors(BlockedPage),
  usageLimits: inBothColors(FairShares),
};
