/*
 * Draws a camera in outline, with strokes in the theme's secondary navigation colour and no fill.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import Svg, { Circle, G, Path } from 'react-native-svg';
import { type NamedIconProps, surfaceProps } from '../iconProps';

const CameraIcon = (props: NamedIconProps) => {
  const { navigation } = useThemeColors();
  // The spread comes last, so a size or viewBox from `surfaceProps` wins. The body runs from x 1
  // to 55, so its stroke of 2 just fits the 56 units.
  return (
    <Svg width={56} height={40} viewBox="0 0 56 40" {...surfaceProps(props)}>
      <G stroke={navigation.secondary} strokeWidth={2} strokeLinejoin="round" fill="none" fillRule="evenodd">
        <Path d="M7 6V4.5A1.5 1.5 0 0 1 8.5 3h5A1.5 1.5 0 0 1 15 4.5V6" />
        <Path d="M4 6h14.5l3-4.2A2 2 0 0 1 23.1 1h9.8a2 2 0 0 1 1.6.8l3 4.2H52a3 3 0 0 1 3 3v27a3 3 0 0 1-3 3H4a3 3 0 0 1-3-3V9a3 3 0 0 1 3-3z" />
        <Circle cx={28} cy={22} r={12} />
        <Circle cx={28} cy={22} r={7} />
        <Circle cx={8} cy={13} r={2} />
      </G>
    </Svg>
  );
};

export default CameraIcon;
