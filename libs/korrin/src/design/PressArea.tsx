import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';
import { buttonRole } from './pressKeys';

interface PressAreaProps extends Omit<PressableProps, 'style'> {
  style?: StyleProp<ViewStyle>;
  /** For one of several to choose from. */
  selected?: boolean;
}

/**
 * A block that can be pressed as a whole and may hold other controls. Without a press it is plain content, and so it
 * is to the keyboard and the screen reader if it isn't `accessible`, because a control inside does the same.
 */
export const PressArea = ({
  onPress,
  accessible = Boolean(onPress),
  style,
  selected,
  ...others
}: PressAreaProps) => (
  <Pressable
    accessible={accessible}
    tabIndex={accessible ? 0 : -1}
    {...(accessible && buttonRole)}
    // Phones know a selected button, browsers a pressed one.
    {...(selected !== undefined && { accessibilityState: { selected }, 'aria-pressed': selected })}
    {...others}
    onPress={onPress}
    style={({ pressed }) => [style, !onPress && { cursor: 'auto' }, pressed && onPress && { opacity: 0.6 }]}
  />
);
