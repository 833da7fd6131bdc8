/** Shapes for the icons of a power controller, on a grid of 40 units. */
export const bolt =
  'M20.75 10.25a.62 .62 0 0 1 1.12 .43l-.57 6.82h5.45a.63 .63 0 0 1 .5 1.01l-8.63 11.25a.62 .62 0 0 1 -1.12-.46l.92-7.17h-5.17a.63 .63 0 0 1 -.5-1l8-10.88z';

/** A ring with a gap at the top right, for the badge that shows the state. */
export const openRing =
  'M39.53 15.67A20 20 0 1 1 24.33 .47A1 1 0 0 1 23.9 2.43A18 18 0 1 0 37.57 16.1A1 1 0 0 1 39.53 15.67z';
