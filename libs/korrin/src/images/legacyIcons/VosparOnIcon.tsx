/*
 * Draws the online state of a power controller: the whole bolt, the open ring and a badge with a
 * tick in the ring's gap, all in the theme's online colour except the tick.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import Svg, { Path } from 'react-native-svg';
import { bolt, openRing } from './powerController';

const check =
  'M31.17 9.31l-1.64-1.64a.75 .75 0 0 0 -1.28 .53a.75 .75 0 0 0 .22 .53l2.2 2.2a.75 .75 0 0 0 1.06 0a.71 .71 0 0 1 .03-.03l3.9-4.4a.76 .76 0 0 0 -.06-1.06a.75 .75 0 0 0 -1.06 .06l-3.37 3.81z';

/**
 * The badge is a disc of radius 6.5 around (32, 8). Even-odd filling leaves a hole for `check`,
 * which is then painted in the modal's background colour.
 */
const VosparOnIcon = () => {
  const { status, modal } = useThemeColors();
  return (
    <Svg width={40} height={40} viewBox="0 0 40 40" fill="none">
      <Path d={bolt} fill={status.online.color} />
      <Path d={openRing} fill={status.online.color} />
      <Path
        d={`M32 1.5a6.5 6.5 0 1 1 0 13a6.5 6.5 0 1 1 0-13z${check}`}
        fill={status.online.color}
        fillRule="evenodd"
      />
      <Path d={check} fill={modal.background} />
    </Svg>
  );
};

export default VosparOnIcon;
