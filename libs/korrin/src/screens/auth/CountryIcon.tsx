/*
 * Shows a flag emoji, a calling code and an arrow as one small control, where the text and the
 * arrow both react to a press.
 */
import { KvoText } from '@korrin/components/KvoText';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { I18n } from '@korrin/i18n/translator';
import { StyleSheet, View } from 'react-native';

interface CountryIconProps {
  /**
   * May be missing, or lack either part, for instance while no country is known.
   */
  countryPhoneCode?: { phoneCode?: string; emoji?: string };
  onPress: () => void;
}

/** The country code in front of a phone number. Pressing it lets the user choose another country. */
export const CountryIcon = ({ countryPhoneCode, onPress }: CountryIconProps) => {
  const { phoneCode, emoji } = countryPhoneCode ?? {};
  // Both parts are needed. If one is missing or empty, nothing is drawn, and then this control
  // offers no way to choose a country.
  if (!phoneCode || !emoji) return null;
  return (
    <View style={styles.row}>
      <KvoText onPress={onPress}>{`${emoji} ${phoneCode} `}</KvoText>
      <TavrinIcon
        name="expand-more"
        size="s"
        onPress={onPress}
        accessibilityLabel={I18n.t('INTRO_TWO_FACTOR.COUNTRY_CODE_MODAL.TITLE')}
      />
    </View>
  );
};

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center' } });

export default CountryIcon;
