export {
  Box,
  type FlexStyle,
  mapFlexPropsToStyle,
  mapSpacingPropsToStyles,
  type SpacingStyle,
} from './Box';
export { Screen, ShiftBy } from './Screen';
