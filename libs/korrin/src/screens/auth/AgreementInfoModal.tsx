/*
 * Shows the terms in a modal card whose accept button stays disabled until the reader nears the
 * end. `TermsDocument` reports its scroll events to `onScroll`, which enables the button once and
 * leaves it enabled. Accepting goes straight to the parent's `onPress`, while each way of closing
 * goes through `close`, which locks the button again. The parent owns `visible`, so neither
 * callback hides the modal unless the parent changes that prop.
 */
import { KvoText } from '@korrin/components/KvoText';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { sizeSelect } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useState } from 'react';
import {
  Modal,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { onDemand } from '../onDemand';

/**
 * The import sits inside a function, so the terms aren't loaded together with this module.
 */
const TermsDocument = onDemand(() => import('./terms/TermsDocument'));

/** The distance from the end, in pixels, at which a document counts as read. */
const END_MARGIN = 50;

interface AgreementInfoModalProps {
  visible: boolean;
  title: string;
  buttonText: string;
  /** Called when the user accepts the terms. */
  onPress: () => void;
  /**
   * Called when the user leaves without accepting, by the cross or by the system's request to
   * close.
   */
  onExit: () => void;
}

export const ExitButton = ({ onExit }: { onExit: () => void }) => (
  <View style={styles.exit}>
    <TavrinIcon
      name="close"
      size="s"
      color={LEGACY_COLORS.secondaryButton}
      onPress={onExit}
      testID="AGREEMENT_MODAL.CANCEL"
      accessibilityLabel={I18n.t('CLOSE')}
    />
  </View>
);

/**
 * Three quarters of the window's height, with a width that depends on the platform. The web fills
 * the available width up to 600. Elsewhere an extra-large screen gets 60%, so 1000 becomes 600,
 * and smaller ones get the full width less a margin on both sides.
 */
const cardSize = (width: number, height: number): ViewStyle => {
  const size: ViewStyle = { height: height * 0.75 };
  if (isWeb()) return { ...size, width: '100%', maxWidth: 600 };
  const isTall = sizeSelect({ default: false, extraLarge: true });
  return { ...size, width: isTall ? width * 0.6 : width - 2 * SPACING.default };
};

/** The terms. The user can accept them after scrolling to their end. */
const AgreementInfoModal = ({ visible, title, buttonText, onPress, onExit }: AgreementInfoModalProps) => {
  const [buttonDisabled, setButtonDisabled] = useState(true);
  const { navigation, text, border } = useThemeColors();
  const { width, height } = useWindowDimensions();

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { layoutMeasurement, contentOffset, contentSize } = nativeEvent;
    // The bottom edge of the visible part, compared with the end of the content. With a view 500
    // high and a content of 2000, the button is enabled from an offset of 1450, since 500 + 1450
    // reaches 2000 - 50.
    const isAtEnd = layoutMeasurement.height + contentOffset.y >= contentSize.height - END_MARGIN;
    // Scrolling back up doesn't disable the button, and later scroll events set no state.
    if (buttonDisabled && isAtEnd) setButtonDisabled(false);
  };
  // A parent that only toggles `visible` keeps this component and its state, so the button has to
  // be locked by hand. Otherwise it would still be enabled when the terms are opened again.
  const close = () => {
    setButtonDisabled(true);
    onExit();
  };

  return (
    <Modal transparent visible={visible} animationType="fade" onRequestClose={close}>
      <View style={styles.overlay}>
        <View
          style={[styles.card, cardSize(width, height), { backgroundColor: navigation.backgroundPrimary }]}
        >
          <View style={[styles.titleRow, { borderColor: border.borderColor }]}>
            <KvoText textStyle="subheading" accessibilityRole="header" screenStyles={text.heading}>
              {title}
            </KvoText>
            <ExitButton onExit={close} />
          </View>
          <TermsDocument onScroll={onScroll} />
          <View style={styles.buttonRow}>
            <RoundedButton testID="AGREEMENT_MODAL.BUTTON" disabled={buttonDisabled} onPress={onPress}>
              {buttonText}
            </RoundedButton>
          </View>
        </View>
      </View>
    </Modal>
  );
};

const styles = StyleSheet.create({
  overlay: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: SPACING.default,
    backgroundColor: LEGACY_COLORS.modalBackgroundColor,
  },
  card: { borderRadius: 6 },
  titleRow: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: SPACING.default,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  exit: { alignItems: 'flex-end' },
  buttonRow: { paddingHorizontal: SPACING.default, paddingVertical: SPACING.small },
});

export default AgreementInfoModal;
