import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { isWeb } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Defs, LinearGradient, Rect, Stop, Svg } from 'react-native-svg';
import { BoxContainer } from './BoxContainer';

const Gradient = () => (
  <Svg style={StyleSheet.absoluteFill} width="100%" height="100%">
    <Defs>
      <LinearGradient id="signIn" x1="0" y1="0" x2="0.5" y2="1">
        <Stop offset="0" stopColor={LEGACY_COLORS.gradientStart} />
        <Stop offset="1" stopColor={LEGACY_COLORS.gradientEnd} />
      </LinearGradient>
    </Defs>
    <Rect width="100%" height="100%" fill="url(#signIn)" />
  </Svg>
);

/** A background in the brand's colours on phones, and a plain one in the browser. */
export const SignInBackground = ({ children }: { children?: ReactNode }) => {
  const { navigation } = useThemeColors();
  return (
    <View style={[styles.fill, { backgroundColor: navigation.backgroundPrimary }]}>
      {!isWeb() && <Gradient />}
      {children}
    </View>
  );
};

export const SignInCard = ({ children }: { children: ReactNode }) =>
  isWeb() ? <View style={styles.page}>{children}</View> : <BoxContainer>{children}</BoxContainer>;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { flex: 1, width: '100%', maxWidth: 480, alignSelf: 'center' },
});
