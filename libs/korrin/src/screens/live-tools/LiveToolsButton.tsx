/*
 * Draws one tool of a card as a pressable icon with its caption. The icon and the text share one
 * pressable, so a press on either counts, and a disabled button is both dimmed and deaf to
 * presses.
 */
import { KvoText } from '@korrin/components/KvoText';
import PressableOpacity from '@korrin/components/PressableOpacity';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { DISABLED_OPACITY, SPACING } from '@korrin/domain/constants';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';

interface LiveToolsButtonProps {
  /** The name of the icon. */
  name: string;
  /**
   * Serves as the visible caption and as the accessibility label, so both name the button alike.
   */
  label: string;
  onPress?: () => void;
  /**
   * Defaults to true, so that a caller only passes it for a tool that can be unavailable.
   */
  enabled?: boolean;
}

/** A round icon above its caption. Pressing either of them opens a tool. */
export const LiveToolsButton = ({ name, label, onPress, enabled = true }: LiveToolsButtonProps) => (
  <View style={[styles.place, !enabled && styles.disabled]}>
    <PressableOpacity disabled={!enabled} onPress={onPress} accessibilityLabel={label} style={styles.button}>
      <TavrinIcon name={name} size="m" color={LEGACY_COLORS.whiteText} containerStyle={styles.circle} />
      <KvoText textStyle="smallSecondary" screenStyles={styles.label}>
        {label}
      </KvoText>
    </PressableOpacity>
  </View>
);

/**
 * The radius is half of this, 20 for a side of 40, which makes the square a circle.
 */
const CIRCLE = 40;

const styles = StyleSheet.create({
  place: { flex: 1 },
  button: { alignItems: 'center' },
  disabled: { opacity: DISABLED_OPACITY },
  circle: {
    width: CIRCLE,
    height: CIRCLE,
    borderRadius: CIRCLE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: LEGACY_COLORS.primaryButton,
  },
  label: { textAlign: 'center', marginTop: SPACING.small },
});

export default LiveToolsButton;
