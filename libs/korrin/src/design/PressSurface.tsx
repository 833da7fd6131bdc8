import { isWeb } from '@korrin/platform/build';
import { Pressable, View, type ViewProps } from 'react-native';

interface PressSurfaceProps extends Pick<ViewProps, 'style' | 'children'> {
  onPress?: (() => void) | null;
}

/**
 * Handles presses on a dialog's card or beside it, without being a control. In a browser, a `Pressable` would get the focus when
 * the dialog opens, and the next Enter would close the dialog.
 */
export const PressSurface = ({ onPress, ...view }: PressSurfaceProps) => {
  if (!isWeb()) return <Pressable accessible={false} focusable={false} onPress={onPress} {...view} />;
  const onClick = (event: Event) => {
    event.stopPropagation();
    onPress?.();
  };
  return <View {...view} {...{ onClick }} />;
};
