/*
 * Shows the user name of the local status page and lets the user set a new password for it. The
 * settings are fetched for the current network, and a row of spaces stands in for the password
 * until the field is touched. Typing enables the save button in the header, which checks the
 * strength, sends the password and turns itself off again.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { CloseButton, SaveButton } from '@korrin/components/headerButtons';
import { InputRow } from '@korrin/components/InputRow';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { useOfferRetry } from '@korrin/components/useOfferRetry';
import { useReading } from '@korrin/components/useReading';
import { useTask } from '@korrin/components/useTask';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { getNetworkSettings } from '@korrin/store/selectors/networkSettings';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isStrongPassword } from './localPassword';

const t = makeTranslator({ scope: 'LSP_PASSWORD' });

/** Shown in place of the site's current password, which the cloud never returns. */
const PLACEHOLDER = ' '.repeat(8);

/** The password of the local status page, a web page on each of the site's devices. */
const LSPPasswordScreen = () => {
  const navigation = useScreenNavigation();
  const { fetchNetworkSettings, setNetworkSettings } = useActions();
  // Missing until the settings have loaded. It also decides whether the placeholder appears, as a
  // sign that a password exists.
  const username = useAppSelector(getNetworkSettings)?.localStatusPage?.authentication?.username;
  // `undefined` until the user types or clears the placeholder, which appears only when the settings have loaded.
  const [typed, setTyped] = useState<string>();
  const [isChanged, setIsChanged] = useState(false);
  // With nothing typed, a known user name gives eight spaces and a missing one gives an empty
  // field. A cleared field is '' and not undefined, so `??` keeps it and the placeholder does not
  // return.
  const password = typed ?? (username ? PLACEHOLDER : '');

  const reading = useReading(() => fetchNetworkSettings(), useCurrentNetworkId());
  useOfferRetry(reading);
  const { run: save, isPending } = useTask(async () => {
    // Thrown inside the task, so a weak password is handled like a failed request. Nothing is
    // sent, and `isChanged` stays true, so the user can save again after correcting it.
    if (!isStrongPassword(password)) throw new Error(t('WEAK_PASSWORD_ERROR'));
    await setNetworkSettings({ localStatusPage: { authentication: { password } } });
    setIsChanged(false);
  });
  // The header button is rebuilt only when `navigation` or `isChanged` changes, not at each
  // keystroke. The effect event lets it still save the latest password.
  const onSave = useEffectEvent(save);
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => <CloseButton onPress={() => navigation.goBack()} />,
      headerRight: () => <SaveButton disabled={!isChanged} onPress={() => void onSave()} />,
    });
  }, [navigation, isChanged]);

  // If the eight spaces are in the field and 'a' is typed after them, the trimmed text is 'a'.
  // Once the placeholder is gone, the text is kept as typed, including spaces at its ends.
  const updatePassword = (text: string) => {
    // Focusing the field clears the placeholder. If the placeholder appears after that, its spaces have to be removed here.
    setTyped(password === PLACEHOLDER ? text.trim() : text);
    setIsChanged(true);
  };
  return (
    <View style={styles.fill}>
      <FullScreenContainerView withScroll>
        <KvoText textStyle="secondary" screenStyles={styles.description}>
          {t('DESCRIPTION')}
        </KvoText>
        <InputRow editable={false} value={username || t('USERNAME_PLACEHOLDER')}>
          {t('USERNAME')}
        </InputRow>
        <InputRow
          secureTextEntry
          revealable={typed !== undefined}
          value={password}
          onChangeText={updatePassword}
          onFocus={() => password === PLACEHOLDER && setTyped('')}
          editable={!isPending}
          autoComplete="new-password"
          textContentType="newPassword"
        >
          {t('PASSWORD')}
        </InputRow>
      </FullScreenContainerView>
      <LoadingSpinner visible={reading.isFetching || isPending} />
    </View>
  );
};

const styles = StyleSheet.create({ fill: { flex: 1 }, description: { margin: SPACING.default } });

export default LSPPasswordScreen;
