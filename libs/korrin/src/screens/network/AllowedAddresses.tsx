/*
 * Shows the allowed remote addresses as rows that can be deleted, and opens a modal to add one.
 * The parent owns the list: adding and deleting build a new list for onChange, and the rows change
 * once the parent passes it back.
 */
import { EditableRow } from '@korrin/components/EditableRow';
import { KvoText } from '@korrin/components/KvoText';
import { ListRow } from '@korrin/components/ListRow';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { SPACING } from '@korrin/domain/constants';
import { showActionSheet } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  ALLOWED_IPS_ANY,
  createAllowedIPsTableData,
  withAllowedIp,
  withoutAllowedIp,
} from './portForwardingRules';
import { RemoteAddressModal } from './RemoteAddressModal';

const t = makeTranslator({ scope: 'PORT_FORWARDING_RULE.PUBLIC_PORT_AND_ALLOWED_CONNECTIONS' });

interface AllowedAddressesProps {
  allowedIps: readonly string[];
  onChange: (allowedIps: string[]) => void;
}

/** The remote addresses that may use a port forwarding rule. The user can add and delete them. */
export const AllowedAddresses = ({ allowedIps, onChange }: AllowedAddressesProps) => {
  // Undefined while the modal is closed. Otherwise it also tells the modal whether to ask for a
  // single address or a range.
  const [adding, setAdding] = useState<'one' | 'range'>();
  // The index follows the order of the labels: 0 is a single address, and 1 is a range.
  const chooseKind = () =>
    showActionSheet(
      [t('ADD_RULE.SINGLE'), t('ADD_RULE.RANGE')],
      (index) => setAdding(index === 0 ? 'one' : 'range'),
      { title: t('ADD_RULE.TITLE') },
    );
  const add = (address: string) => {
    onChange(withAllowedIp(allowedIps, address));
    setAdding(undefined);
  };
  // A row's place serves as an index into allowedIps when the row is deleted, so the table data
  // has to keep the order and length of that list.
  return (
    <>
      <SectionListHeader heading={t('ALLOWED_PUBLIC_IPS.TITLE')} onPress={chooseKind} />
      <View style={styles.rows}>
        {createAllowedIPsTableData({ allowedIps }).map(({ address }, place) => (
          <EditableRow key={place} isEditing onDelete={() => onChange(withoutAllowedIp(allowedIps, place))}>
            <ListRow rowStyles={styles.row}>{address}</ListRow>
          </EditableRow>
        ))}
      </View>
      {(allowedIps.length === 0 || allowedIps[0] === ALLOWED_IPS_ANY) && (
        <KvoText textStyle="small">{t('ALLOWED_PUBLIC_IPS.ANY')}</KvoText>
      )}
      {adding && (
        <RemoteAddressModal isRange={adding === 'range'} onAdd={add} onExit={() => setAdding(undefined)} />
      )}
    </>
  );
};

// Cancels the left margin that rows with a Delete button have of their own.
const styles = StyleSheet.create({
  rows: { marginLeft: -SPACING.default },
  row: { paddingHorizontal: SPACING.default },
});
