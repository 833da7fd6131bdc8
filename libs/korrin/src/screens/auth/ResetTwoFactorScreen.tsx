import { ContainerWithFooter, FullScreenContainerView } from '@korrin/components/containers';
import { CancelButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { useActions } from '@korrin/store/actions/index';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { codeScreenStyles } from './codeScreenStyles';
import { endSession } from './endSession';
import { EnrolmentLink, EnrolmentValues } from './enrolment';
import { useSignInNavigation } from './navigation';
import { useEnrolmentData } from './useEnrolmentData';

const t = makeTranslator({ scope: 'RESET_TWO_FACTOR' });

/** Adds the account to a new authenticator app. */
export const ResetTwoFactorScreen = () => {
  const navigation = useSignInNavigation();
  const actions = useActions();
  const [isBusy, setIsBusy] = useState(false);
  const hasKey = useEnrolmentData(setIsBusy);

  useLayoutEffect(() => {
    const cancel = async () => {
      setIsBusy(true);
      await endSession(actions);
      setIsBusy(false);
    };
    navigation.setOptions({ headerLeft: () => <CancelButton onPress={cancel} /> });
  }, [navigation]);

  return (
    <View style={styles.fill}>
      <ContainerWithFooter
        container={
          <FullScreenContainerView withScroll contentContainerStyle={codeScreenStyles.content}>
            <KvoText screenStyles={codeScreenStyles.description}>
              {isWeb() ? I18n.t('SETUP_TWO_FACTOR.HEADER.WEB_DESCRIPTION') : t('DESCRIPTION')}
            </KvoText>
            <EnrolmentLink buttonText={t('OPEN_OTP_LINK')} />
            <EnrolmentValues
              title={t('EXPANDABLE.TITLE')}
              description={t('EXPANDABLE.DESCRIPTION')}
              accountLabel={t('EXPANDABLE.ACCOUNT_NAME')}
              secretLabel={t('EXPANDABLE.SECRET')}
            />
          </FullScreenContainerView>
        }
        footer={
          <View style={codeScreenStyles.footer}>
            <RoundedButton disabled={!hasKey} onPress={() => navigation.navigate('VerifyResetTwoFactor')}>
              {t('VERIFY')}
            </RoundedButton>
          </View>
        }
      />
      <LoadingSpinner visible={isBusy} />
    </View>
  );
};

const styles = StyleSheet.create({ fill: { flex: 1 } });
