import { KvoText } from '@korrin/components/KvoText';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { Table } from '@korrin/components/Table';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useAppSelector } from '@korrin/store/hooks';
import type { Device } from '@korrin/store/records';
import { ssidsOnAccessPoint } from '@korrin/store/selectors/ssids';
import { StyleSheet, View } from 'react-native';

const t = makeTranslator({ scope: 'HOME.BROADCASTING_SSID' });

interface BroadcastingSSIDsCardProps {
  device: Partial<Device>;
  onPress: (ssidNumber: number) => void;
}

/** The Wi-Fi networks that an access point broadcasts. */
export const BroadcastingSSIDsCard = ({ device, onPress }: BroadcastingSSIDsCardProps) => {
  const ssids = useAppSelector((state) => ssidsOnAccessPoint(state, device));
  return (
    <View testID="BROADCASTING_SSID_CARD">
      <SummaryCard heading={t('TITLE')} subheading={t('SUBTITLE')}>
        {ssids.length === 0 ? (
          <KvoText textStyle="smallSecondary" screenStyles={styles.none}>
            {t('NO_SSIDS')}
          </KvoText>
        ) : (
          <Table
            entries={ssids.map(({ name, number }) => ({ name, number }))}
            separators={false}
            renderRow={({ name, number }) => (
              <SimpleDisclosureRow onPress={() => onPress(number)}>{name}</SimpleDisclosureRow>
            )}
          />
        )}
      </SummaryCard>
    </View>
  );
};

const styles = StyleSheet.create({ none: { textAlign: 'center' } });

export default BroadcastingSSIDsCard;
