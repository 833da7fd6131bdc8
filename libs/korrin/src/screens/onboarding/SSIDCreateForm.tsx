/*
 * Renders the name and password inputs for a new network, with a note below them. The caller owns
 * both values: each edit goes out through a callback and comes back as a prop, and nothing is
 * checked or saved here.
 */
import { InputRow } from '@korrin/components/InputRow';
import { KvoText } from '@korrin/components/KvoText';
import type { KvoTextInputHandle } from '@korrin/components/KvoTextInput';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useRef } from 'react';
import { StyleSheet } from 'react-native';

const t = makeTranslator({ scope: 'CREATE_SSID' });

interface SSIDCreateFormProps {
  name: string;
  password: string;
  onChangeName: (name: string) => void;
  onChangePassword: (password: string) => void;
}

/** The fields for a new Wi-Fi network. */
export const SSIDCreateForm = ({ name, password, onChangeName, onChangePassword }: SSIDCreateFormProps) => {
  // Lets the "next" key of the name field move the focus to the password, so the user can go on
  // typing without a tap.
  const passwordField = useRef<KvoTextInputHandle>(null);
  return (
    <>
      <InputRow
        value={name}
        placeholder={t('NAME.PLACEHOLDER')}
        returnKeyType="next"
        onChangeText={onChangeName}
        onSubmitEditing={() => passwordField.current?.focus()}
        testID="SSID_CREATE.NAME"
      >
        {t('NAME.TITLE')}
      </InputRow>
      <InputRow
        ref={passwordField}
        value={password}
        placeholder={t('PASSWORD.PLACEHOLDER')}
        secureTextEntry
        revealable
        autoComplete="new-password"
        onChangeText={onChangePassword}
        testID="SSID_CREATE.PASSWORD"
      >
        {t('PASSWORD.TITLE')}
      </InputRow>
      <KvoText textStyle="smallSecondary" screenStyles={styles.footer}>
        {t('PASSWORD.FOOTER')}
      </KvoText>
    </>
  );
};

/**
 * The specific `marginTop` takes precedence over `margin`, which brings the note closer to the
 * password field than to its other sides.
 */
const styles = StyleSheet.create({ footer: { margin: SPACING.default, marginTop: SPACING.small } });

export default SSIDCreateForm;
