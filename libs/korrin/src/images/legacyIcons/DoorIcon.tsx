/*
 * Draws a door on a floor line in the theme's icon colour. `LineDrawing` gets that colour for the
 * strokes, and the knob uses it again as its fill with the stroke turned off, so that it is a
 * solid dot.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { BUTTON_SIZING } from '@korrin/domain/constants';
import { Circle, Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { LineDrawing } from '../icons/LineDrawing';

const DoorIcon = ({ size = BUTTON_SIZING.width.narrower }: NamedIconProps) => {
  const { icon } = useThemeColors();
  return (
    <LineDrawing size={size} color={icon.stroke}>
      <Path d="M2.75 20.5h18.5" />
      <Path d="M6 20.5V5A1.5 1.5 0 0 1 7.5 3.5h9A1.5 1.5 0 0 1 18 5v15.5" />
      <Circle cx={14.5} cy={12.25} r={0.75} fill={icon.stroke} stroke="none" />
    </LineDrawing>
  );
};

export default DoorIcon;
