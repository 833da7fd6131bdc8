/*
 * Lets the user pick one of the DNS services for a VLAN, or type custom servers. `getDNSSettings`
 * turns the VLAN into the editor's draft, the rows and inputs change that draft, and
 * `dnsNameserversOf` turns it back into the VLAN's `dnsNameservers` field on saving. Saving is
 * started from the header, which gets the editor's state with one extra condition for the custom
 * row.
 */
import { useVlan } from '@korrin/api/resources/vlans';
import { useScreenParams } from '@korrin/components/navigation';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { Waiting } from '@korrin/components/newer/Waiting';
import { useEditor } from '@korrin/components/useEditor';
import { Box } from '@korrin/design/Box';
import { Form } from '@korrin/design/form';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { RadioButton } from '@korrin/design/RadioButton';
import { Screen } from '@korrin/design/Screen';
import { Heading } from '@korrin/design/Text';
import { failedOf } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { DNSServers } from '@korrin/store/selectors/networkSettings';
import { useCurrentNetworkId } from '@korrin/store/session';
import { findServerFault } from '../../network/dnsServers';
import { useChangeVlan } from '../../network/vlanChanges';
import { getDNSSettings } from '../../ports/vlanRecords';
import { dnsNameserversOf } from './dnsNameservers';

const t = makeTranslator({ scope: 'DNS_SERVER' });
const service = makeTranslator({ scope: 'DNS_SERVER.SERVICES' });

/**
 * A function rather than a constant, so that the labels are translated when the screen renders and
 * not when the module loads.
 */
const services = () => [
  {
    value: DNSServers.upstream_dns,
    title: service('UPSTREAM.LABEL'),
    description: service('UPSTREAM.SUBLABEL'),
  },
  {
    value: DNSServers.google_dns,
    title: service('GOOGLE_DNS.LABEL'),
    description: service('GOOGLE_DNS.SUBLABEL'),
  },
  {
    value: DNSServers.varnodns,
    title: service('VARNO_DNS.LABEL'),
    description: service('VARNO_DNS.SUBLABEL'),
  },
  { value: DNSServers.custom, title: service('CUSTOM_DNS.LABEL') },
];

/**
 * Shared by both server inputs. `as const` keeps `inputMode` a literal type instead of a plain
 * string.
 */
const field = { placeholder: '192.163.132.20', inputMode: 'decimal' } as const;
const gear = <Icon name="Gear" size={22} />;

/** Changes the DNS servers of a VLAN. */
export const DnsServerScreen = () => {
  const { vlanId } = useScreenParams<'DnsServer'>();
  const query = useVlan({ networkId: useCurrentNetworkId(), vlanId });
  const changeVlan = useChangeVlan(vlanId);
  const stored = query.data && getDNSSettings(query.data);
  const editor = useEditor<ReturnType<typeof getDNSSettings>>({
    stored,
    check: findServerFault,
    // The draft can't be merged into the VLAN directly, because its service and two servers are
    // stored together in `dnsNameservers`. The other fields are taken from the newest VLAN.
    save: (draft) => changeVlan((newest) => ({ ...newest, dnsNameservers: dnsNameserversOf(draft, newest) })),
  });
  const { draft, edit } = editor;
  // Can be true only if there is a draft. TypeScript relies on this below, where the draft's
  // servers are read without a check for undefined.
  const isCustom = draft?.dnsServer === DNSServers.custom;
  // Choosing the custom row isn't a change until the user has typed a server.
  const isNamed =
    !isCustom ||
    stored?.dnsServer === DNSServers.custom ||
    Boolean(draft.primaryDNSServer || draft.secondaryDNSServer);
  // Suppose a listed service is stored and the user taps the custom row while both inputs are
  // empty: `isNamed` is false, so the header is told that nothing has changed and nothing can be
  // saved. The first character typed in either input makes it true. If custom servers were stored
  // already, it is true from the start, so emptying the inputs still counts as a change.
  useEditorHeader(
    { ...editor, isChanged: editor.isChanged && isNamed, canSave: editor.canSave && isNamed },
    { staysOpen: true },
  );
  // Only a failed reading replaces the screen. While the VLAN is still being read there is no
  // draft, and the list shows as many loading rows as there are services. It does the same during
  // a save.
  if (failedOf(query).length > 0) return <Waiting reading={query} />;
  return (
    <Screen addDefaultPadding>
      <Box bottomDividerBorder paddingBottom="xs">
        <Heading>{t('TITLE')}</Heading>
      </Box>
      <List loading={(!draft || editor.isSaving) && { numberOfRows: services().length }}>
        {services().map(({ value, ...row }) => (
          <List.Item
            key={value}
            {...row}
            // The fields for custom servers belong to this row, so the separator comes after them.
            last={isCustom && value === DNSServers.custom}
            hidePressable
            isSpokenFor
            onPress={() => edit({ dnsServer: value })}
            leftAccessory={gear}
            rightAccessory={
              <RadioButton
                value={value}
                checkedValue={draft?.dnsServer}
                onValueChange={(dnsServer) => edit({ dnsServer })}
              />
            }
          />
        ))}
        {isCustom && (
          <Box padding="sm" gap="xs">
            <Form {...editor.form}>
              <Form.Input {...field} name="primaryDNSServer" label={service('CUSTOM_DNS.PRIMARY')} />
              <Form.Input {...field} name="secondaryDNSServer" label={service('CUSTOM_DNS.SECONDARY')} />
            </Form>
          </Box>
        )}
      </List>
    </Screen>
  );
};

export default DnsServerScreen;
