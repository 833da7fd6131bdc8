/*
 * Draws the offline state of a power controller: a bolt broken in two within the open ring, both
 * in a fixed grey, and a badge with an exclamation mark in the ring's gap.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import Svg, { Path } from 'react-native-svg';
import { openRing } from './powerController';

/**
 * A hexagon with rounded corners around (32, 8).
 */
const badge =
  'M30.7.95Q32 .2 33.3.95L37.46 3.35Q38.75 4.1 38.75 5.6L38.75 10.4Q38.75 11.9 37.46 12.65L33.3 15.05Q32 15.8 30.7 15.05L26.54 12.65Q25.25 11.9 25.25 10.4L25.25 5.6Q25.25 4.1 26.54 3.35z';
const mark = 'M31.2 4.6a.8.8 0 0 1 1.6 0v4a.8.8 0 0 1-1.6 0zM32 10.4a1 1 0 1 1 0 2a1 1 0 1 1 0-2z';

/**
 * Joining `mark` to `badge` under the even-odd rule cuts the mark out of the hexagon, and the next
 * path fills that hole with the modal's background colour. Both therefore have to use the same
 * `mark`.
 */
const VosparOffIcon = () => {
  const { status, modal } = useThemeColors();
  return (
    <Svg width={40} height={40} viewBox="0 0 40 40" fill="none">
      <Path d={openRing} fill="#999999" />
      <Path d={badge + mark} fill={status.offline.color} fillRule="evenodd" />
      <Path d={mark} fill={modal.background} />
      <Path
        d="M15.82 16.95L12.75 21.13a.62 .62 0 0 0 .5 1h5.17l-.92 7.17a.63 .63 0 0 0 1.12 .46L22.97 24.1z"
        fill="#999999"
      />
      <Path
        d="M23.95 22.82L27.25 18.51a.63 .63 0 0 0 -.5-1.01h-5.45l.57-6.82a.63 .63 0 0 0 -1.12-.43L16.78 15.65z"
        fill="#999999"
      />
    </Svg>
  );
};

export default VosparOffIcon;
