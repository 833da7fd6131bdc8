import { FullScreenContainerView } from '@korrin/components/containers';
import { FormTextInput } from '@korrin/components/FormTextInput';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { withQuellonReplacementAdapter } from '@korrin/design/adapter';
import { useThemeColors, useThemeMode } from '@korrin/design/legacyThemeHooks';
import { RETURN_KEY, SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { StyleSheet, View } from 'react-native';
import { Logo } from './art/Logo';
import { SpSamlLoginScreen } from './newer/SpSamlLoginScreen';
import { RoundedButton } from './RoundedButton';
import { SETUP_GUIDE_URL, useSingleSignOn } from './useSingleSignOn';
import { WebLink } from './WebLink';

const t = makeTranslator({ scope: 'SPSAML' });

const ErrorMessage = ({ text }: { text: string }) => {
  const { status } = useThemeColors();
  return text ? (
    <KvoText textStyle="small" screenStyles={{ color: status.offline.color }}>
      {text}
    </KvoText>
  ) : null;
};

/** Sends the user to the company's own sign-in. */
export const SpSamlLogin = () => {
  const { navigation } = useThemeColors();
  const isWhite = useThemeMode() === 'dark';
  const { subdomain, setSubdomain, start, isBusy, errorText } = useSingleSignOn();
  return (
    <FullScreenContainerView screenStyles={{ backgroundColor: navigation.backgroundPrimary }}>
      <View style={styles.content}>
        <Logo width={180} isWhite={isWhite} />
        <FormTextInput
          title={t('SUBDOMAIN_ENTRY_TITLE')}
          placeholder={t('SSO_SUBDOMAIN_PLACEHOLDER')}
          value={subdomain}
          onChangeText={setSubdomain}
          returnKeyType={RETURN_KEY.next}
          autoCorrect={false}
          autoCapitalize="none"
          autoFocus
          onSubmitEditing={start}
          containerStyle={styles.field}
        />
        <View aria-live="polite">
          <ErrorMessage text={errorText} />
        </View>
        <RoundedButton disabled={subdomain === ''} onPress={start}>
          {t('LOGIN_CONTINUE')}
        </RoundedButton>
        <WebLink linkUrl={SETUP_GUIDE_URL} screenStyles={styles.link}>
          {t('SETUP_LINK')}
        </WebLink>
      </View>
      <LoadingSpinner visible={isBusy} />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  content: {
    flex: 1,
    width: '100%',
    maxWidth: 480,
    alignSelf: 'center',
    padding: SPACING.large,
    paddingTop: SPACING.extraExtraLarge,
  },
  field: { marginTop: SPACING.large },
  link: { marginTop: SPACING.default, textAlign: 'center' },
});

export default withQuellonReplacementAdapter(SpSamlLogin, SpSamlLoginScreen);
