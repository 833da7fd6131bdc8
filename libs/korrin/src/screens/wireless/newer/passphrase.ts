import { I18n } from '@korrin/i18n/translator';

/** What is wrong with the password of a Wi-Fi network, in words. One of 64 characters is the key itself. */
export const passphraseFault = ({ length }: string): string | undefined =>
  length >= 8 && length <= 64
    ? undefined
    : I18n.t('SSID_SCREEN.TABS.PREFERENCES.PASSWORD.PASSWORD_PLACEHOLDER');
