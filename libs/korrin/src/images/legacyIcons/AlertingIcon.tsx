/*
 * Draws a rounded hexagon in the caller's colour with an exclamation mark on it.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { DEFAULT_ICON_SIZES } from '../iconSizes';

/**
 * The metric serves as the test ID. At the default size of 40, the 12 by 14 drawing is about 34
 * wide and centred.
 */
const AlertingIcon = ({ color, size = DEFAULT_ICON_SIZES.l, metric }: NamedIconProps) => {
  // The mark takes the modal's background colour, so on a modal it looks cut out.
  const { modal } = useThemeColors();
  return (
    <Svg width={size} height={size} viewBox="0 0 12 14" fill="none" testID={metric}>
      <Path
        d="M4.87.75Q6 .1 7.13.75L10.85 2.9Q11.98 3.55 11.98 4.85L11.98 9.15Q11.98 10.45 10.85 11.1L7.13 13.25Q6 13.9 4.87 13.25L1.15 11.1Q.02 10.45.02 9.15L.02 4.85Q.02 3.55 1.15 2.9z"
        fill={color}
      />
      <Rect x={5.3} y={3.4} width={1.4} height={4.6} rx={0.7} fill={modal.background} />
      <Circle cx={6} cy={10} r={0.9} fill={modal.background} />
    </Svg>
  );
};

export default AlertingIcon;
