/*
 * Draws the running figure in blue on a pale rounded tile.
 */
import Svg, { Rect } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { RunningFigure } from './RunningFigure';

/**
 * Size and view box match PeopleFilterIcon, so swapping the two moves nothing.
 */
const PeopleFilterSelectedIcon = ({ size = 44 }: NamedIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 44 44" fill="none">
    <Rect width={44} height={44} rx={10} fill="#ECEDFE" />
    <RunningFigure color="#424BF8" />
  </Svg>
);

export default PeopleFilterSelectedIcon;
