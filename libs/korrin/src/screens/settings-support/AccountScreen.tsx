import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoText } from '@korrin/components/KvoText';
import { type PendingProps, withPendingComponent } from '@korrin/components/pending';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { currentUserState } from '@korrin/store/selectors/root';
import { StyleSheet, View } from 'react-native';

/** Who is signed in, and the way out. */
const AccountScreen = ({ setReqPending, handleError }: PendingProps) => {
  const { navigation } = useThemeColors();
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

  return (
    <FullScreenContainerView withScroll screenStyles={{ backgroundColor: navigation.backgroundPrimary }}>
      <View style={styles.content}>
        <KvoText textStyle="smallSecondary">{I18n.t('ACCOUNT.EMAIL')}</KvoText>
        <KvoText selectable screenStyles={styles.email} testID="ACCOUNT.EMAIL">
          {email}
        </KvoText>
        <RoundedButton buttonType={ButtonType.secondary} onPress={logOut} testID="ACCOUNT.LOG_OUT">
          {capitalizeFirstLetter(I18n.t('LOG_OUT'))}
        </RoundedButton>
      </View>
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  content: { width: '100%', maxWidth: 560, alignSelf: 'center', padding: SPACING.default },
  email: { marginTop: SPACING.tiny, marginBottom: SPACING.large },
});

export default withPendingComponent(AccountScreen);
