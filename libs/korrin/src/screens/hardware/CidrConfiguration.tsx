import { IPAddressTextInput } from '@korrin/components/multiPartInput';
import { UnderlinedTextInput } from '@korrin/components/UnderlinedTextInput';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'L3_FIREWALL_RULE.CIDR' });

interface CidrConfigurationProps {
  cidr: string;
  setCidr: (cidr: string) => void;
  showPort: boolean;
  port: string;
  setPort: (port: string) => void;
}

/** One side of a firewall rule: a network, and the port there. */
export const CidrConfiguration = ({ cidr, setCidr, showPort, port, setPort }: CidrConfigurationProps) => (
  <>
    <IPAddressTextInput
      title={t('TITLE')}
      footer={t('LEAVE_BLANK_CIDR')}
      includeSubnetMask
      // `cidrAddress` changes at each key, and a half-typed address must not empty the fields.
      leaveEditableBlank={false}
      cidrAddress={cidr}
      onAddressChange={setCidr}
    />
    {showPort && (
      <UnderlinedTextInput
        title={t('PORT.TITLE')}
        footer={t('LEAVE_BLANK_PORT')}
        accessibilityLabel={t('PORT.TITLE')}
        placeholder={t('PORT.PLACEHOLDER')}
        value={port}
        onChangeText={(typed) => setPort(typed)}
      />
    )}
  </>
);
