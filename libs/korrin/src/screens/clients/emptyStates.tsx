/*
 * Draws the texts that take the place of a list with nothing in it. EmptyState is a centred
 * container and EmptyStatePrimaryText a line of text to put into it. NoClientData is complete by
 * itself: it turns the number of a period into that period's label and puts the label into its
 * message.
 */
import { KvoText } from '@korrin/components/KvoText';
import { CLIENT, SPACING } from '@korrin/domain/constants';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { defaultTimespans } from '@korrin/domain/timespans';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

const t = makeTranslator({ scope: 'CLIENT_DETAILS' });

/** Shown instead of a list without entries. */
export const EmptyState = ({ style, ...props }: ViewProps) => (
  <View {...props} style={[styles.empty, style]} />
);

/**
 * Passes no textStyle, so size and weight come from emptyText alone.
 */
export const EmptyStatePrimaryText = ({ children }: { children?: ReactNode }) => (
  <KvoText screenStyles={styles.emptyText}>{children}</KvoText>
);

/** Tells the user that the client wasn't connected during the chosen period. */
export const NoClientData = ({ timespan }: { timespan: number }) => {
  const client_word = I18n.t(CLIENT);
  // Looks the label up by exact value. A timespan that equals none of the defaults gives
  // undefined, and the message then has "-" in place of the period.
  const label = Object.values(defaultTimespans).find(({ value }) => value === timespan)?.label;
  return (
    <View style={styles.noData}>
      <KvoText textStyle="heading" screenStyles={styles.noDataText}>
        {t('CLIENT_NOT_FOUND', { client_word: capitalizeFirstLetter(client_word) })}
      </KvoText>
      <KvoText screenStyles={styles.noDataText}>
        {t('CLIENT_NOT_ONLINE_IN_TIMESPAN', { client_word, timespan: label ? I18n.t(label) : '-' })}
      </KvoText>
    </View>
  );
};

const styles = StyleSheet.create({
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', margin: SPACING.large },
  emptyText: { fontSize: 18, fontWeight: '600', textAlign: 'center' },
  noData: { alignItems: 'center', marginTop: SPACING.large, rowGap: SPACING.small },
  noDataText: { width: '80%', textAlign: 'center' },
});
