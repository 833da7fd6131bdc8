/*
 * Draws each kind of device once while the module loads, then flattens the pictures into a lookup
 * table keyed by model and state. Every model gives two entries: QW15 becomes QW15Online with the
 * perspective view and QW15Offline with the profile view.
 */
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ReactElement } from 'react';
import { gateway, indoor, outdoor, switch8, switch24, switch48 } from './drawings/devices';
import { drawDevice } from './drawings/drawDevice';

const colors = LEGACY_COLORS.hardwareIllustrations;

const indoorPictures = drawDevice(indoor, 'qw15', colors);
const outdoorPictures = drawDevice(outdoor, 'qw65', colors);

/**
 * Models with the same casing share one pair of finished elements, so a change to the indoor
 * drawing shows in both QW15 and QW17.
 */
const pictures = {
  QW15: indoorPictures,
  QW17: indoorPictures,
  QW65: outdoorPictures,
  QW67: outdoorPictures,
  'QH115-8': drawDevice(switch8, 'qh115-8p', colors),
  'QH115-24': drawDevice(switch24, 'qh115-24p', colors),
  'QH115-48': drawDevice(switch48, 'qh115-48p', colors),
  QZ25: drawDevice(gateway, 'qz25', colors),
  QZ55: drawDevice(gateway, 'qz55', colors),
};

/** The older layout's pictures of hardware. Each key is a model followed by "Online" or "Offline". */
const HardwareIllustrations: Record<string, ReactElement | undefined> = Object.fromEntries(
  Object.entries(pictures).flatMap(([model, { perspective, profile }]) => [
    [`${model}Online`, perspective],
    [`${model}Offline`, profile],
  ]),
);

export default HardwareIllustrations;
