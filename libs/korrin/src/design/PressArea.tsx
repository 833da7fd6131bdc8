import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';
import { buttonRole } from './pressKeys';

interface PressAreaProps extends Omit<PressableProps, 'style'> {
  style?: StyleProp<ViewStyle>;
  /** Set this for an area that is one of several options. */
  selected?: boolean;
}

/**
 * An area that can be pressed as a whole and may contain other controls. Without `onPress`, it's plain content. Pass
 * `accessible={false}` if a control inside does the same: the keyboard and screen readers then skip the area itself.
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
    // Screen readers on phones announce `selected`, those in browsers `aria-pressed`.
    {...(selected !== undefined && { accessibilityState: { selected }, 'aria-pressed': selected })}
    {...others}
    onPress={onPress}
    style={({ pressed }) => [style, !onPress && { cursor: 'auto' }, pressed && onPress && { opacity: 0.6 }]}
  />
);
