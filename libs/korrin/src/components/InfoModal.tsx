/*
 * Draws its children in a scrolling card inside a native `Modal`, with a backdrop that fills the
 * window. The caller owns `visible`: the Close button, the backdrop and the system's request to
 * close only report through `onExit`. While it's visible, two effects cover the sheets and move
 * the focus to the card, and what they return goes to React as their cleanup.
 */
import { coverSheets } from '@korrin/design/BottomSheet/closeRequests';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { PressSurface } from '@korrin/design/PressSurface';
import { takeFocus } from '@korrin/design/windowFocus';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { isWeb, platformSelect } from '@korrin/platform/build';
import { sizeSelect } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { type ReactNode, useEffect, useRef } from 'react';
import {
  KeyboardAvoidingView,
  Modal,
  ScrollView,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { TavrinIcon } from './TavrinIcon';

export interface InfoModalProps {
  visible?: boolean;
  /** Without it, the modal has no Close button, and a press beside the card does nothing. */
  onExit?: (() => void) | null;
  screenStyles?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The largest height of the card, as part of the window's. Higher content scrolls, so that its last buttons stay reachable. */
const LARGEST_SHARE = 0.95;

/**
 * On the web the card fills the line up to 600 and is centred. Elsewhere the extra large size gets
 * 60% of the window, so a window 1000 wide gives a card 600 wide, and smaller sizes only get side
 * margins.
 */
const cardWidth = (windowWidth: number): ViewStyle => {
  if (isWeb()) return { width: '100%', maxWidth: 600, marginHorizontal: 'auto' };
  const isTall = sizeSelect({ default: false, extraLarge: true });
  return isTall ? { width: windowWidth * 0.6, alignSelf: 'center' } : { marginHorizontal: SPACING.default };
};

/** A card over the dimmed screen. A press beside the card calls `onExit`. */
export const InfoModal = ({ visible, onExit, screenStyles, children }: InfoModalProps) => {
  const { modal } = useThemeColors();
  // Follows the window, so turning the device recalculates the card's width and its height limit.
  // A window 800 high allows a card of 800 * 0.95 = 760.
  const { width, height } = useWindowDimensions();
  const card = useRef<View>(null);
  // Depends on `visible` alone, so a new `onExit` from the caller's render doesn't run it again.
  useEffect(() => (visible ? coverSheets() : undefined), [visible]);
  // Runs once for each opening. If it ran at every render, it could take the focus from a field in
  // the card while the user types.
  useEffect(() => (visible ? takeFocus(card.current) : undefined), [visible]);
  // Hiding removes the whole tree, so state inside the children is lost between openings. The
  // hooks above have to run before this return.
  if (!visible) return null;
  // `keyboardShouldPersistTaps` lets a button in the card react to the first tap while the
  // keyboard is open. Without it, that tap would only close the keyboard.
  return (
    <Modal transparent visible animationType="fade" onRequestClose={() => onExit?.()}>
      <View style={[styles.overlay, screenStyles]}>
        <KeyboardAvoidingView
          enabled
          behavior="position"
          style={styles.avoiding}
          contentContainerStyle={styles.besideCard}
          pointerEvents="box-none"
        >
          <View
            ref={card}
            style={[
              styles.card,
              !onExit && styles.withoutExit,
              cardWidth(width),
              { backgroundColor: modal.background, maxHeight: height * LARGEST_SHARE },
            ]}
          >
            {onExit && (
              <View style={styles.closeLine}>
                <TavrinIcon
                  name="close"
                  size="s"
                  color={LEGACY_COLORS.secondaryButton}
                  onPress={onExit}
                  testID="INFO_MODAL.CANCEL"
                  accessibilityLabel={I18n.t('CLOSE')}
                />
              </View>
            )}
            <ScrollView
              style={styles.scroll}
              contentContainerStyle={styles.content}
              keyboardShouldPersistTaps="handled"
              alwaysBounceVertical={false}
            >
              {children}
            </ScrollView>
          </View>
        </KeyboardAvoidingView>
        {/* Drawn behind the card, but after it in the order of the Tab key. */}
        <PressSurface style={styles.backdrop} onPress={onExit} />
      </View>
    </Modal>
  );
};

/**
 * `flexGrow: 0` keeps the card as low as its content, and the scroll view shrinks once the card
 * reaches its height limit. `withoutExit` adds top padding where the Close line would be.
 */
const styles = StyleSheet.create({
  overlay: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: LEGACY_COLORS.modalBackgroundColor,
  },
  backdrop: { ...StyleSheet.absoluteFill, zIndex: 0 },
  avoiding: {
    zIndex: 1,
    alignSelf: 'stretch',
    paddingHorizontal: platformSelect({ web: SPACING.default, mobile: 0 }),
  },
  // Presses beside the card are meant for the backdrop.
  besideCard: { pointerEvents: 'box-none' },
  card: { paddingTop: SPACING.small, borderRadius: 6 },
  withoutExit: { paddingTop: SPACING.extraLarge },
  closeLine: { flexDirection: 'row', justifyContent: 'flex-end', paddingHorizontal: SPACING.default },
  scroll: { flexGrow: 0 },
  content: { paddingBottom: SPACING.default, paddingHorizontal: SPACING.default },
});

export default InfoModal;
