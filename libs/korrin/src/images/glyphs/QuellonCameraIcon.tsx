/*
 * Draws a camera in three shades. The hole in the body has a radius of 4.75 and the lens one of 3,
 * which leaves a clear ring between them.
 */
import { Circle, Path, Rect } from 'react-native-svg';
import { type NamedIconProps, surfaceProps } from '../iconProps';
import { FamilyGlyph } from './FamilyGlyph';

const QuellonCameraIcon = (props: NamedIconProps) => (
  <FamilyGlyph {...surfaceProps(props)}>
    <Circle cx={12} cy={14.5} r={3} />
    <Rect x={2.5} y={3} width={19} height={3.5} rx={1.25} opacity={0.7} />
    <Path
      d="M4 8h16v5.5a8 8 0 0 1-16 0zM12 9.75a4.75 4.75 0 1 0 0 9.5a4.75 4.75 0 1 0 0-9.5z"
      fillRule="evenodd"
      opacity={0.4}
    />
  </FamilyGlyph>
);

export default QuellonCameraIcon;
