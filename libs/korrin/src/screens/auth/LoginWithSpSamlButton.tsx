/*
 * Shows the alternative to the password form: a secondary button, below the word "or", that opens
 * the single sign-on screen.
 */
import { KvoText } from '@korrin/components/KvoText';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { StyleSheet, View } from 'react-native';
import { useSignInNavigation } from './navigation';
import { RoundedButton, RoundedButtonType } from './RoundedButton';

export const LoginWithSpSamlButton = () => {
  // Taken from a hook, since the form renders this button without props.
  const navigation = useSignInNavigation();
  // The name must match the route in `LoginStack`. Leaving the form also triggers its blur
  // listener, which resets the login state.
  return (
    <View style={styles.column}>
      <KvoText textStyle="secondary">or</KvoText>
      <RoundedButton
        buttonType={RoundedButtonType.secondary}
        onPress={() => navigation.navigate('SpSamlLogin')}
      >
        {I18n.t('SPSAML.LOGIN_SSO')}
      </RoundedButton>
    </View>
  );
};

const styles = StyleSheet.create({ column: { alignItems: 'center', marginTop: SPACING.small } });

export default LoginWithSpSamlButton;
