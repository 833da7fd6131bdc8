/*
 * Draws three bars in the theme's heading colour, the middle one shorter. Their corner radius is
 * half their height, which makes the ends fully round.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import Svg, { G, Rect } from 'react-native-svg';

const HamburgerIcon = () => {
  const { text } = useThemeColors();
  return (
    <Svg width={24} height={24} viewBox="0 0 24 24">
      <Rect width={24} height={24} fill="none" />
      <G fill={text.heading.color}>
        <Rect y={4.5} width={17} height={2.5} rx={1.25} />
        <Rect y={11} width={13} height={2.5} rx={1.25} />
        <Rect y={17.5} width={17} height={2.5} rx={1.25} />
      </G>
    </Svg>
  );
};

export default HamburgerIcon;
