/*
 * Draws one support case as a row: its subject, the age of its latest message and the text of that
 * message. The wrapper loads the details of the case by case number and shows a spinner in the
 * meantime. It then hands the loaded interactions to the plain row, which picks the text and date
 * to show through newestOf. Pressing the row opens the details screen with both the case and its
 * number.
 */
import type { SupportCase } from '@korrin/api/resources/accounts';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { Touchable } from '@korrin/components/Touchable';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { StyleSheet, View } from 'react-native';
import { type SupportCaseInteraction, useSupportCaseInfo } from './supportCaseInfo';
import { newestOf, timeSince } from './supportCaseTexts';

interface SupportCaseListRowProps {
  supportCase: SupportCase;
  /** Newest first. */
  interactions: readonly SupportCaseInteraction[];
  onPress: () => void;
}

/** A support case with its latest message. */
export const SupportCaseListRow = ({ supportCase, interactions, onPress }: SupportCaseListRowProps) => {
  const { border, navigation } = useThemeColors();
  // With an empty interactions list, the case itself is all that newestOf has to take the text and
  // date from.
  const { text, date } = newestOf(supportCase, interactions);
  return (
    <Touchable onPress={onPress} testID={`SUPPORT_CASE.${supportCase.caseNumber}`}>
      <View style={[styles.row, { borderColor: border.borderColor }]}>
        <View style={styles.line}>
          <KvoText numberOfLines={1} ellipsizeMode="tail" screenStyles={styles.fill}>
            {supportCase.subject}
          </KvoText>
          <KvoText textStyle="smallSecondary">{timeSince(date)}</KvoText>
        </View>
        <View style={styles.line}>
          <KvoText
            textStyle="smallSecondary"
            numberOfLines={2}
            ellipsizeMode="tail"
            screenStyles={styles.fill}
          >
            {text}
          </KvoText>
          <TavrinIcon name="chevron-right" size="s" color={navigation.primary} />
        </View>
      </View>
    </Touchable>
  );
};

/** If the details of a case can't be loaded, the row shows what the list contains. */
export const SupportCaseListRowWrapper = ({ supportCase }: { supportCase: SupportCase; rowId?: string }) => {
  const { navigate } = useScreenNavigation();
  const { caseNumber } = supportCase;
  const { data, isPending } = useSupportCaseInfo(caseNumber);
  // The pending state ends with an error as well as with data, so a failed load goes on to the row
  // below with an empty list and doesn't leave the spinner turning.
  if (isPending)
    return (
      <View style={styles.pending}>
        <LoadingSpinner visible />
      </View>
    );
  return (
    <SupportCaseListRow
      supportCase={supportCase}
      interactions={data?.interactions ?? []}
      onPress={() => navigate('SupportCaseDetails', { supportCase, caseNumber })}
    />
  );
};

/**
 * The texts with fill take the width that the age or the chevron leaves, so a long subject is cut
 * at its end and doesn't push them out of the row.
 */
const styles = StyleSheet.create({
  row: {
    gap: SPACING.tiny,
    marginHorizontal: SPACING.default,
    paddingVertical: SPACING.medium,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACING.small },
  fill: { flex: 1 },
  pending: { height: 70 },
});
