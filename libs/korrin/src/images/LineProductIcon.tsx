/*
 * Draws a line icon, chosen by name, in the theme's weak icon color. Each icon is a single SVG
 * path, so one `Path` inside `LineDrawing` is enough for all of them.
 */
import { getColorFromTokenName, useTheme } from '@korrin/design/theme';
import { Path } from 'react-native-svg';
import { LineDrawing } from './icons/LineDrawing';

/**
 * All coordinates lie between 0 and 24. In `system`, the outline runs from (12, 3) through (19.75,
 * 7.5), (19.75, 16.5), (12, 21), (4.25, 16.5) and (4.25, 7.5); three lines that meet at (12, 12)
 * make it a cube.
 */
const drawings = {
  client:
    'M5 15.5v-9A1.5 1.5 0 0 1 6.5 5h11A1.5 1.5 0 0 1 19 6.5v9M2.75 15.5h18.5v1a2.5 2.5 0 0 1-2.5 2.5H5.25a2.5 2.5 0 0 1-2.5-2.5z',
  accessPoint:
    'M4.5 14.5h15a1.5 1.5 0 0 1 1.5 1.5v2a1.5 1.5 0 0 1-1.5 1.5h-15A1.5 1.5 0 0 1 3 18v-2a1.5 1.5 0 0 1 1.5-1.5zM6.5 17h.01M9.7 10.9a3.25 3.25 0 0 1 4.6 0M7.2 8.1a6.8 6.8 0 0 1 9.6 0M4.7 5.3a10.35 10.35 0 0 1 14.6 0',
  appliance:
    'M12 2.75l5.5 2V8c0 3-2.1 4.9-5.5 6.25C8.6 12.9 6.5 11 6.5 8V4.75zM4.5 17h15a1.5 1.5 0 0 1 1.5 1.5v1a1.5 1.5 0 0 1-1.5 1.5h-15A1.5 1.5 0 0 1 3 19.5v-1A1.5 1.5 0 0 1 4.5 17z',
  switch:
    'M4.5 7h15A1.5 1.5 0 0 1 21 8.5v7a1.5 1.5 0 0 1-1.5 1.5h-15A1.5 1.5 0 0 1 3 15.5v-7A1.5 1.5 0 0 1 4.5 7zM6.5 10.5v3M10.17 10.5v3M13.83 10.5v3M17.5 10.5v3',
  system: 'M12 3l7.75 4.5v9L12 21l-7.75-4.5v-9zM12 21v-9M4.25 7.5L12 12l7.75-4.5',
};

export interface LineProductIconProps {
  /**
   * Derived from the drawings, so a new entry there becomes a valid name.
   */
  name: keyof typeof drawings;
  size?: number;
}

/** The icon of a client or of a kind of hardware, in the lists of the newer layout. */
export const LineProductIcon = ({ name, size = 24 }: LineProductIconProps) => {
  const theme = useTheme();
  return (
    <LineDrawing size={size} color={getColorFromTokenName('interact.icon.weak.base', theme)}>
      <Path d={drawings[name]} />
    </LineDrawing>
  );
};
