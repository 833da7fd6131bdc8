import { isWeb } from '@korrin/platform/build';
import { Pressable, type PressableProps, View, type ViewProps } from 'react-native';

interface PressSurfaceProps extends Omit<PressableProps, 'onPress' | 'style' | 'children'> {
  onPress?: (() => void) | null;
  style?: ViewProps['style'];
  children?: ViewProps['children'];
}

/**
 * Takes the presses on a dialog's card or beside it, and is no control. In a browser a pressable would get the keyboard's
 * focus when the dialog opens, and the next Enter would close it.
 */
export const PressSurface = ({ onPress, style, children, ...onPhones }: PressSurfaceProps) => {
  if (!isWeb())
    return (
      <Pressable {...onPhones} onPress={onPress} style={style}>
        {children}
      </Pressable>
    );
  const onClick = (event: Event) => {
    event.stopPropagation();
    onPress?.();
  };
  return (
    <View style={style} {...{ onClick }}>
      {children}
    </View>
  );
};
