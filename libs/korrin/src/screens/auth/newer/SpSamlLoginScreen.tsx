/*
 * Asks for the company's subdomain and starts single sign-on with it. The screen is only the view:
 * `useSingleSignOn` holds the subdomain, the progress and the error text, and its `start` runs
 * from both the button and the keyboard. While it's busy, the input is locked and the button shows
 * the progress.
 */
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Input } from '@korrin/design/Input';
import { useThemeMode } from '@korrin/design/legacyThemeHooks';
import { Notification } from '@korrin/design/Notification';
import { Heading } from '@korrin/design/Text';
import { RETURN_KEY } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { openURL } from '@korrin/platform/links';
import { Logo } from '../art/Logo';
import { SETUP_GUIDE_URL, useSingleSignOn } from '../useSingleSignOn';
import { FormScreen } from './FormScreen';

const t = makeTranslator({ scope: 'SPSAML' });

/**
 * Opening the guide is a side matter, so a failure is dropped here. Without the catch it would be
 * an unhandled rejection.
 */
const openGuide = () => {
  openURL(SETUP_GUIDE_URL).catch(() => undefined);
};

/** Sends the user to the company's own sign-in. */
export const SpSamlLoginScreen = () => {
  // The logo is drawn in white in the dark theme, where a dark one would be hard to see.
  const isWhite = useThemeMode() === 'dark';
  const { subdomain, setSubdomain, start, isBusy, errorText } = useSingleSignOn();
  return (
    <FormScreen>
      <Box alignItems="center" paddingVertical="lg">
        <Logo width={180} isWhite={isWhite} />
      </Box>
      <Heading size="h1">{I18n.t('LOGIN.SIGN_IN')}</Heading>
      <Input
        label={t('SUBDOMAIN_ENTRY_TITLE')}
        placeholder={t('SSO_SUBDOMAIN_PLACEHOLDER')}
        value={subdomain}
        onChangeText={setSubdomain}
        returnKeyType={RETURN_KEY.next}
        autoCorrect={false}
        autoCapitalize="none"
        disabled={isBusy}
        onSubmitEditing={start}
      />
      {errorText ? <Notification.Inline status="negative" message={errorText} /> : null}
      <Button text={t('LOGIN_CONTINUE')} loading={isBusy} onPress={start} />
      <Button kind="tertiary" text={t('SETUP_LINK')} onPress={openGuide} />
    </FormScreen>
  );
};
