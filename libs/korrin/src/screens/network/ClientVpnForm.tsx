/*
 * Draws the fields of a client VPN without holding their values. Each input shows a value from the
 * fields it was given and reports just its own part through edit, so the parent has to merge the
 * changes into its draft. The form's own state is limited to whether the provider picker is open
 * and whether a secret was typed.
 */
import { IPAddressInputRow } from '@korrin/components/addressRows';
import { InputRow } from '@korrin/components/InputRow';
import { KvoText } from '@korrin/components/KvoText';
import { PickerModalRow } from '@korrin/components/PickerModal';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { SPACING } from '@korrin/domain/constants';
import { extractSubnetMask, IPV4_BIT_SIZE } from '@korrin/domain/ipv4';
import { calculateNumberOfIPAddresses } from '@korrin/domain/subnets';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { DNSServers } from '@korrin/store/selectors/networkSettings';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type ClientVpnFields, DNS_PROVIDER_OPTIONS, SUBNET_PLACEHOLDER } from './clientVpn';

const t = makeTranslator({ scope: 'CLIENT_VPN' });

/** If the stored secret is eight spaces, it's only a placeholder, and the field is cleared when the user starts to edit it. */
const HIDDEN_SECRET = ' '.repeat(8);

/**
 * Gives 0 for a mask that no IPv4 address can have: 33 is more than the 32 bits of an address. A
 * mask that is NaN also gives 0, because every comparison with NaN is false.
 */
const countAddresses = (subnet: string): number => {
  const mask = extractSubnetMask(subnet);
  return mask <= IPV4_BIT_SIZE ? calculateNumberOfIPAddresses(mask) : 0;
};

interface ClientVpnFormProps {
  fields: ClientVpnFields;
  edit: (changes: Partial<ClientVpnFields>) => void;
  /** Why the subnet was refused at the last attempt to save. */
  subnetFault?: string;
  /** Replaces the typed subnet with a free one. */
  onGenerateSubnet: () => void;
}

/**
 * Holds the open state of the picker itself, so opening and closing it redraws this row and not
 * the whole form.
 */
const ProviderRow = ({ fields: { provider }, edit }: Pick<ClientVpnFormProps, 'fields' | 'edit'>) => {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <PickerModalRow
      label={t('NAMESERVERS.PROVIDER.TITLE')}
      title={t('NAMESERVERS.PROVIDER.TITLE')}
      subtitle={DNS_PROVIDER_OPTIONS.find(({ value }) => value === provider)?.label}
      items={DNS_PROVIDER_OPTIONS}
      selectedValue={provider}
      visible={isOpen}
      onPress={() => setIsOpen(true)}
      onExit={() => setIsOpen(false)}
      onValueSelect={(value) => {
        setIsOpen(false);
        // Without a value, the provider stays as it was. The change leaves the addresses alone, so
        // custom servers that were typed before are still in the draft when the user comes back to
        // the custom provider.
        if (value) edit({ provider: value });
      }}
      testID="CLIENT_VPN.DNS_PROVIDER"
    />
  );
};

/** The settings that a client VPN needs: its subnet, its DNS servers and its secret. */
export const ClientVpnForm = ({ fields, edit, subnetFault, onGenerateSubnet }: ClientVpnFormProps) => {
  const { subnet, provider, addresses, sharedSecret } = fields;
  // Each of the two inputs owns one place in the list. Editing one writes the other back at its
  // own place, so if the list is empty and the user fills in the second input first, the first
  // place is undefined.
  const [first, second] = addresses;
  // Only a secret that was typed here can be shown. Another person with the phone must not read the stored one.
  const [isTyped, setIsTyped] = useState(false);
  // Typing makes the field revealable for as long as the form is mounted, since nothing sets
  // isTyped back. Clearing the placeholder on focus calls edit directly, so focusing the field
  // alone doesn't make it revealable.
  const typeSecret = (text: string) => {
    setIsTyped(true);
    edit({ sharedSecret: text });
  };
  // The address count follows the subnet as it is typed. The fault comes from the parent and can
  // still be about the text as it was at the last attempt to save.
  return (
    <>
      <IPAddressInputRow
        title={t('SUBNET')}
        cidrAddress={subnet}
        includeSubnetMask
        leaveEditableBlank={false}
        placeholders={SUBNET_PLACEHOLDER}
        onAddressChange={(address) => edit({ subnet: address })}
      />
      {subnetFault && (
        <View style={styles.fault}>
          <KvoText textStyle="error" testID="SUBNET_ERROR_MESSAGE">
            {subnetFault}
          </KvoText>
          <RoundedButton
            buttonType={ButtonType.secondary}
            onPress={onGenerateSubnet}
            testID="SUBNET_AUTO_GENERATE"
          >
            {t('ERROR.AUTO_CONFIG_SUBNET')}
          </RoundedButton>
        </View>
      )}
      <KvoText textStyle="smallSecondary" screenStyles={styles.text}>
        {I18n.t('CONFIGURE_VLAN.SUBNET_COUNT', { address_count: countAddresses(subnet) })}
      </KvoText>
      <ProviderRow fields={fields} edit={edit} />
      <KvoText textStyle="smallSecondary" screenStyles={styles.text}>
        {t('NAMESERVERS.PROVIDER.DESCRIPTION')}
      </KvoText>
      {provider === DNSServers.custom && (
        <>
          <IPAddressInputRow
            title={t('NAMESERVERS.ADDRESSES')}
            cidrAddress={first}
            leaveEditableBlank={false}
            onAddressChange={(address) => edit({ addresses: [address, second] })}
          />
          <IPAddressInputRow
            cidrAddress={second}
            leaveEditableBlank={false}
            onAddressChange={(address) => edit({ addresses: [first, address] })}
          />
        </>
      )}
      <InputRow
        description={t('SHARED_SECRET.DESCRIPTION')}
        value={sharedSecret}
        secureTextEntry
        revealable={isTyped}
        onChangeText={typeSecret}
        onFocus={() => sharedSecret === HIDDEN_SECRET && edit({ sharedSecret: '' })}
        testID="CLIENT_VPN.SHARED_SECRET"
      >
        {t('SHARED_SECRET.TITLE')}
      </InputRow>
    </>
  );
};

const styles = StyleSheet.create({
  fault: { marginHorizontal: SPACING.default, gap: SPACING.small },
  text: { marginHorizontal: SPACING.default, marginTop: SPACING.small },
});
