/*
 * Keeps the typed address in local state and hands it to `onAdd` only after `isAddressOrSubnet`
 * has accepted it.
 */
import { InputModal } from '@korrin/components/InputModal';
import { IPAddressTextInput } from '@korrin/components/multiPartInput';
import { ask } from '@korrin/domain/dialogs';
import { isAddressOrSubnet } from '@korrin/domain/ipv4';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useState } from 'react';

const t = makeTranslator({ scope: 'PORT_FORWARDING_RULE' });

interface RemoteAddressModalProps {
  /** Asks for a subnet instead of a single address. */
  isRange: boolean;
  /**
   * Receives an address that has passed the check. The modal is always rendered as visible, so the
   * parent has to stop rendering it to close it.
   */
  onAdd: (address: string) => void;
  onExit: () => void;
}

/** Asks for a remote address that may use a port forwarding rule. */
export const RemoteAddressModal = ({ isRange, onAdd, onExit }: RemoteAddressModalProps) => {
  const [address, setAddress] = useState('');
  // A rejected address only brings up the error dialog. Neither callback runs, so the modal stays
  // open and the user can correct the input.
  const add = () => {
    if (isAddressOrSubnet(address)) onAdd(address);
    else void ask(I18n.t('ERROR'), t('INVALID_IP'));
  };
  return (
    <InputModal
      visible
      title={t(
        isRange
          ? 'PUBLIC_PORT_AND_ALLOWED_CONNECTIONS.RANGE_MODAL_TITLE'
          : 'PUBLIC_PORT_AND_ALLOWED_CONNECTIONS.SINGLE_MODAL_TITLE',
      )}
      customInputComponent={
        <IPAddressTextInput
          includeSubnetMask={isRange}
          leaveEditableBlank={false}
          onAddressChange={(typed) => setAddress(typed)}
        />
      }
      onPrimaryPress={add}
      onExit={onExit}
    />
  );
};
