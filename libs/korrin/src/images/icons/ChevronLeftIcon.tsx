/*
 * Draws a white left chevron on a translucent grey disc that fills the whole box.
 */
import { BUTTON_SIZING } from '@korrin/domain/constants';
import Svg, { Circle, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';

/**
 * The chevron is a filled outline with arms 1.5 units wide, not a stroke, so a strokeWidth would
 * not set its thickness.
 */
const ChevronLeftIcon = ({ size = BUTTON_SIZING.width.narrow }: NamedIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
    <Circle cx={12} cy={12} r={12} fill="#494A4A" fillOpacity={0.4} />
    <Path
      d="M9.66 12l4.47-4.47a.75 .75 0 0 0 -.53-1.28a.75 .75 0 0 0 -.53 .22l-5 5a.75 .75 0 0 0 0 1.06l5 5a.75 .75 0 0 0 1.06 0a.75 .75 0 0 0 0-1.06l-4.47-4.47z"
      fill="white"
      fillRule="evenodd"
      clipRule="evenodd"
    />
  </Svg>
);

export default ChevronLeftIcon;
