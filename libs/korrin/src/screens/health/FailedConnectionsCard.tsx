/*
 * Shows one tile per Wi-Fi network with its count of failed connections, and a row that leads to
 * the full list. The counts come straight from the store, while the loading flag and the reading
 * come from the parent and reach only the card around them. Tiles and row open the same list
 * screen and differ only in the search text they pass along.
 */
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { useScreenNavigation } from '@korrin/components/navigation';
import { QuickStatusBox } from '@korrin/components/QuickStatusBox';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { SPACING } from '@korrin/domain/constants';
import { GeneralStatus } from '@korrin/domain/enums';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import { failedConnectionsForSSIDs } from '@korrin/store/selectors/ssids';
import { StyleSheet, View } from 'react-native';
import type { HealthCardProps } from './useHealthData';

const t = makeTranslator({ scope: 'FAILED_CONNECTIONS_CARD' });

/** With this many failed connections, a Wi-Fi network is shown as bad. */
const MANY = 10;

const FailedConnectionsCount = () => {
  const { navigate } = useScreenNavigation();
  const failures = useAppSelector(failedConnectionsForSSIDs);
  // A tile passes its network's name, so the list opens with that name in the search field. The
  // row at the bottom passes nothing and gets the empty default.
  const pushFailedConnectionsList = (searchPrefill = '') =>
    navigate('FailedWirelessConnectionsList', { searchPrefill });
  return (
    <>
      <View style={styles.tiles}>
        {Object.entries(failures).map(([name, list]) => {
          // A network without a list counts as 0 and still gets a tile. The limit itself is
          // already bad: 9 failures show as good, 10 as bad.
          const count = list?.length ?? 0;
          return (
            <View key={name} style={styles.tile}>
              <QuickStatusBox
                value={count}
                subText={name}
                status={count < MANY ? GeneralStatus.good : GeneralStatus.bad}
                onPress={() => pushFailedConnectionsList(name)}
              />
            </View>
          );
        })}
      </View>
      <DisclosureRow isFullButton screenStyles={styles.seeAll} onPress={() => pushFailedConnectionsList()}>
        {I18n.t('SEE_ALL')}
      </DisclosureRow>
    </>
  );
};

/** How often clients failed to connect to each Wi-Fi network. */
export const FailedConnectionsCard = ({ isLoading, reading }: HealthCardProps) => (
  <SummaryCard heading={t('HEADING')} subheading={t('SUBHEADING')} loading={isLoading} reading={reading}>
    <FailedConnectionsCount />
  </SummaryCard>
);

/**
 * Tiles start at a width of 80 and grow to fill their line; those that don't fit wrap onto the
 * next one.
 */
const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', rowGap: SPACING.small },
  seeAll: { paddingHorizontal: 0 },
  tile: { flexGrow: 1, flexBasis: 80 },
});

export default FailedConnectionsCard;
