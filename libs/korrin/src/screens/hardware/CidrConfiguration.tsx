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

/** The source or the destination of a firewall rule: an address range and a port. */
export const CidrConfiguration = ({ cidr, setCidr, showPort, port, setPort }: CidrConfigurationProps) => (
  <>
    {fitsAddressInput(cidr) ? (
      <IPAddressTextInput
        title={t('TITLE')}
        footer={t('LEAVE_BLANK_CIDR')}
        includeSubnetMask
        // `cidrAddress` changes with every key press. By default, each change would empty the fields.
        leaveEditableBlank={false}
        cidrAddress={cidr}
        onAddressChange={setCidr}
      />
    ) : (
      // The web console also allows host names and lists of address ranges. The app shows them, but can't edit them.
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
