/*
 * Renders a summary card with one tappable row for each network that the store's selector returns
 * for the given device, and hands the number of a tapped network to the caller. The rows come
 * straight from the store: the card's own request only brings that store up to date, and its
 * progress goes to the card as `reading`.
 */
import { KvoText } from '@korrin/components/KvoText';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { Table } from '@korrin/components/Table';
import { useReading } from '@korrin/components/useReading';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import type { Device } from '@korrin/store/records';
import { slimSsidsSelector, ssidsOnAccessPoint } from '@korrin/store/selectors/ssids';
import { useCurrentNetworkId } from '@korrin/store/session';
import { StyleSheet, View } from 'react-native';

const t = makeTranslator({ scope: 'HOME.BROADCASTING_SSID' });

interface BroadcastingSSIDsCardProps {
  device: Partial<Device>;
  onPress: (ssidNumber: number) => void;
}

/** The Wi-Fi networks that are set up for an access point, even if they are turned off. */
export const BroadcastingSSIDsCard = ({ device, onPress }: BroadcastingSSIDsCardProps) => {
  const { getSsids } = useActions();
  const networkId = useCurrentNetworkId() ?? '';
  const ssids = useAppSelector((state) => ssidsOnAccessPoint(state, device));
  // As soon as it's loaded, the store's list contains all Wi-Fi slots of the site, even if none is in use.
  const isKnown = useAppSelector(slimSsidsSelector).length > 0;
  // Whether the list has been read is judged by the slots of the whole site and not by `ssids`. An
  // access point without networks has an empty `ssids` even after a successful read, so that list
  // can't tell "none" from "not loaded yet".
  const reading = useReading(() => getSsids(networkId), networkId, isKnown);
  const content = () => {
    // An access point with no networks gets a sentence in place of a table without rows.
    if (ssids.length === 0) {
      return (
        <KvoText textStyle="smallSecondary" screenStyles={styles.none}>
          {t('NO_SSIDS')}
        </KvoText>
      );
    }
    return (
      <Table
        entries={ssids.map(({ name, number }) => ({ name, number }))}
        separators={false}
        renderRow={({ name, number }) => (
          <SimpleDisclosureRow onPress={() => onPress(number)}>{name}</SimpleDisclosureRow>
        )}
      />
    );
  };
  return (
    <View testID="BROADCASTING_SSID_CARD">
      <SummaryCard heading={t('TITLE')} subheading={t('SUBTITLE')} reading={reading}>
        {content()}
      </SummaryCard>
    </View>
  );
};

const styles = StyleSheet.create({ none: { textAlign: 'center' } });

export default BroadcastingSSIDsCard;
