import { FormItem } from '@korrin/components/FormItem';
import { KvoText } from '@korrin/components/KvoText';
import { IPAddressTextInput } from '@korrin/components/multiPartInput';
import { UnderlinedTextInput } from '@korrin/components/UnderlinedTextInput';
import { fitsAddressInput } from '@korrin/domain/ipv4';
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
    {fitsAddressInput(cidr) ? (
      <IPAddressTextInput
        title={t('TITLE')}
        footer={t('LEAVE_BLANK_CIDR')}
        includeSubnetMask
        // `cidrAddress` changes at each key, and a half-typed address must not empty the fields.
        leaveEditableBlank={false}
        cidrAddress={cidr}
        onAddressChange={setCidr}
      />
    ) : (
      // The console also writes names and several networks, which stay as they are.
      <FormItem title={t('TITLE')}>
        <KvoText>{cidr}</KvoText>
      </FormItem>
    )}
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
