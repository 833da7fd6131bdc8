import { centredContent } from '@korrin/design/centred';
import { centredPage } from '@korrin/design/centredPage';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { isWeb } from '@korrin/platform/build';
import { HeaderHeightContext } from '@react-navigation/elements';
import { memo, type ReactElement, type ReactNode, useContext } from 'react';
import {
  KeyboardAvoidingView,
  type KeyboardAvoidingViewProps,
  ScrollView,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

interface KeyboardOffset {
  /** For a view that already begins below the status bar and the header. */
  disableVerticalOffset?: boolean;
}

/** Keeps its content above the keyboard of a phone. */
export const PaddedKeyboardAvoidingView = ({
  disableVerticalOffset,
  ...props
}: KeyboardAvoidingViewProps & KeyboardOffset) => {
  const headerHeight = useContext(HeaderHeightContext) ?? 0;
  if (isWeb()) return <View style={styles.fill} {...props} />;
  return (
    <KeyboardAvoidingView
      testID="KEYBOARD_AVOIDING_VIEW"
      // Android's window reaches to the screen's edges, too, and no longer makes room for the keyboard by itself.
      behavior="padding"
      style={styles.fill}
      // The header's height holds the status bar's.
      keyboardVerticalOffset={disableVerticalOffset ? 0 : headerHeight}
      {...props}
    />
  );
};

export const KvoKeyboardAwareScrollView = ({
  disableVerticalOffset,
  ...props
}: ScrollViewProps & KeyboardOffset) => (
  <PaddedKeyboardAvoidingView disableVerticalOffset={disableVerticalOffset}>
    <ScrollView {...props} />
  </PaddedKeyboardAvoidingView>
);

interface FullScreenContainerViewProps extends Omit<ScrollViewProps, 'style'>, KeyboardOffset {
  children?: ReactNode;
  screenStyles?: StyleProp<ViewStyle>;
  withScroll?: boolean;
  ignoreKeyboardAvoiding?: boolean;
  defaultMargins?: boolean;
  defaultPadding?: boolean;
  /** For tables, maps and charts: the content goes over the whole of a wide window. */
  fullWidth?: boolean;
}

/** The root of an older screen. */
export const FullScreenContainerView = ({
  screenStyles,
  withScroll = false,
  ignoreKeyboardAvoiding = false,
  defaultMargins = false,
  defaultPadding = false,
  disableVerticalOffset = false,
  fullWidth = false,
  contentContainerStyle,
  ...props
}: FullScreenContainerViewProps) => {
  const style = [
    styles.fill,
    screenStyles,
    defaultMargins && styles.defaultMargins,
    defaultPadding && styles.defaultPadding,
  ];
  if (!withScroll) return <View {...props} {...(fullWidth ? { style } : centredPage(style))} />;

  const scrollProps: ScrollViewProps = {
    // The browser scrolls by itself to the field that is typed in, which must not lose the focus by that.
    keyboardDismissMode: isWeb() ? 'none' : 'on-drag',
    keyboardShouldPersistTaps: 'handled',
    ...props,
    contentContainerStyle: fullWidth ? contentContainerStyle : [centredContent, contentContainerStyle],
    style,
  };
  return ignoreKeyboardAvoiding ? (
    <ScrollView {...scrollProps} />
  ) : (
    <KvoKeyboardAwareScrollView {...scrollProps} disableVerticalOffset={disableVerticalOffset} />
  );
};

interface ContainerWithFooterProps {
  container: ReactElement;
  footer?: ReactElement | null;
  /** For a foot that centres its own content. */
  wideFooter?: boolean;
}

/** A screen with a bar at its foot, below a hairline. */
export const ContainerWithFooter = memo(({ container, footer, wideFooter }: ContainerWithFooterProps) => {
  const { border } = useThemeColors();
  const style = [styles.footer, { borderColor: border.borderColor }];
  return (
    <View style={styles.withFooter}>
      {container}
      {footer && <View {...(wideFooter ? { style } : centredPage(style))}>{footer}</View>}
    </View>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  defaultMargins: { margin: SPACING.default },
  defaultPadding: { padding: SPACING.default },
  withFooter: { flex: 1, flexDirection: 'column', justifyContent: 'space-between' },
  footer: { justifyContent: 'center', borderTopWidth: StyleSheet.hairlineWidth },
});

export default FullScreenContainerView;
