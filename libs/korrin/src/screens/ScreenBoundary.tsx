import { KvoText } from '@korrin/components/KvoText';
import { TouchableText } from '@korrin/components/TouchableText';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { NavigationContext } from '@react-navigation/native';
import { type ReactNode, use } from 'react';
import { StyleSheet, View } from 'react-native';
import { ErrorBoundary } from './ErrorBoundary';

const FailedScreen = ({ tryAgain }: { tryAgain: () => void }) => {
  const navigation = use(NavigationContext);
  return (
    <View style={styles.failed}>
      <KvoText textStyle="subheading" screenStyles={styles.message}>
        {I18n.t('ENDPOINT_ERRORS.GENERIC_ERROR_MESSAGE')}
      </KvoText>
      <TouchableText textStyle="heading" text={I18n.t('RETRY')} onPress={tryAgain} />
      {/* Many a screen draws its own way out, which is gone with it. */}
      {navigation?.canGoBack() && (
        <TouchableText textStyle="heading" text={I18n.t('CLOSE')} onPress={() => navigation.goBack()} />
      )}
    </View>
  );
};

/** Stands around each screen: one that can't be drawn says so, and the others stay open with what was typed in them. */
export const ScreenBoundary = ({ children }: { children: ReactNode }) => (
  <ErrorBoundary fallback={(tryAgain) => <FailedScreen tryAgain={tryAgain} />}>{children}</ErrorBoundary>
);

const styles = StyleSheet.create({
  failed: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: SPACING.default },
  message: { marginHorizontal: SPACING.large, textAlign: 'center' },
});
