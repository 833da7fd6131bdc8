/*
 * Draws a heading, an animation and a sentence with a link inside it. It keeps no state: the
 * caller may replace the heading and decides what a press on the link does. The sentence is put
 * together from three translated parts, so that only the middle one reacts to a press.
 */
import ConnectingAnimation from '@korrin/components/ConnectingAnimation';
import { KvoText } from '@korrin/components/KvoText';
import { TEXT_STYLES } from '@korrin/components/typography';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { StyleSheet, View } from 'react-native';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.CONNECT_AND_UPGRADE' });

interface ConnectAndUpgradeBodyProps {
  /**
   * When left out, the translated default is looked up during the render, not once at import.
   */
  headerTitle?: string;
  onLEDLegendPress: () => void;
}

/** Explains what happens while new hardware fetches its settings and its firmware. */
export const ConnectAndUpgradeBody = ({
  headerTitle = t('HEADER'),
  onLEDLegendPress,
}: ConnectAndUpgradeBodyProps) => (
  <View style={styles.body}>
    <KvoText textStyle="heading" accessibilityRole="header" screenStyles={styles.text}>
      {headerTitle}
    </KvoText>
    <ConnectingAnimation style={styles.animation} />
    <KvoText screenStyles={styles.text}>
      {t('MESSAGE.PART_1')}
      <KvoText
        textStyle="pressable"
        screenStyles={styles.link}
        accessibilityRole="link"
        testID="LED_LINK"
        onPress={onLEDLegendPress}
      >
        {t('MESSAGE.LED_LINK')}
      </KvoText>
      {t('MESSAGE.PART_2')}
    </KvoText>
  </View>
);

/**
 * `link` takes the default font size, so that the link matches the text around it.
 */
const styles = StyleSheet.create({
  body: { padding: SPACING.default, gap: SPACING.large },
  text: { textAlign: 'center' },
  animation: { width: '100%' },
  link: { fontSize: TEXT_STYLES.default.fontSize },
});

export default ConnectAndUpgradeBody;
