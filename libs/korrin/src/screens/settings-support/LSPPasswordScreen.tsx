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

/** Stands for the password that the network has, which the cloud tells nobody. */
const PLACEHOLDER = ' '.repeat(8);

/** The password of the page that the network's own devices serve about themselves. */
const LSPPasswordScreen = () => {
  const navigation = useScreenNavigation();
  const { fetchNetworkSettings, setNetworkSettings } = useActions();
  const username = useAppSelector(getNetworkSettings)?.localStatusPage?.authentication?.username;
  // Nothing before the field is used: whether there is a password may be known only later.
  const [typed, setTyped] = useState<string>();
  const [isChanged, setIsChanged] = useState(false);
  const password = typed ?? (username ? PLACEHOLDER : '');

  const reading = useReading(() => fetchNetworkSettings(), useCurrentNetworkId());
  useOfferRetry(reading);
  const { run: save, isPending } = useTask(async () => {
    if (!isStrongPassword(password)) throw new Error(t('WEAK_PASSWORD_ERROR'));
    await setNetworkSettings({ localStatusPage: { authentication: { password } } });
    setIsChanged(false);
  });
  const onSave = useEffectEvent(save);
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => <CloseButton onPress={() => navigation.goBack()} />,
      headerRight: () => <SaveButton disabled={!isChanged} onPress={() => void onSave()} />,
    });
  }, [navigation, isChanged]);

  const updatePassword = (text: string) => {
    // The blanks can come into a field that has the focus already, where nothing has cleared them.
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
