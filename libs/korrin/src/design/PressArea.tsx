import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';
import { buttonRole } from './pressKeys';

interface PressAreaProps extends Omit<PressableProps, 'style'> {
  style?: StyleProp<ViewStyle>;
}

/** A block that can be pressed as a whole and may hold other controls. Without a press it is plain content. */
export const PressArea = ({ onPress, style, ...others }: PressAreaProps) => (
  <Pressable
    accessible={Boolean(onPress)}
    tabIndex={onPress ? 0 : -1}
    {...(onPress && buttonRole)}
    {...others}
    onPress={onPress}
    style={({ pressed }) => [style, !onPress && { cursor: 'auto' }, pressed && onPress && { opacity: 0.6 }]}
  />
);
