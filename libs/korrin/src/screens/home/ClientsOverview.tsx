/*
 * Turns the list of clients into a summary card with up to three figures: clients with high usage,
 * all clients, and average usage per client. The filter is applied to the list first, and every
 * figure is computed from its result, so the numbers agree with each other. A tap on either of the
 * two client counts opens a client list with a matching filter. With no clients left after
 * filtering, a text takes the place of the boxes.
 */
import type { Features } from '@korrin/components/contextHelpTopics';
import { KvoText } from '@korrin/components/KvoText';
import { QuickStatusBox } from '@korrin/components/QuickStatusBox';
import { SPACING } from '@korrin/domain/constants';
import { GeneralStatus } from '@korrin/domain/enums';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { capitalizeFirstLetter, clientWordForCount } from '@korrin/domain/formatters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { CounterSet } from '@korrin/store/records';
import type { MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { ExpandableSummaryCard } from './ExpandableSummaryCard';

const t = makeTranslator({ scope: 'CLIENTS_OVERVIEW' });

/**
 * Takes a whole list and returns a list, so filters can be chained by passing the result of one to
 * the next.
 */
type ClientFilter = (clients: MergedClient[]) => MergedClient[];

interface ClientsOverviewProps {
  clients: MergedClient[];
  /**
   * Only the number of keys matters here: with at least one, the average box can be tapped. The
   * values are not read.
   */
  counterSets: Readonly<Record<string, CounterSet | undefined>>;
  customFilter?: ClientFilter;
  ssidNumber: number;
  navigate: (route: 'ClientList' | 'ApplicationUsageList', params?: object) => void;
  loading?: boolean;
  /** In place of "No devices". */
  emptyText?: string;
  context?: Features;
  dragging?: boolean;
}

const labelOf = (key: 'HIGH' | 'UNIQUE', count: number): string => `${t(key)} ${clientWordForCount(count)}`;

/** How many clients there are, and how much they use. */
export const ClientsOverview = memo(
  ({
    clients,
    counterSets,
    customFilter = CUSTOM_FILTERS.DEFAULT,
    ssidNumber,
    navigate,
    loading,
    emptyText = I18n.t('NO_DEVICES'),
    context,
    dragging,
  }: ClientsOverviewProps) => {
    const title = capitalizeFirstLetter(I18n.t('DEVICES_WORD'));
    const shown = customFilter(clients);
    const count = shown.length;
    const highCount = CUSTOM_FILTERS.HIGH_USAGE_CLIENT(shown).length;
    // A client without a usage figure adds 0 but still counts in the divisor: usages of 300, 100
    // and undefined give 400 / 3, about 133. The division happens only in the branch where `count`
    // isn't 0.
    const usage = shown.reduce((sum, { totalUsage }) => sum + (totalUsage ?? 0), 0);

    const openHighUsage = () =>
      navigate('ClientList', {
        title: labelOf('HIGH', highCount),
        // The route gets a function, not the clients counted here, so it can be applied to another
        // list. It must combine the two filters in the same order as `highCount` does, or the list
        // could differ from the number tapped.
        customFilter: (all: MergedClient[]) => CUSTOM_FILTERS.HIGH_USAGE_CLIENT(customFilter(all)),
        ssidNumber,
      });
    return (
      <ExpandableSummaryCard
        heading={title}
        subheading={I18n.t('HOME.DEVICES.SUBTITLE')}
        savePreferencesKey="CLIENTS_OVERVIEW"
        {...{ context, loading, dragging }}
      >
        {count === 0 ? (
          <KvoText screenStyles={styles.none}>{emptyText}</KvoText>
        ) : (
          <View style={styles.boxes}>
            <QuickStatusBox
              value={highCount}
              subText={labelOf('HIGH', highCount)}
              status={highCount > 0 ? GeneralStatus.bad : undefined}
              onPress={highCount > 0 ? openHighUsage : undefined}
            />
            <QuickStatusBox
              value={count}
              subText={labelOf('UNIQUE', count)}
              onPress={() => navigate('ClientList', { title, ssidNumber, customFilter })}
            />
            <QuickStatusBox
              isData
              value={usage / count}
              subText={t('AVERAGE')}
              onPress={
                Object.keys(counterSets).length > 0 ? () => navigate('ApplicationUsageList') : undefined
              }
            />
          </View>
        )}
      </ExpandableSummaryCard>
    );
  },
);

const styles = StyleSheet.create({
  none: { color: LEGACY_COLORS.secondaryTextColor, marginHorizontal: SPACING.small },
  boxes: { flexDirection: 'row' },
});
