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
      // Android's window reaches to the screen's edges, too, and no longer makes room for the keyboard by itself.
      behavior="padding"
      style={fill}
      // The header's height holds the status bar's.
      keyboardVerticalOffset={disableVerticalOffset ? 0 : headerHeight}
      {...props}
    />
  );
};

/** How a page scrolls on which somebody types. */
export const typingScroll: ScrollViewProps = {
  // The browser scrolls by itself to the field that is typed in, which must not lose the focus by that.
  keyboardDismissMode: isWeb() ? 'none' : 'on-drag',
  // A press on a switch or a button is meant for it, not for the keyboard.
  keyboardShouldPersistTaps: 'handled',
};

const fill = { flex: 1 };
