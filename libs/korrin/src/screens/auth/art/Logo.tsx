import { Circle, G, Path, Svg } from 'react-native-svg';

export interface LogoProps {
  width: number;
  /** For dark backgrounds. */
  isWhite?: boolean;
  /** The name on two lines, which stays readable on a small logo. */
  isCompact?: boolean;
}

// The name is drawn, so that it looks the same without the brand's font.
const maker = [
  'M108 30h24M120 30v40',
  'M158 46v24M158 58a11 12 0 1 1 -22 0a11 12 0 1 1 22 0',
  'M164 46l10 24l10 -24',
  'M192 46v24M192 56c2 -7 7 -10 13 -10',
  'M213 46v24M213 33v1',
  'M224 46v24M224 56a10 10 0 0 1 20 0v14',
].join('');
const product = [
  'M266 30v40h18',
  'M292 46v14a9 10 0 0 0 18 0v-14M310 60v10',
  'M320 46v24M320 55a8 9 0 0 1 16 0v15M336 55a8 9 0 0 1 16 0v15',
  'M384 58a12 12 0 1 1 -24 0a12 12 0 1 1 24 0',
].join('');

const layouts = {
  wide: { width: 392, maker: undefined, product: undefined },
  compact: { width: 252, maker: 'translate(4 -20)', product: 'translate(-154 32)' },
};

/** The app's logo: a roof above Wi-Fi waves, and the app's name. */
export const Logo = ({ width, isWhite = false, isCompact = false }: LogoProps) => {
  const ink = isWhite ? '#FFFFFF' : '#213A44';
  const roof = isWhite ? '#FFFFFF' : '#6665F6';
  const waves = isWhite ? '#FFFFFF' : '#1FB6A6';
  const layout = isCompact ? layouts.compact : layouts.wide;
  return (
    <Svg
      width={width}
      height={(width * 106) / layout.width}
      viewBox={`0 0 ${layout.width} 106`}
      role="img"
      aria-label="Tavrin Lumo"
    >
      <G fill="none" strokeLinecap="round" strokeLinejoin="round">
        <Path d="M14 47 50 17l36 30" stroke={roof} strokeWidth={9} />
        <Path d="M27 60a33 33 0 0 1 46 0M38 71a17 17 0 0 1 24 0" stroke={waves} strokeWidth={8} />
        <Path d={maker} stroke={ink} strokeWidth={6} transform={layout.maker} />
        <Path d={product} stroke={roof} strokeWidth={6} transform={layout.product} />
      </G>
      <Circle cx={50} cy={83} r={5.5} fill={waves} />
    </Svg>
  );
};

export default Logo;
