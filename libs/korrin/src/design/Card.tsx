/*
 * Draws a card as a bordered frame with optional press handling, an accent strip, a label above it
 * and loading placeholders. Layout props pass through the flex mapper, what it leaves goes to the
 * spacing mapper, and what that leaves reaches the PressArea. Whether there is a press handler
 * also decides how cards and wells are drawn. Loading recognises the header and the content by
 * component identity among the card's direct children.
 */
import { isWeb } from '@korrin/platform/build';
import type { QuellonTheme } from '@korrin/tokens/themes';
import { Children, Fragment, isValidElement, type ReactNode } from 'react';
import type { PressableProps, ViewStyle } from 'react-native';
import { View } from 'react-native';
import { Box, type FlexStyle, mapFlexPropsToStyle, mapSpacingPropsToStyles, type SpacingStyle } from './Box';
import { Loader, type SkeletonLoaderProps } from './Loader';
import { PressArea } from './PressArea';
import { ShiftBy } from './Screen';
import { Heading, Text } from './Text';
import { useTheme } from './theme';
import { type AnalyticsConfig, useAnalytics } from './useAnalytics';

type OnPress = Exclude<PressableProps['onPress'], null>;

/**
 * Returns undefined when there is no onPress, and callers rely on that: Well then renders a plain
 * View, and the card gets its flat look.
 */
const usePress = (onPress: OnPress, analytics: AnalyticsConfig | undefined): OnPress => {
  // This hook must run before the early return, so that the order of hooks stays the same when
  // onPress comes or goes between renders.
  const log = useAnalytics(analytics);
  if (!onPress) return undefined;
  return (event) => {
    log('onPress');
    onPress(event);
  };
};

export interface CardHeaderProps {
  title?: string;
  subTitle?: string;
  description?: string;
  leftAccessory?: ReactNode;
  rightAccessory?: ReactNode;
}

export const Header = ({ title, subTitle, description, leftAccessory, rightAccessory }: CardHeaderProps) => (
  <Box flexDirection="row" alignItems="center" gap="sm">
    {leftAccessory}
    <Box flex={1}>
      {/* The subtitle moves below the title if there is no room beside it. */}
      <Box flexDirection="row" flexWrap="wrap" alignItems="flex-end" gap="2xs">
        <Heading size="h3">{title}</Heading>
        {subTitle ? (
          <Box maxWidth="100%">
            <ShiftBy y={isWeb() ? -1 : 0}>
              <Text size="p2" color="light">
                {subTitle}
              </Text>
            </ShiftBy>
          </Box>
        ) : null}
      </Box>
      {description ? (
        <Text size="p2" color="light">
          {description}
        </Text>
      ) : null}
    </Box>
    {rightAccessory}
  </Box>
);

/**
 * Takes the props of the real header but uses them as flags, so a placeholder appears just for the
 * parts that the header will show. The subtitle gets none, because it normally shares the title's
 * row.
 */
export const HeaderLoading = ({ title, description, leftAccessory, rightAccessory }: CardHeaderProps) => (
  <Box flexDirection="row" alignItems="center" gap="sm">
    {leftAccessory ? <Loader.Skeleton height="medium" width={25} /> : null}
    <Box flex={1} gap="2xs">
      {title ? <Loader.Skeleton height="medium" color="strong" /> : null}
      {description ? <Loader.Skeleton height="small" /> : null}
    </Box>
    {rightAccessory ? <Loader.Skeleton height="medium" width={25} /> : null}
  </Box>
);

export interface CardWellProps extends FlexStyle, SpacingStyle {
  children?: ReactNode;
  onPress?: OnPress;
  analytics?: AnalyticsConfig;
}

export const Well = ({ children, onPress, analytics, ...props }: CardWellProps) => {
  const theme = useTheme();
  const press = usePress(onPress, analytics);
  // The order matters: the spacing mapper works on what the flex mapper left over.
  const flex = mapFlexPropsToStyle(props);
  const spacing = mapSpacingPropsToStyles(flex.rest, theme);
  // The mapped props are spread last, so a caller's value replaces a default with the same key.
  const style = {
    backgroundColor: theme.color.default.bg.medium.base,
    paddingVertical: theme.SizeContainPadding2xs,
    paddingHorizontal: theme.SizeContainPaddingXs,
    borderRadius: theme.SizeRadiusBorderSm,
    ...flex.style,
    ...spacing.style,
  };
  return press ? (
    <PressArea onPress={press} style={style}>
      {children}
    </PressArea>
  ) : (
    <View style={style}>{children}</View>
  );
};

interface LoadingProps {
  loading?: boolean;
  loadingContentHeight?: SkeletonLoaderProps['height'];
  loadingContentComponent?: ReactNode;
}

/**
 * Element types that count as the card's content. Box is listed because Card.Content is Box
 * itself. A component that merely renders one of these does not match.
 */
const contentKinds: readonly unknown[] = [Box, Well, Fragment];

/** While loading, shows placeholders for the header and the content, and leaves out all other children. */
export const useLoadingHandler = (
  children: ReactNode,
  { loading, loadingContentHeight, loadingContentComponent }: LoadingProps,
): ReactNode => {
  // No hooks are called in this function, so returning early here is harmless to hook order.
  if (!loading) return children;
  // toArray drops null, undefined and booleans and gives elements keys, but it does not open
  // fragments. A Header inside a Fragment is therefore replaced together with it, as content.
  const parts = Children.toArray(children);
  // Takes the first match. For the children Header, Box, Well the result is a header placeholder,
  // one content placeholder in place of the Box, and null for the Well.
  const content = parts.find((part) => isValidElement(part) && contentKinds.includes(part.type));
  return parts.map((part) => {
    if (isValidElement<CardHeaderProps>(part) && part.type === Header) {
      return <HeaderLoading key={part.key} {...part.props} />;
    }
    // Compares by reference, so a second content block is left out too. If nothing matched,
    // content is undefined and no content placeholder is shown.
    if (part !== content) return null;
    return (
      <Fragment key="content">
        {loadingContentComponent ?? <Loader.Skeleton height={loadingContentHeight} />}
      </Fragment>
    );
  });
};

/**
 * Maps the accent names of the card's API to the keys of the theme's colours. The const assertion
 * keeps the values as literal types, so that they can index theme.color.
 */
const accents = {
  informational: 'info',
  positive: 'positive',
  warning: 'warning',
  negative: 'negative',
} as const;

export interface CardProps
  extends FlexStyle,
    SpacingStyle,
    LoadingProps,
    Omit<PressableProps, 'style' | 'children' | 'onPress'> {
  children?: ReactNode;
  accent?: keyof typeof accents;
  label?: string;
  onPress?: OnPress;
  analytics?: AnalyticsConfig;
}

/**
 * A raised card swaps its visible border for a shadow. The border turns transparent but keeps its
 * width, so the content sits at the same place in both looks.
 */
const cardStyle = (theme: QuellonTheme, isRaised: boolean): ViewStyle => ({
  gap: 5,
  backgroundColor: theme.color.control.bg.weak.base,
  padding: theme.SizeContainPaddingMd,
  borderWidth: theme.SizeContainBorderStroke,
  borderRadius: theme.SizeContainBorderRadius,
  borderColor: isRaised ? 'transparent' : theme.color.control.border.weak.base,
  ...(isRaised && { boxShadow: '2px 2px 8px rgba(0, 0, 0, 0.07)' }),
});

const CardFrame = ({
  children,
  accent,
  label,
  onPress,
  analytics,
  loading,
  loadingContentHeight,
  loadingContentComponent,
  ...props
}: CardProps) => {
  const theme = useTheme();
  const press = usePress(onPress, analytics);
  const body = useLoadingHandler(children, { loading, loadingContentHeight, loadingContentComponent });
  const flex = mapFlexPropsToStyle(props);
  const spacing = mapSpacingPropsToStyles(flex.rest, theme);
  // The leftover props come first, so that they cannot replace the wrapped onPress or the merged
  // style. The strip is positioned absolutely, which takes it out of the padding and the gap.
  // Without an accent it has no background colour and stays invisible.
  const card = (
    <PressArea
      {...spacing.rest}
      onPress={press}
      style={{ ...cardStyle(theme, Boolean(press)), ...flex.style, ...spacing.style }}
    >
      <View
        style={{
          position: 'absolute',
          top: 0,
          left: 0,
          right: 0,
          height: 6,
          borderTopLeftRadius: theme.SizeContainBorderRadius,
          borderTopRightRadius: theme.SizeContainBorderRadius,
          backgroundColor: accent && theme.color[accents[accent]]?.border.base,
        }}
      />
      {body}
    </PressArea>
  );
  // With a label, the flex and spacing props still apply to the card itself, not to the box around
  // both.
  if (!label) return card;
  return (
    <Box gap="xs">
      <Box paddingLeft="sm">
        <Heading size="h4">{label}</Heading>
      </Box>
      {card}
    </Box>
  );
};

/**
 * Object.assign adds the parts to CardFrame itself and returns it, so Card and CardFrame are the
 * same component.
 */
export const Card = Object.assign(CardFrame, { Content: Box, Header, Well });
