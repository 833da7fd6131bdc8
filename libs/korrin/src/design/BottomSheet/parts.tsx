/*
 * Building blocks for the inside of a sheet: a header with a title and up to two actions, a padded
 * box, and two scrolling containers. The header and the list read SheetContext, which
 * ContentWrapper fills, to name the sheet and to choose a height. The scrolling parts use the
 * sheet library's own scroll components, so that dragging the content and dragging the sheet work
 * together.
 */
import { BottomSheetScrollView, useBottomSheetScrollableCreator } from '@gorhom/bottom-sheet';
import { I18n } from '@korrin/i18n/translator';
import { type ReactNode, useContext, useState } from 'react';
import { Pressable, useWindowDimensions, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Box } from '../Box';
import { FlashList, type FlashListProps } from '../List/FlashList';
import { ShiftBy } from '../Screen';
import { Heading, Text } from '../Text';
import { SheetContext, useSafeSafeAreaInsets } from './shared';

const BOTTOM_PADDING = 15;

const HeaderAction = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    hitSlop={8}
    onPress={onPress}
    style={({ pressed }) => ({ opacity: pressed ? 0.4 : 1 })}
  >
    <Box paddingBottom="sm">
      <Text size="p1" color="interact.text.base" selectable={false}>
        {label}
      </Text>
    </Box>
  </Pressable>
);

/**
 * An action shows only if its press handler is given; a label alone shows nothing. Without a
 * label, a translated default is used.
 */
export interface BottomSheetHeaderProps {
  title?: string;
  cancelLabel?: string;
  onCancelPress?: () => void;
  resetLabel?: string;
  onResetPress?: () => void;
}

/** In a narrower window, the title doesn't fit between the actions. Measured at the default font size. */
const LEAST_WIDTH = 300;

export const Header = ({
  title,
  cancelLabel,
  onCancelPress,
  resetLabel,
  onResetPress,
}: BottomSheetHeaderProps) => {
  // ContentWrapper refers to this id in aria-labelledby, so the heading must carry it for the
  // sheet to have a name.
  const { titleId } = useContext(SheetContext);
  const { width, fontScale } = useWindowDimensions();
  // Larger text counts as a narrower window: 390 at a font scale of 1.5 is 260, which is below
  // 300, so the title gets its own line above the actions.
  const isNarrow = width / fontScale < LEAST_WIDTH;
  // Equal widths on both sides keep the title centred even when one action is missing.
  const sideWidth = isNarrow ? undefined : 80;
  const heading = (
    <Box flex={isNarrow ? undefined : 1} paddingBottom="sm">
      {/* Moves the title down to the baseline of the actions, whose text is smaller. */}
      <ShiftBy y={4}>
        <Heading id={titleId} size="h2" textAlign="center">
          {title}
        </Heading>
      </ShiftBy>
    </Box>
  );
  return (
    <Box paddingHorizontal="sm" bottomDividerBorder>
      {isNarrow && heading}
      <Box flexDirection="row" alignItems="flex-end" justifyContent="space-between">
        <Box width={sideWidth} alignItems="flex-start">
          {onCancelPress && (
            <HeaderAction label={cancelLabel ?? I18n.t('SORT_FILTER.CANCEL')} onPress={onCancelPress} />
          )}
        </Box>
        {!isNarrow && heading}
        <Box width={sideWidth} alignItems="flex-end">
          {onResetPress && (
            <HeaderAction label={resetLabel ?? I18n.t('SORT_FILTER.RESET')} onPress={onResetPress} />
          )}
        </Box>
      </Box>
    </Box>
  );
};

export const Content = ({ children }: { children?: ReactNode }) => {
  // Without a provider this is null, and the fallback of 15 applies. An inset of 0 is kept as 0.
  const insets = useContext(SafeAreaInsetsContext);
  return (
    <Box padding="sm">
      <View style={{ paddingBottom: insets?.bottom ?? BOTTOM_PADDING }}>{children}</View>
    </Box>
  );
};

export const SheetScrollView = ({
  children,
  addDefaultPadding = false,
}: {
  children?: ReactNode;
  addDefaultPadding?: boolean;
}) => {
  // These insets are all 0, so the bottom padding below comes to 15. It overrides the general
  // padding of 10 or 0 on that side.
  const insets = useSafeSafeAreaInsets();
  return (
    <BottomSheetScrollView
      contentContainerStyle={{
        padding: addDefaultPadding ? 10 : 0,
        paddingBottom: insets.bottom || BOTTOM_PADDING,
      }}
    >
      {children}
    </BottomSheetScrollView>
  );
};

/**
 * Only an estimate for the first layout; the measured content height replaces it.
 */
const ROW_HEIGHT = 47;

/**
 * A `FlashList` only renders the rows that fit. In a sheet as high as its content, it therefore starts with the estimated height
 * of all rows.
 */
export const SheetFlashList = <Item,>(props: FlashListProps<Item>) => {
  // In a content-sized sheet, filling the parent would give no height, so the list sets one. It
  // may still shrink when the wrapper reaches its maximum height.
  const { isContentSized } = useContext(SheetContext);
  // Three rows start at 3 * 47 = 141. Missing and empty data both count as six rows, 282, which
  // leaves the list room to render. Later changes of the data arrive through onContentSizeChange,
  // not here.
  const [height, setHeight] = useState((props.data?.length || 6) * ROW_HEIGHT);
  const renderScrollComponent = useBottomSheetScrollableCreator();
  // The footer that depends on this stands before the spread props, so a caller's own footer
  // replaces it.
  const insets = useContext(SafeAreaInsetsContext);
  return (
    <View style={isContentSized ? { height, flexShrink: 1 } : { flex: 1 }}>
      <FlashList
        // Without a safe-area inset, the last row would touch the bottom edge of the window.
        ListFooterComponent={insets?.bottom ? null : <View style={{ height: 12 }} />}
        {...props}
        safeAreaEdges={['bottom']}
        renderScrollComponent={renderScrollComponent}
        onContentSizeChange={(_, contentHeight) => setHeight(contentHeight)}
      />
    </View>
  );
};
