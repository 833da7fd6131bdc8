/*
 * Draws the pictures of seven models once, when the module loads, all with the same colours, which
 * are also exported one by one.
 */
import { gateway, indoor, outdoor, switch8, switch24, switch48 } from './devices';
import { drawDevice } from './drawDevice';
import { deviceIllustrationColors as colors } from './palette';

export const {
  topFillColor,
  outlineFillColor,
  sideFillColor,
  otherSideFillColor,
  logoFillColor,
  activePortFillColor,
  inactivePortFillColor,
} = colors;

export const qw15 = drawDevice(indoor, 'qw15', colors, 'QW15');
export const qw65 = drawDevice(outdoor, 'qw65', colors, 'QW65');
export const qh1158 = drawDevice(switch8, 'qh115-8p', colors, 'QH115-8');
export const qh11524 = drawDevice(switch24, 'qh115-24p', colors, 'QH115-24');
export const qh11548 = drawDevice(switch48, 'qh115-48p', colors, 'QH115-48');
export const qz25 = drawDevice(gateway, 'qz25', colors, 'QZ25');
/**
 * Shares its drawing with qz25. The different key keeps their element ids apart.
 */
export const qz55 = drawDevice(gateway, 'qz55', colors, 'QZ55');
