/*
 * Provides the outer layout of screens: a root view that can scroll and make room for the
 * keyboard, and a frame with a footer. `FullScreenContainerView` picks one of three roots: a plain
 * view, a bare scroll view, or one wrapped to avoid the keyboard. Unless `fullWidth` is set,
 * content is centred, by `centredPage` around a plain view and by `centredContent` inside a
 * scrolling one.
 */
import { centredContent } from '@korrin/design/centred';
import { centredPage } from '@korrin/design/centredPage';
import { type KeyboardOffset, PaddedKeyboardAvoidingView, typingScroll } from '@korrin/design/KeyboardRoom';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { memo, type ReactElement, type ReactNode } from 'react';
import {
  ScrollView,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

/**
 * `disableVerticalOffset` is for the wrapper, so it's taken out before the other props reach the
 * `ScrollView`.
 */
export const KvoKeyboardAwareScrollView = ({
  disableVerticalOffset,
  ...props
}: ScrollViewProps & KeyboardOffset) => (
  <PaddedKeyboardAvoidingView disableVerticalOffset={disableVerticalOffset}>
    <ScrollView {...props} />
  </PaddedKeyboardAvoidingView>
);

/**
 * `style` is left out because the view builds its own; callers use `screenStyles`.
 */
interface FullScreenContainerViewProps extends Omit<ScrollViewProps, 'style'>, KeyboardOffset {
  children?: ReactNode;
  screenStyles?: StyleProp<ViewStyle>;
  /**
   * `contentContainerStyle` and the two keyboard settings have an effect only when this is set.
   */
  withScroll?: boolean;
  ignoreKeyboardAvoiding?: boolean;
  defaultMargins?: boolean;
  defaultPadding?: boolean;
  /** For tables, maps and charts: the content fills the whole width of a wide window. */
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
  // Later entries win: with `defaultPadding`, a `padding` in `screenStyles` is replaced by the
  // default, while `flex: 1` can be overridden.
  const style = [
    styles.fill,
    screenStyles,
    defaultMargins && styles.defaultMargins,
    defaultPadding && styles.defaultPadding,
  ];
  if (!withScroll) return <View {...props} {...(fullWidth ? { style } : centredPage(style))} />;

  // The caller's props come after `typingScroll` and can override it. `style` and
  // `contentContainerStyle` come last, so the merged versions are the ones used.
  const scrollProps: ScrollViewProps = {
    ...typingScroll,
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
  /**
   * Without a footer the bar is left out altogether, hairline included.
   */
  footer?: ReactElement | null;
  /** For a footer that centres its own content. */
  wideFooter?: boolean;
}

/** A screen with a bar at its foot, below a hairline. */
export const ContainerWithFooter = memo(({ container, footer, wideFooter }: ContainerWithFooterProps) => {
  const { border } = useThemeColors();
  // The colour depends on the current theme, so it can't be part of the static style sheet.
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
