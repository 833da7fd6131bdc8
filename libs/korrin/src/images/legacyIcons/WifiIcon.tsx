/*
 * Draws a dot with three arcs above it by handing one path to `Gradient`.
 */
import Gradient from '../glyphs/Gradient';
import type { NamedIconProps } from '../iconProps';

/**
 * The arcs are filled bands around (14.5, 22), each 2.1 wide, as in 6.45 - 4.35.
 */
const fan =
  'M14.5 20a2 2 0 1 1 0 4a2 2 0 1 1 0-4zM9.78 17.6A6.45 6.45 0 0 1 19.22 17.6A1.05 1.05 0 0 1 17.68 19.03A4.35 4.35 0 0 0 11.32 19.03A1.05 1.05 0 0 1 9.78 17.6zM6.64 14.67A10.75 10.75 0 0 1 22.36 14.67A1.05 1.05 0 0 1 20.83 16.1A8.65 8.65 0 0 0 8.17 16.1A1.05 1.05 0 0 1 6.64 14.67zM3.49 11.74A15.05 15.05 0 0 1 25.51 11.74A1.05 1.05 0 0 1 23.97 13.17A12.95 12.95 0 0 0 5.03 13.17A1.05 1.05 0 0 1 3.49 11.74z';

/**
 * `viewBox` comes after the spread, so a caller can't replace the grid that the path is drawn on.
 */
const WifiIcon = (props: NamedIconProps) => <Gradient path={fan} {...props} viewBox="0 0 30 30" />;

export default WifiIcon;
