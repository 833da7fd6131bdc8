import { KvoText } from '@korrin/components/KvoText';
import { LetterSpacing } from '@korrin/components/typography';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { SsidStatusIcon } from './SsidStatusIcon';

const t = makeTranslator({ scope: 'SSID_DETAILS' });

interface ShareSSIDNameHeaderProps {
  name?: string;
  enabled?: boolean;
  titleStyle?: StyleProp<TextStyle>;
}

/** The name of a Wi-Fi network, with a hint that a press shares it. The screen has to handle the press. */
export const ShareSSIDNameHeader = ({ name, enabled = false, titleStyle }: ShareSSIDNameHeaderProps) => {
  const { navigation } = useThemeColors();
  return (
    <View style={styles.row}>
      <SsidStatusIcon enabled={enabled} />
      <KvoText textStyle="heading" screenStyles={[styles.name, titleStyle]}>
        {name}
      </KvoText>
      <KvoText textStyle="small" screenStyles={[styles.share, { color: navigation.primary }]}>
        {t('SHARE')}
      </KvoText>
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', padding: SPACING.default, gap: SPACING.small },
  // In the browser, a word that is longer than the line would push the hint out.
  name: { flex: 1, minWidth: 0 },
  share: { letterSpacing: LetterSpacing.allCaps },
});

export default ShareSSIDNameHeader;
