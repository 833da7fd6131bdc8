/*
 * Wraps `Pressable` so that it fades while it is held; the opacity is set last, so one given in
 * `style` has no effect.
 */
import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';

interface PressableOpacityProps extends Omit<PressableProps, 'style'> {
  style?: StyleProp<ViewStyle>;
  pressedOpacity?: number;
}

/** Fades while it is pressed. */
const PressableOpacity = ({ style, pressedOpacity = 0.4, ...props }: PressableOpacityProps) => (
  <Pressable
    accessibilityRole="button"
    {...props}
    style={({ pressed }) => [style, { opacity: pressed ? pressedOpacity : 1 }]}
  />
);

export default PressableOpacity;
