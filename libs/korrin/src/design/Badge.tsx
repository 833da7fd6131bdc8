/*
 * Draws counters, dots and status marks, and places them on the corner of other content. The
 * variants with children hand their mark to one shared frame, which measures it and moves it by
 * half its size. While `badgeVisible` is false or missing, the children are still rendered and
 * just the mark is left out. The variants are exported together as one object.
 */
import type { ColorTokenName } from '@korrin/tokens/semanticColors';
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import {
  Alert,
  type AlertProps,
  Status as StatusGlyph,
  type StatusProps as StatusGlyphProps,
} from './Status';
import { Text } from './Text';
import { getColorFromTokenName, useTheme } from './theme';

/**
 * `satisfies` checks the token names but keeps the exact keys, from which `CounterStatus` is
 * derived. A new status also needs a place in `severities`, or `StackedCounter` would neither show
 * nor count it.
 */
const counterColors = {
  general: { fill: 'control.bg.medium.disabled', text: 'default.text.base' },
  positive: { fill: 'positive.bg.base', text: 'positive.textIn.base' },
  warning: { fill: 'warning.bg.base', text: 'warning.textIn.base' },
  negative: { fill: 'negative.bg.base', text: 'negative.textIn.base' },
} satisfies Record<string, { fill: ColorTokenName; text: ColorTokenName }>;

type CounterStatus = keyof typeof counterColors;

interface CounterProps {
  value?: number;
  status?: CounterStatus;
  testID?: string;
}

/**
 * Shows numbers up to 99 as they are and larger ones as "99+". Zero is shown too, while a missing
 * value leaves an empty pill of the minimum width. The outer row keeps the pill from stretching to
 * the width of its parent.
 */
export const Counter = ({ value, status = 'general', testID }: CounterProps) => {
  const theme = useTheme();
  const { fill, text } = counterColors[status];
  return (
    <View style={{ flexDirection: 'row' }}>
      <View
        testID={testID}
        style={{
          alignItems: 'center',
          justifyContent: 'center',
          minWidth: 23,
          gap: 4,
          paddingHorizontal: theme.SizeInputPaddingHorizSmRare,
          borderWidth: theme.SizeStrokeStrong,
          borderColor: theme.color.default.bg.weak.base,
          borderRadius: theme.SizeRadiusBorderLg,
          backgroundColor: getColorFromTokenName(fill, theme),
        }}
      >
        <Text size="p4" weight="semiBold" color={text}>
          {value !== undefined && value > 99 ? '99+' : value}
        </Text>
      </View>
    </View>
  );
};

/**
 * From the least to the most serious. Later pills are drawn over earlier ones, so this order
 * decides which one is in front.
 */
const severities: readonly CounterStatus[] = ['general', 'positive', 'warning', 'negative'];
/**
 * How far each further pill is shifted to the left, so that an edge of the one behind it stays
 * visible.
 */
const PEEK = 5;

interface StackedCounterProps extends Partial<Record<CounterStatus, number>> {
  testID?: string;
}

/** Shows a pill for each status that occurs, the most serious one in front. Every pill contains the total. */
export const StackedCounter = ({ testID, ...counts }: StackedCounterProps) => {
  // Statuses with a missing count or a count of zero get no pill. If none is left, the view stays
  // empty.
  const shown = severities.filter((status) => (counts[status] ?? 0) > 0);
  // For `{ positive: 3, negative: 2 }` the total is 5, and both pills show it. The positive pill
  // lies in the normal flow behind 5 points of padding, and the negative one is placed 5 points
  // from the right edge, so it covers the other and fills the padding.
  const total = severities.reduce((sum, status) => sum + (counts[status] ?? 0), 0);
  return (
    <View
      testID={testID}
      style={{ alignSelf: 'flex-start', paddingLeft: PEEK * Math.max(0, shown.length - 1) }}
    >
      {shown.map((status, index) => (
        <View key={status} style={index > 0 && { position: 'absolute', right: PEEK * index }}>
          <Counter value={total} status={status} />
        </View>
      ))}
    </View>
  );
};

interface FloatingProps {
  badge?: ReactNode;
  children?: ReactNode;
  testID?: string;
}

/** Centres a badge on the top right corner of its children. */
export const Floating = ({ badge, children, testID }: FloatingProps) => {
  // The size is unknown until the first layout, so the badge is transparent until then and doesn't
  // jump into place. A badge of 40 by 20 is then moved 20 to the right and 10 up, which puts its
  // centre on the corner. It takes no touches, so the children below can still be pressed.
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  return (
    <View testID={testID} style={{ flexDirection: 'row', alignItems: 'flex-start' }}>
      <View style={{ flexShrink: 1 }}>
        {children}
        <View
          onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}
          style={{
            position: 'absolute',
            right: -width / 2,
            top: -height / 2,
            opacity: width && height ? 1 : 0,
            pointerEvents: 'none',
          }}
        >
          {badge}
        </View>
      </View>
    </View>
  );
};

/**
 * The border has the colour of the weak default background, which sets the dot apart from what it
 * covers.
 */
const DotMark = ({ testID }: { testID?: string }) => {
  const theme = useTheme();
  return (
    <View
      testID={testID}
      style={{
        width: 10,
        height: 10,
        borderWidth: theme.SizeStrokeStrong,
        borderColor: theme.color.default.bg.weak.base,
        borderRadius: theme.SizeRadiusBorderMd,
        backgroundColor: theme.color.negative.icon.base,
      }}
    />
  );
};

interface BadgeProps {
  badgeVisible?: boolean;
  children?: ReactNode;
  /**
   * Goes to the mark and not to the frame around the children, so a search for it finds nothing
   * while the badge is hidden.
   */
  testID?: string;
}

export const Dot = ({ badgeVisible, children, testID }: BadgeProps) => (
  <Floating badge={badgeVisible && <DotMark testID={testID} />}>{children}</Floating>
);

/**
 * A counter on the corner, with the colours of `negative` whatever the value is. The limit of
 * "99+" applies here too.
 */
const Notifier = ({ badgeVisible, value, children, testID }: BadgeProps & { value?: number }) => (
  <Floating badge={badgeVisible && <Counter value={value} status="negative" testID={testID} />}>
    {children}
  </Floating>
);

/**
 * Draws the bordered `Alert`. The `Status` component from the other module is imported as
 * `StatusGlyph` because this one takes its name; `GeneralStatus` below draws that one.
 */
export const Status = ({
  badgeVisible,
  status,
  size,
  children,
  testID,
}: BadgeProps & Pick<AlertProps, 'status' | 'size'>) => (
  <Floating badge={badgeVisible && <Alert bordered status={status} size={size} testID={testID} />}>
    {children}
  </Floating>
);

export const GeneralStatus = ({
  badgeVisible,
  status,
  size,
  children,
  testID,
}: BadgeProps & Pick<StatusGlyphProps, 'status' | 'size'>) => (
  <Floating badge={badgeVisible && <StatusGlyph status={status} size={size} testID={testID} />}>
    {children}
  </Floating>
);

export const Badge = { Counter, StackedCounter, Dot, Notifier, Status, GeneralStatus };
