/*
 * Shows what an authenticator app needs to produce codes for the account: a link or a QR code, and
 * the same data as plain text. Both exported components read the account's name and key from the
 * store themselves, so a caller passes only texts. Nothing here requests or changes the key, so it
 * has to be in the store before these parts are of use.
 */
import { DropDownRow } from '@korrin/components/DropDownRow';
import { KvoText } from '@korrin/components/KvoText';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { SPACING } from '@korrin/domain/constants';
import { otpAuthUrl } from '@korrin/domain/links';
import { isWeb } from '@korrin/platform/build';
import { useAppSelector } from '@korrin/store/hooks';
import { getTwoFactorAuthInfo } from '@korrin/store/selectors/admins';
import { StyleSheet, View } from 'react-native';
import QRCode from 'react-native-qrcode-svg';

/**
 * The value is selectable, so that the user can copy a long key instead of retyping it.
 */
const InfoRow = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.info}>
    <KvoText textStyle="secondary">{label}</KvoText>
    <KvoText selectable>{value}</KvoText>
  </View>
);

/** Adds the account to an authenticator app: on phones with a button that opens the app, in the browser with a QR code. */
export const EnrolmentLink = ({ buttonText }: { buttonText: string }) => {
  const { twoFactorUsername, twoFactorSecret } = useAppSelector(getTwoFactorAuthInfo);
  // A phone can't scan its own screen, so there the name and the key go to `otpAuthUrl` at the
  // press of a button.
  if (!isWeb()) {
    return (
      <View style={styles.button}>
        <RoundedButton
          buttonType={ButtonType.secondary}
          onPress={() => otpAuthUrl(twoFactorUsername, twoFactorSecret)}
        >
          {buttonText}
        </RoundedButton>
      </View>
    );
  }
  // With an empty key no code is drawn, as it would enrol nothing. The white box still keeps its
  // size, so the page doesn't jump once the key arrives.
  return (
    <View style={styles.code}>
      {twoFactorSecret !== '' && (
        <QRCode
          value={`otpauth://totp/${twoFactorUsername}?secret=${twoFactorSecret}`}
          size={200}
          quietZone={2}
          color="black"
          backgroundColor="white"
          testID="ENROLMENT_CODE"
        />
      )}
    </View>
  );
};

interface EnrolmentValuesProps {
  title: string;
  description: string;
  accountLabel: string;
  secretLabel: string;
}

/** The account's name and key, for an authenticator app that needs them typed in. */
export const EnrolmentValues = ({ title, description, accountLabel, secretLabel }: EnrolmentValuesProps) => {
  const { twoFactorUsername, twoFactorSecret } = useAppSelector(getTwoFactorAuthInfo);
  return (
    <DropDownRow title={title} noMargin testID="ENROLMENT_VALUES">
      <View style={styles.values}>
        <KvoText textStyle="secondary">{description}</KvoText>
        <InfoRow label={accountLabel} value={twoFactorUsername} />
        <InfoRow label={secretLabel} value={twoFactorSecret} />
      </View>
    </DropDownRow>
  );
};

/**
 * The box is 224 wide and the code 200, which leaves a rim of 12 on each side.
 */
const styles = StyleSheet.create({
  button: { margin: SPACING.default },
  // Cameras need a light rim around the code, also in the dark theme.
  code: {
    alignSelf: 'center',
    width: 224,
    height: 224,
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: SPACING.large,
    borderRadius: 6,
    backgroundColor: 'white',
  },
  values: { paddingHorizontal: SPACING.default },
  info: { marginTop: SPACING.default },
});
