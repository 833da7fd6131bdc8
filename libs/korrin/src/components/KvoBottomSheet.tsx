/*
 * Draws a sheet that slides up from the bottom edge, together with a header row that callers can
 * return from `renderHeader`. No prop opens or closes the sheet later on: its owner moves it
 * through `sheetRef` and learns through `onClose` that it has closed. The only state kept here is
 * whether the sheet stands at full height, which decides its corners and its handle.
 */
import BottomSheet, {
  BottomSheetBackdrop,
  type BottomSheetBackdropProps,
  BottomSheetView,
} from '@gorhom/bottom-sheet';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { BUTTON_SIZING, SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { type ReactElement, type ReactNode, type Ref, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { KvoText } from './KvoText';
import { TavrinIcon } from './TavrinIcon';

export interface KvoBottomSheetProps {
  sheetRef?: Ref<BottomSheet>;
  /**
   * An index into `snapPoints`; -1 mounts the sheet closed.
   */
  initialSnapIndex?: number;
  /** Heights in points or percentages; without them the sheet is as high as its content. */
  snapPoints?: (string | number)[];
  renderHeader?: () => ReactElement;
  children?: ReactNode;
  onClose?: () => void;
  showHandleIndicator?: boolean;
  showBackdrop?: boolean;
}

/**
 * Visible from the lowest snap point on and gone at -1, when the sheet is closed. With the
 * library's default indices, a sheet with a single snap point would never show it.
 */
const Backdrop = (props: BottomSheetBackdropProps) => (
  <BottomSheetBackdrop {...props} appearsOnIndex={0} disappearsOnIndex={-1} enableTouchThrough />
);

export const KvoBottomSheet = ({
  sheetRef,
  initialSnapIndex,
  snapPoints,
  renderHeader,
  children,
  onClose,
  showHandleIndicator = true,
  showBackdrop = false,
}: KvoBottomSheetProps) => {
  // True only while the current snap point is exactly the string '100%'. With ['50%', '100%'],
  // index 1 gives true and index 0 gives false. Closing reports -1, which finds no snap point and
  // resets it to false.
  const [isFullyOpen, setIsFullyOpen] = useState(false);
  const { navigation, border } = useThemeColors();
  const backgroundColor = navigation.backgroundPrimary;
  const cornerRadius = isFullyOpen ? 0 : SPACING.small;
  // Shared by the background and the handle: the handle paints its own background, so square
  // corners there would cover the rounded ones beneath.
  const corners = { borderTopLeftRadius: cornerRadius, borderTopRightRadius: cornerRadius };
  // With `snapPoints`, this goes straight into the sheet, whose height is already known. Without
  // them, `BottomSheetView` has to wrap it, because it measures the content for the dynamic
  // sizing.
  const content = (
    <>
      {renderHeader?.()}
      {children}
    </>
  );
  return (
    <BottomSheet
      ref={sheetRef}
      index={initialSnapIndex}
      snapPoints={snapPoints}
      enableDynamicSizing={!snapPoints}
      enablePanDownToClose
      enableContentPanningGesture
      onClose={onClose}
      onChange={(index) => setIsFullyOpen(snapPoints?.[index] === '100%')}
      backdropComponent={showBackdrop ? Backdrop : undefined}
      style={styles.shadow}
      // On a dark page, the shadow alone shows no edge, so add a line. The handle would cover a normal border.
      backgroundStyle={[{ backgroundColor, boxShadow: `0 0 0 1px ${border.borderColor}` }, corners]}
      handleStyle={[{ backgroundColor }, corners]}
      handleIndicatorStyle={{
        backgroundColor:
          isFullyOpen || !showHandleIndicator ? LEGACY_COLORS.fullTransparent : LEGACY_COLORS.othergrey,
      }}
    >
      {snapPoints ? content : <BottomSheetView>{content}</BottomSheetView>}
    </BottomSheet>
  );
};

interface KvoBottomSheetHeaderProps {
  /**
   * The header closes nothing itself; the handler has to close the sheet.
   */
  onClosePress?: () => void;
  title?: string;
  headerRight?: ReactNode;
}

export const KvoBottomSheetHeader = ({ onClosePress, title, headerRight }: KvoBottomSheetHeaderProps) => {
  const { utilityBar, closeButton } = useThemeColors();
  return (
    <View style={styles.header}>
      <View style={styles.headerLeft}>
        <TavrinIcon
          name="close-thin"
          size={BUTTON_SIZING.width.narrow}
          color={utilityBar?.color ?? closeButton}
          onPress={onClosePress}
          accessibilityLabel={I18n.t('CLOSE')}
        />
      </View>
      <KvoText>{title}</KvoText>
      <View style={styles.headerRight}>{headerRight}</View>
    </View>
  );
};

/**
 * Both sides of the header take `flex: 1`, so the title stays centred even when `headerRight` is
 * empty.
 */
const styles = StyleSheet.create({
  shadow: {
    shadowColor: LEGACY_COLORS.blackBackground,
    shadowOpacity: 0.5,
    shadowOffset: { width: 0, height: SPACING.meager - 1 },
    shadowRadius: SPACING.meager,
    elevation: SPACING.extraLarge,
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingBottom: SPACING.medium,
  },
  headerLeft: {
    flex: 1,
    alignItems: 'flex-start',
    paddingStart: SPACING.medium,
    minWidth: SPACING.medium,
  },
  headerRight: { flex: 1, alignItems: 'flex-end', minWidth: SPACING.medium },
});

export default KvoBottomSheet;
