/*
 * Draws one of two line pictures inside a rounded frame. A missing or unknown `name` gives null,
 * and the own-property test also rejects inherited names such as `toString`.
 */
import Svg, { Path, Rect } from 'react-native-svg';

/**
 * The paths share the frame's 32 by 32 grid. The frame's line covers the outer 2 units, so a path
 * has to stay inside it.
 */
const drawings = {
  network: 'M16 13v3M10.5 19v-3h11v3M13.5 8h5v5h-5zM8 19h5v5H8zM19 19h5v5h-5z',
  organization:
    'M9.5 24V9.5A1.5 1.5 0 0 1 11 8h6a1.5 1.5 0 0 1 1.5 1.5V24M18.5 14H22a1.5 1.5 0 0 1 1.5 1.5V24M8 24h17M12.5 12h3M12.5 16h3M12.5 20h3',
};

export interface BorderedProductIconProps {
  name?: keyof typeof drawings;
  size?: number;
  color?: string;
}

/** The icon of a site or an organisation, with a frame. */
export const BorderedProductIcon = ({ name, size = 32, color }: BorderedProductIconProps) =>
  name && Object.hasOwn(drawings, name) ? (
    <Svg width={size} height={size} viewBox="0 0 32 32" fill="none">
      <Rect x={1} y={1} width={30} height={30} rx={7} stroke={color} strokeWidth={2} />
      <Path d={drawings[name]} stroke={color} strokeWidth={2} strokeLinecap="round" strokeLinejoin="round" />
    </Svg>
  ) : null;
