/*
 * Draws the wizard's footer from what a screen hands in: buttons, a status, both or nothing.
 * `getOnboardingFooterStatusAttributes` turns the status into a text, its colour and the two
 * colours of the gradient bar below it. The status area can be pressed only if the screen gives an
 * `onStatusPress`.
 */
import { KvoText } from '@korrin/components/KvoText';
import PressableOpacity from '@korrin/components/PressableOpacity';
import { useDrawingId } from '@korrin/design/drawingId';
import { SPACING } from '@korrin/domain/constants';
import type { OnboardingFooterStatus } from '@korrin/domain/onboarding';
import { Children, memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { getOnboardingFooterStatusAttributes } from './stages';

export interface OnboardingFooterProps {
  buttons?: ReactNode[];
  /** The progress of the devices that are coming online. */
  status?: OnboardingFooterStatus;
  onStatusPress?: () => void;
}

const BAR_HEIGHT = 15;

const StatusBar = ({ start, end }: { start: string; end: string }) => {
  // The gradient is found by its id through `url(#...)`, so two bars must not share one. On the
  // web, ids count for the whole document.
  const id = useDrawingId('progress');
  return (
    <Svg width="100%" height={BAR_HEIGHT}>
      <Defs>
        <LinearGradient id={id} x1="0" y1="0" x2="1" y2="0">
          <Stop offset="0" stopColor={start} />
          <Stop offset="1" stopColor={end} />
        </LinearGradient>
      </Defs>
      <Rect width="100%" height="100%" fill={`url(#${id})`} />
    </Svg>
  );
};

/** The footer of the wizard's screens: buttons, above the progress of the new hardware. */
export const OnboardingFooter = memo(({ buttons, status, onStatusPress }: OnboardingFooterProps) => {
  // `toArray` drops `null`, `undefined` and booleans, so a button left out by a condition doesn't
  // count, and a list of only such entries leaves no empty padded box. If `buttons` is absent, the
  // result is an empty array.
  const shown = Children.toArray(buttons);
  const attributes = getOnboardingFooterStatusAttributes(status);
  // With neither part to show, the footer takes up no height.
  if (shown.length === 0 && !attributes) return null;
  return (
    <View>
      {shown.length > 0 && <View style={styles.buttons}>{shown}</View>}
      {attributes && (
        <>
          <PressableOpacity
            testID="ONBOARDING_FOOTER"
            disabled={!onStatusPress}
            accessibilityRole={onStatusPress ? 'button' : 'text'}
            onPress={onStatusPress}
            style={styles.status}
          >
            <KvoText screenStyles={[styles.statusText, { color: attributes.textColor }]}>
              {attributes.text}
            </KvoText>
          </PressableOpacity>
          <StatusBar start={attributes.gradientStartColor} end={attributes.gradientEndColor} />
        </>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  buttons: {
    width: '100%',
    maxWidth: 560,
    alignSelf: 'center',
    paddingHorizontal: SPACING.default,
    paddingVertical: SPACING.small,
  },
  status: { padding: SPACING.small },
  statusText: { textAlign: 'center' },
});

export default OnboardingFooter;
