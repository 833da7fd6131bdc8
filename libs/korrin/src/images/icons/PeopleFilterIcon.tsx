/*
 * Draws the running figure in grey, without a visible background.
 */
import Svg, { Rect } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';
import { RunningFigure } from './RunningFigure';

/**
 * The figure is drawn in this icon's 44-unit coordinates and scales with it.
 */
const PeopleFilterIcon = ({ size = 44 }: NamedIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 44 44" fill="none">
    <Rect width={44} height={44} fill="transparent" />
    <RunningFigure color="#8F8F8F" />
  </Svg>
);

export default PeopleFilterIcon;
