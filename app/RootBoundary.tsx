import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { ErrorBoundary } from '@korrin/screens/ErrorBoundary';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

/**
 * Shows an error in place of the whole app when rendering fails outside the screens, which have error boundaries of their own. It
 * uses no theme, since the theme may be what has failed.
 */
export const RootBoundary = ({ children }: { children: ReactNode }) => (
  <ErrorBoundary
    fallback={(tryAgain) => (
      <View style={styles.failed}>
        <Text style={styles.message}>{I18n.t('ENDPOINT_ERRORS.GENERIC_ERROR_MESSAGE')}</Text>
        <Text accessibilityRole="button" onPress={tryAgain} style={styles.button}>
          {I18n.t('RETRY')}
        </Text>
      </View>
    )}
  >
    {children}
  </ErrorBoundary>
);

const styles = StyleSheet.create({
  failed: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.default,
    padding: SPACING.large,
    backgroundColor: LEGACY_COLORS.whiteText,
  },
  message: { fontSize: 18, textAlign: 'center', color: LEGACY_COLORS.textColor },
  button: { fontSize: 18, fontWeight: '600', padding: SPACING.small, color: LEGACY_COLORS.primaryButton },
});
