import { useAppForeground } from '@korrin/components/appState';
import { KvoText } from '@korrin/components/KvoText';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { SPACING } from '@korrin/domain/constants';
import { checkHasAlertNotificationPermissions } from '@korrin/domain/notificationPermission';
import { makeTranslator } from '@korrin/i18n/scoped';
import { setupNotifications } from '@korrin/store/actions/pushNotifications';
import { StyleSheet, View } from 'react-native';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.NOTIFICATIONS_REQUEST' });

interface RequestNotificationCardProps {
  /** Called after the user has pressed the button, and each time the user returns to the app. */
  onResult: (isEnabled: boolean) => void;
  onboarding?: boolean;
}

/** Offers to turn push notifications on. */
export const RequestNotificationCard = ({ onResult, onboarding = false }: RequestNotificationCardProps) => {
  // `setupNotifications` may also succeed without the permission, so check that separately.
  const report = async () => onResult((await checkHasAlertNotificationPermissions()) === 'granted');
  useAppForeground(() => void report());
  const setUp = async () => {
    await setupNotifications(true).catch(() => {});
    await report();
  };
  return (
    <View style={styles.card}>
      <KvoText textStyle="subheading" screenStyles={styles.heading}>
        {t(onboarding ? 'HEADER' : 'CURRENTLY_DISABLED')}
      </KvoText>
      <RoundedButton onPress={() => void setUp()}>{t('ENABLE_BUTTON')}</RoundedButton>
    </View>
  );
};

const styles = StyleSheet.create({
  card: { padding: SPACING.default },
  heading: { textAlign: 'center', marginBottom: SPACING.default },
});

export default RequestNotificationCard;
