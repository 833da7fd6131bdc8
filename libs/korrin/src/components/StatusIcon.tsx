/*
 * Draws a status as a dot, or as an icon in the same colour, and lets the dot pulse when a new
 * timestamp arrives. The colour comes from the theme by the status name, and a caller's own icon
 * replaces the dot and never pulses. With a timestamp, the dot is wrapped in a background that
 * runs a two-phase animation and then resets itself for the next one.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import type { CustomGradient } from '@korrin/images/iconProps';
import { isWeb, platformSelect } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { type ComponentType, memo, type ReactNode, useEffect, useRef } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { TavrinIconProps } from './TavrinIcon';

interface LiveBackgroundProps {
  children?: ReactNode;
  /** Each new timestamp causes a pulse. */
  timestamp?: number | null;
}

/**
 * Durations are in milliseconds. The scales multiply a box 1 point wide, so 32 draws a circle 32
 * points across.
 */
const PULSE = { opacity: 0.7, scale: 1, grownScale: 32, growing: 1400, shrinking: 600 };

/** Sends a pulse out from behind its content when fresh data has come. */
export const LiveBackground = ({ children, timestamp }: LiveBackgroundProps) => {
  const opacity = useRef(new Animated.Value(PULSE.opacity)).current;
  const scale = useRef(new Animated.Value(PULSE.scale)).current;
  // The timestamp that pulsed last. It's a ref because changing it must not cause another render.
  const lastPulse = useRef(0);

  useEffect(() => {
    // Without a timestamp there is nothing to announce, and one that has already pulsed must not
    // pulse again.
    if (timestamp === null || timestamp === undefined || timestamp === lastPulse.current) return;
    lastPulse.current = timestamp;
    // Both phases fade to 0. In the second the circle is already invisible, so it shrinks unseen.
    const phase = (toScale: number, duration: number) => {
      const timing = { duration, useNativeDriver: !isWeb() };
      return Animated.parallel([
        Animated.timing(opacity, { ...timing, toValue: 0 }),
        Animated.timing(scale, { ...timing, toValue: toScale }),
      ]);
    };
    // One pulse takes 1400 + 600 = 2000 ms: scale 1 to 32 while opacity goes from 0.7 to 0, then
    // back to scale 1.
    Animated.sequence([phase(PULSE.grownScale, PULSE.growing), phase(PULSE.scale, PULSE.shrinking)]).start(
      () => {
        // The sequence ends with opacity 0, so without this reset the next pulse would stay
        // invisible.
        scale.setValue(PULSE.scale);
        opacity.setValue(PULSE.opacity);
      },
    );
  }, [timestamp, opacity, scale]);

  return (
    <View style={styles.live}>
      <Animated.View style={[styles.pulse, { opacity, transform: [{ scale }] }]} />
      {children}
    </View>
  );
};

/** The props of the icon that is shown instead of the dot. */
interface StatusGlyphProps {
  name: string;
  size?: TavrinIconProps['size'];
  color?: string;
  hasGradient?: boolean;
  customGradient?: CustomGradient;
  containerStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

export interface StatusIconProps {
  customIcon?: { icon: ComponentType<StatusGlyphProps> } & Omit<
    StatusGlyphProps,
    'containerStyle' | 'testID'
  >;
  status?: string | null;
  screenStyles?: StyleProp<ViewStyle>;
  isHollow?: boolean;
  /** When the status was received. Each new time makes the dot pulse. */
  timestamp?: number | null;
  testID?: string;
}

/** A dot in the colour of a status. */
export const StatusIcon = memo(
  ({ customIcon, status, screenStyles, isHollow = false, timestamp, testID }: StatusIconProps) => {
    const { online, offline, alerting, dormant } = useThemeColors().status;
    // A missing or unlisted status gets the colour of `dormant`.
    const known: Record<string, typeof dormant | undefined> = { online, offline, alerting, dormant };
    const { color } = known[status ?? ''] ?? dormant;

    if (customIcon) {
      const { icon: Glyph, ...glyphProps } = customIcon;
      return (
        <Glyph
          {...glyphProps}
          color={glyphProps.color ?? color}
          containerStyle={screenStyles}
          testID={testID}
        />
      );
    }
    // `screenStyles` comes last, so it can override the size and the colours of the dot.
    const dot = (
      <View
        testID={testID}
        style={[
          styles.dot,
          isHollow ? [styles.hollow, { borderColor: color }] : { backgroundColor: color },
          screenStyles,
        ]}
      />
    );
    // A dot that gets its first timestamp is mounted anew inside the background, and that mount
    // already pulses.
    return timestamp ? <LiveBackground timestamp={timestamp}>{dot}</LiveBackground> : dot;
  },
);

const styles = StyleSheet.create({
  live: { alignItems: 'center', justifyContent: 'center' },
  pulse: {
    position: 'absolute',
    width: 1,
    height: 1,
    borderRadius: platformSelect<ViewStyle['borderRadius']>({ web: '50%', mobile: 64 }),
    backgroundColor: LEGACY_COLORS.primaryButton,
  },
  dot: { width: SPACING.medium, height: SPACING.medium, borderRadius: SPACING.medium / 2 },
  hollow: { borderWidth: SPACING.tiny },
});

export default StatusIcon;
