/*
 * Shows the number of security events and a number of affected clients as two boxes on an
 * expandable card. Without events, a text takes the place of both boxes. The counts come in as
 * props and presses go out through callbacks, so the component keeps no state.
 */
import { KvoText } from '@korrin/components/KvoText';
import { QuickStatusBox } from '@korrin/components/QuickStatusBox';
import { SPACING } from '@korrin/domain/constants';
import { GeneralStatus } from '@korrin/domain/enums';
import { makeTranslator } from '@korrin/i18n/scoped';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import { ExpandableSummaryCard } from './ExpandableSummaryCard';

const t = makeTranslator({ scope: 'SECURITY_MEASURES_SUMMARY' });

interface SecurityMeasuresSummaryProps {
  /**
   * Exactly 0 selects the text. The client count is then not shown, whatever its value.
   */
  securityEventsCount: number;
  /**
   * Counts as 0 if it is left out.
   */
  highEventsClientsCount?: number;
  loading?: boolean;
  onPressSecurityEvents: () => void;
  /**
   * Reached only with a client count above 0. At 0 the box still shows its number but gets no
   * press handler.
   */
  onPressHighEvents: () => void;
  dragging?: boolean;
}

/** Shows how much the DNS security has blocked. */
export const SecurityMeasuresSummary = ({
  securityEventsCount,
  highEventsClientsCount = 0,
  loading,
  onPressSecurityEvents,
  onPressHighEvents,
  dragging,
}: SecurityMeasuresSummaryProps) => (
  <ExpandableSummaryCard
    heading={t('HEADING')}
    subheading={t('SUBHEADING')}
    savePreferencesKey="SECURITY_MEASURES"
    {...{ loading, dragging }}
  >
    {securityEventsCount === 0 ? (
      <KvoText screenStyles={styles.none}>{t('NO_SECURITY_EVENTS')}</KvoText>
    ) : (
      <View style={styles.boxes}>
        <QuickStatusBox
          value={securityEventsCount}
          subText={t('SECURITY_EVENTS')}
          status={GeneralStatus.good}
          onPress={onPressSecurityEvents}
        />
        <QuickStatusBox
          value={highEventsClientsCount}
          subText={t('HIGH_EVENT_DEVICE', { count: highEventsClientsCount })}
          status={GeneralStatus.bad}
          onPress={highEventsClientsCount > 0 ? onPressHighEvents : undefined}
        />
      </View>
    )}
  </ExpandableSummaryCard>
);

const styles = StyleSheet.create({
  none: { color: LEGACY_COLORS.secondaryTextColor, marginHorizontal: SPACING.small },
  boxes: { flexDirection: 'row' },
});
