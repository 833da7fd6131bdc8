import type { NamedIconProps } from '../iconProps';
import Gradient from './Gradient';

const pill = 'M5.5 6h13a5.5 5.5 0 0 1 0 11h-13a5.5 5.5 0 0 1 0-11z';
/** This outline runs in the opposite direction to `pill`, so it makes a hole. */
const hole = 'M12 9a2.5 2.5 0 1 0 0 5a2.5 2.5 0 1 0 0-5z';

const LEDIcon = (props: NamedIconProps) => (
  <Gradient {...props} path={props.name === 'blinkingLED' ? pill + hole : pill} />
);

export default LEDIcon;
