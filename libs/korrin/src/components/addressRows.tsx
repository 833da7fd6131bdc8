/*
 * Offers two form rows, one for typing an IP address and one for picking a subnet mask from a list
 * in a modal. The mask row holds its open state and the last pick itself, and hands each pick to
 * the parent.
 */
import { SPACING } from '@korrin/domain/constants';
import { MASK_ROWS } from '@korrin/domain/ipv4';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { IPAddressTextInput, type IPAddressTextInputProps } from './multiPartInput';
import { PickerModalRow } from './PickerModal';

/** An `IPAddressTextInput` with the margins of a row. */
export const IPAddressInputRow = <Name,>(props: IPAddressTextInputProps<Name>) => (
  <View style={styles.row}>
    <IPAddressTextInput {...props} />
  </View>
);

/**
 * The parent isn't told of this default, since `onApplySubnetMask` is called only after a pick. 24
 * bits stand for the mask 255.255.255.0.
 */
export const INITIAL_SUBNET_MASK = '24';

interface SubnetMaskSelectionRowProps {
  /** The prefix length, as text. Without it, the row remembers the user's choice itself. */
  value?: string | null;
  onApplySubnetMask: (length: string) => void;
}

const t = makeTranslator({ scope: 'SUBNET_MASK_ROW' });

export const SubnetMaskSelectionRow = ({ value, onApplySubnetMask }: SubnetMaskSelectionRowProps) => {
  const [chosen, setChosen] = useState(INITIAL_SUBNET_MASK);
  const [isOpen, setIsOpen] = useState(false);
  // Null and an empty text count as no value too, so the row then shows its own choice.
  const shown = value || chosen;
  return (
    <PickerModalRow
      label={t('LABEL')}
      title={t('MODAL_TITLE')}
      subtitle={shown}
      context="subnetting"
      items={MASK_ROWS}
      selectedValue={shown}
      visible={isOpen}
      onPress={() => setIsOpen(true)}
      onExit={() => setIsOpen(false)}
      onValueSelect={(length) => {
        setIsOpen(false);
        // A selection without a value only closes the modal, and the earlier choice stays.
        if (!length) return;
        setChosen(length);
        onApplySubnetMask(length);
      }}
    />
  );
};

const styles = StyleSheet.create({
  row: { marginHorizontal: SPACING.default, marginBottom: SPACING.small },
});
