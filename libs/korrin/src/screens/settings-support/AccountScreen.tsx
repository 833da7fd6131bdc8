import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoText } from '@korrin/components/KvoText';
import { type PendingProps, withPendingComponent } from '@korrin/components/pending';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { currentUserState } from '@korrin/store/selectors/root';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

/** Who is signed in, and the way out. */
const AccountScreen = ({ setReqPending, handleError }: PendingProps) => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { navigation: colors } = useThemeColors();
  const { logoutUser } = useActions();
  const email = useAppSelector(currentUserState);

  const logOut = async () => {
    setReqPending(true);
    try {
      await logoutUser();
    } catch (failure) {
      handleError(failure);
    }
  };

  // Either screen lives on one tab's stack only.
  const open = (screen: string, params?: object) => () =>
    navigation.navigate('SettingsStack', { screen, params, initial: false });

  return (
    <FullScreenContainerView withScroll screenStyles={{ backgroundColor: colors.backgroundPrimary }}>
      <View style={styles.content}>
        <View style={styles.padded}>
          <KvoText textStyle="smallSecondary">{I18n.t('ACCOUNT.EMAIL')}</KvoText>
          <KvoText selectable screenStyles={styles.email} testID="ACCOUNT.EMAIL">
            {email}
          </KvoText>
        </View>
        <SimpleDisclosureRow onPress={open('PasswordReset')}>
          {I18n.t('ACCOUNT.CHANGE_PASSWORD')}
        </SimpleDisclosureRow>
        <SimpleDisclosureRow onPress={open('IntroTwoFactor', { isOnboarding: false })}>
          {I18n.t('SETTINGS.ACCOUNT.TWO_FACTOR_AUTH.TITLE')}
        </SimpleDisclosureRow>
        <View style={styles.padded}>
          <RoundedButton buttonType={ButtonType.secondary} onPress={logOut} testID="ACCOUNT.LOG_OUT">
            {capitalizeFirstLetter(I18n.t('LOG_OUT'))}
          </RoundedButton>
        </View>
      </View>
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  content: { width: '100%', maxWidth: 560, alignSelf: 'center' },
  padded: { padding: SPACING.default },
  email: { marginTop: SPACING.tiny },
});

export default withPendingComponent(AccountScreen);
