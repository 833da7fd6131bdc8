/*
 * Draws a disc in the caller's colour with a tick on it. The tick has the background colour of a
 * modal, so it looks cut out only where the icon lies on that colour. The radius of 6.5 leaves
 * half a unit free on each side of the 14-unit grid.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import Svg, { Circle, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { DEFAULT_ICON_SIZES } from '../iconSizes';

const NotAlertingIcon = ({ color, size = DEFAULT_ICON_SIZES.l }: NamedIconProps) => {
  const { modal } = useThemeColors();
  return (
    <Svg width={size} height={size} viewBox="0 0 14 14" fill="none">
      <Circle cx={7} cy={7} r={6.5} fill={color} />
      <Path
        d="M6.17 8.06l-1.31-1.32a.65 .65 0 0 0 -.92 0a.65 .65 0 0 0 0 .92l1.8 1.8a.65 .65 0 0 0 .94-.03l3.5-3.9a.65 .65 0 0 0 -.05-.91a.64 .64 0 0 0 -.91 .05l-3.05 3.39z"
        fill={modal.background}
      />
    </Svg>
  );
};

export default NotAlertingIcon;
