import { isWeb } from '@korrin/platform/build';
import { HeaderHeightContext } from '@react-navigation/elements';
import { useContext } from 'react';
import {
  KeyboardAvoidingView,
  type KeyboardAvoidingViewProps,
  type ScrollViewProps,
  View,
} from 'react-native';

export interface KeyboardOffset {
  /** For a view that already begins below the status bar and the header. */
  disableVerticalOffset?: boolean;
}

/** Keeps its content above the keyboard of a phone. */
export const PaddedKeyboardAvoidingView = ({
  disableVerticalOffset,
  ...props
}: KeyboardAvoidingViewProps & KeyboardOffset) => {
  const headerHeight = useContext(HeaderHeightContext) ?? 0;
  if (isWeb()) return <View style={fill} {...props} />;
  return (
    <KeyboardAvoidingView
      testID="KEYBOARD_AVOIDING_VIEW"
      // Android no longer makes room for the keyboard by itself, because the app's window fills the whole screen.
      behavior="padding"
      style={fill}
      // The header's height includes the status bar.
      keyboardVerticalOffset={disableVerticalOffset ? 0 : headerHeight}
      {...props}
    />
  );
};

/** Scroll settings for a page with text fields. */
export const typingScroll: ScrollViewProps = {
  // The browser scrolls to the focused field by itself. With `on-drag`, the field would then lose the focus.
  keyboardDismissMode: isWeb() ? 'none' : 'on-drag',
  // Without this setting, the first press on a toggle or a button would only close the keyboard.
  keyboardShouldPersistTaps: 'handled',
};

const fill = { flex: 1 };
