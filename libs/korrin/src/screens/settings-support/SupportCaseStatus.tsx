import { KvoText } from '@korrin/components/KvoText';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import { isClosed } from './supportCaseTexts';

const t = makeTranslator({ scope: 'SUPPORT_CENTER.STATUS' });

/** A tag that says whether a case is open. */
export const SupportCaseStatus = ({ status }: { status: string }) => {
  const { status: colors, border } = useThemeColors();
  const isDone = isClosed({ status });
  return (
    <View style={[styles.tag, { backgroundColor: isDone ? border.borderColor : colors.online.color }]}>
      <KvoText textStyle="small" screenStyles={!isDone && styles.onColor}>
        {t(isDone ? 'CLOSED' : 'OPEN')}
      </KvoText>
    </View>
  );
};

const styles = StyleSheet.create({
  tag: {
    alignSelf: 'flex-start',
    borderRadius: 12,
    paddingHorizontal: SPACING.medium,
    paddingVertical: SPACING.tiny,
  },
  // The tag of an open case is light in every theme, so its text is always dark.
  onColor: { color: LEGACY_COLORS.textColor },
});
