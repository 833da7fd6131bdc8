import { isWeb } from '@korrin/platform/build';
import { Pressable, View, type ViewProps } from 'react-native';

interface PressSurfaceProps extends Pick<ViewProps, 'style' | 'children'> {
  onPress?: (() => void) | null;
}

/**
 * Takes the presses on a dialog's card or beside it, and is no control. In a browser a pressable would get the keyboard's
 * focus when the dialog opens, and the next Enter would close it.
 */
export const PressSurface = ({ onPress, ...view }: PressSurfaceProps) => {
  if (!isWeb()) return <Pressable accessible={false} focusable={false} onPress={onPress} {...view} />;
  const onClick = (event: Event) => {
    event.stopPropagation();
    onPress?.();
  };
  return <View {...view} {...{ onClick }} />;
};
