import { FullScreenContainerView } from '@korrin/components/containers';
import { CloseButton, SaveButton } from '@korrin/components/headerButtons';
import { InputRow } from '@korrin/components/InputRow';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { type PendingProps, withPendingComponent } from '@korrin/components/pending';
import { useCancelablePromise } from '@korrin/components/useCancelablePromise';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { getNetworkSettings } from '@korrin/store/selectors/networkSettings';
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { isStrongPassword } from './localPassword';

const t = makeTranslator({ scope: 'LSP_PASSWORD' });

/** Stands for the password that the network has, which the cloud tells nobody. */
const PLACEHOLDER = ' '.repeat(8);

/** The password of the page that the network's own devices serve about themselves. */
const LSPPasswordScreen = ({ reqPending, setReqPending, handleError }: PendingProps) => {
  const navigation = useScreenNavigation();
  const { fetchNetworkSettings, setNetworkSettings } = useActions();
  const { cancelablePromise } = useCancelablePromise();
  const username = useAppSelector(getNetworkSettings)?.localStatusPage?.authentication?.username;
  // Nothing before the field is used: whether there is a password may be known only later.
  const [typed, setTyped] = useState<string>();
  const [isChanged, setIsChanged] = useState(false);
  const password = typed ?? (username ? PLACEHOLDER : '');

  const load = useEffectEvent(async () => {
    setReqPending(true);
    try {
      await cancelablePromise(fetchNetworkSettings());
      setReqPending(false);
    } catch (failure) {
      handleError(failure);
    }
  });
  useEffect(() => void load(), []);

  const save = async () => {
    if (reqPending) return;
    if (!isStrongPassword(password)) return handleError(t('WEAK_PASSWORD_ERROR'));
    setReqPending(true);
    try {
      await setNetworkSettings({ localStatusPage: { authentication: { password } } });
      setIsChanged(false);
      setReqPending(false);
    } catch (failure) {
      handleError(failure);
    }
  };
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
        editable={!reqPending}
        autoComplete="new-password"
        textContentType="newPassword"
      >
        {t('PASSWORD')}
      </InputRow>
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({ description: { margin: SPACING.default } });

export default withPendingComponent(LSPPasswordScreen);
