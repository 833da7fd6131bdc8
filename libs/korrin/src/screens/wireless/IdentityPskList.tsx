/*
 * Renders the identity PSKs of a reading as rows that mask their passphrase until it is revealed,
 * below a heading with an add button. The caller supplies the reading; nothing is requested here.
 * Adding hands the current entries to `addIdentityPsk`, while pressing a row opens the
 * `ConfigureIpsk` screen with that entry. The spinner and the failure notice come after the rows,
 * so entries already held stay visible in both states.
 */
import type { IdentityPskResponse } from '@korrin/api/resources/ssids';
import { AddButton } from '@korrin/components/headerButtons';
import { RevealPasswordButton } from '@korrin/components/inputButtons';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { Waiting } from '@korrin/components/Waiting';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { SPACING } from '@korrin/domain/constants';
import { failedOf, isFirstReading, type Reading } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { addIdentityPsk } from './identityPsks';

const t = makeTranslator({ scope: 'SSID_CONFIGURATION.ACCESS_CONTROL.PASSWORD.CONFIG.IPSK' });

/** Always equally long, so that it doesn't reveal the length of the password. */
const HIDDEN_PASSWORD_TEXT = '●'.repeat(8);

const IdentityPskRow = ({ ipsk, onPress }: { ipsk: IdentityPskResponse; onPress: () => void }) => {
  // Kept per row, so revealing one passphrase leaves the others masked. The list keys rows by
  // `ipsk.id`, so the flag stays with its entry if the order changes, and a remounted row starts
  // masked again.
  const [isRevealed, setIsRevealed] = useState(false);
  return (
    <SimpleDisclosureRow
      onPress={onPress}
      hideDisclosureIcon
      style={styles.row}
      subtitle={isRevealed ? ipsk.passphrase : HIDDEN_PASSWORD_TEXT}
      deleteIcon={
        <RevealPasswordButton passwordVisible={isRevealed} onPress={() => setIsRevealed(!isRevealed)} />
      }
    >
      {ipsk.name}
    </SimpleDisclosureRow>
  );
};

interface IdentityPskListProps {
  ssidNumber: number;
  reading: Reading & { data?: readonly IdentityPskResponse[] };
}

/** The identity PSKs of a Wi-Fi network, which are passwords for single users. */
export const IdentityPskList = ({ ssidNumber, reading }: IdentityPskListProps) => {
  // An empty list can mean "none exist" or "not read yet"; `isFirstReading` and `failedOf` below
  // tell these apart.
  const { data: ipsks = [] } = reading;
  const { navigate } = useScreenNavigation();
  // Navigation is passed as a callback, so `addIdentityPsk` decides whether the form opens. Unlike
  // a row press, this route gets no `ipsk`.
  const add = () => addIdentityPsk(ipsks, () => navigate('ConfigureIpsk', { ssidNumber }));
  return (
    <View style={styles.list}>
      <View style={styles.heading}>
        <KvoText textStyle="secondary" screenStyles={styles.title}>
          {t('SUBLABEL')}
        </KvoText>
        <AddButton onPress={add} />
      </View>
      {ipsks.map((ipsk) => (
        <IdentityPskRow
          key={ipsk.id}
          ipsk={ipsk}
          onPress={() => navigate('ConfigureIpsk', { ipsk, ssidNumber })}
        />
      ))}
      {isFirstReading(reading) && <KvoSpinner />}
      {failedOf(reading).length > 0 && <Waiting reading={reading} />}
    </View>
  );
};

const styles = StyleSheet.create({
  list: { marginTop: SPACING.small },
  heading: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1 },
  row: { paddingHorizontal: 0 },
});
