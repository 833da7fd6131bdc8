import Svg, { Path } from 'react-native-svg';

interface SkeldraIconProps {
  size?: number | string;
  color?: string;
}

/** A shield with a wave, in the size and line width of the other icons. */
export const SkeldraIcon = ({ size = 24, color }: SkeldraIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 256 256" fill="none">
    <Path
      d="M216 112V56a8 8 0 0 0-8-8H48a8 8 0 0 0-8 8v56c0 89 75.8 118.5 88 122.5 12.2-4 88-33.5 88-122.5Z"
      stroke={color}
      strokeWidth={24}
      strokeLinejoin="round"
    />
    <Path
      d="M84 132c14-18 29-18 44 0s30 18 44 0"
      stroke={color}
      strokeWidth={24}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);
