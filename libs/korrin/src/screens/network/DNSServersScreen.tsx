/*
 * Lets the user pick the DNS service that a VLAN hands to its clients, or type a primary and a
 * secondary server. The editor's draft starts from settings derived from the loaded VLAN record,
 * and the radio rows and address inputs write into that draft. On saving, the draft is folded back
 * into the record's one `dnsNameservers` text. This is done on the newest record that `changeVlan`
 * hands over, so its other fields stay as they are.
 */
import { IPAddressInputRow } from '@korrin/components/addressRows';
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton } from '@korrin/components/headerButtons';
import { RadioSelectionRow } from '@korrin/components/RadioSelectionRow';
import { useEditor } from '@korrin/components/useEditor';
import { isBlankAddress } from '@korrin/domain/ipv4';
import { isSameContent } from '@korrin/domain/sameContent';
import { makeTranslator } from '@korrin/i18n/scoped';
import { DNSServers } from '@korrin/store/selectors/networkSettings';
import { getDNSSettings } from '../ports/vlanRecords';
import { otherServersOf } from '../tabs/vlans/dnsNameservers';
import { findServerFault } from './dnsServers';
import { useOpenedVlan } from './vlanChanges';

const t = makeTranslator({ scope: 'DNS_SERVER' });

/**
 * A function and not a constant, so the labels are translated when the screen renders and not once
 * when the module is loaded.
 */
const services = () => [
  {
    value: DNSServers.upstream_dns,
    label: t('SERVICES.UPSTREAM.LABEL'),
    sublabel: t('SERVICES.UPSTREAM.SUBLABEL'),
  },
  {
    value: DNSServers.google_dns,
    label: t('SERVICES.GOOGLE_DNS.LABEL'),
    sublabel: t('SERVICES.GOOGLE_DNS.SUBLABEL'),
  },
  {
    value: DNSServers.varnodns,
    label: t('SERVICES.VARNO_DNS.LABEL'),
    sublabel: t('SERVICES.VARNO_DNS.SUBLABEL'),
  },
  { value: DNSServers.custom, label: t('SERVICES.CUSTOM_DNS.LABEL') },
];

/** Returns an empty text if the user has deleted an address, and only its dots are left in the input. */
const serverOf = (typed = '') => (isBlankAddress(typed) ? '' : typed);

/** Chooses the DNS servers for the clients of a VLAN. */
const DNSServersScreen = () => {
  const { query, changeVlan } = useOpenedVlan();
  const stored = query.data && getDNSSettings(query.data);
  const editor = useEditor<ReturnType<typeof getDNSSettings>>({
    stored,
    reading: query,
    savesUnchanged: true,
    // A draft equal to the stored settings skips the check, so servers that are already in use can
    // be saved again even if `findServerFault` would object to them.
    check: (draft) => (isSameContent(draft, stored) ? undefined : findServerFault(draft)),
    save: (draft, changes) =>
      changeVlan((newest) => {
        // If the user saves without a change, the servers that another administrator has chosen meanwhile must stay.
        const isTouched = Object.keys(changes).length > 0;
        const { dnsServer, primaryDNSServer, secondaryDNSServer } = isTouched
          ? draft
          : getDNSSettings(newest);
        const shown = [primaryDNSServer, secondaryDNSServer].map(serverOf);
        const servers = [...shown, ...otherServersOf(newest)].join('\n');
        // For a service other than the custom one, the value of the service itself is stored, and
        // typed addresses are dropped.
        return { ...newest, dnsNameservers: dnsServer === DNSServers.custom ? servers : dnsServer };
      }),
  });
  useEditorHeader(editor, { LeaveButton: CancelButton });
  const { draft, edit } = editor;
  return (
    <EditorScreen editor={editor}>
      <DefaultHeader title={t('TITLE')} description={t('MESSAGE')} />
      <RadioSelectionRow
        options={services()}
        selectedValue={draft?.dnsServer}
        onSelect={(dnsServer) => edit({ dnsServer })}
      />
      {draft?.dnsServer === DNSServers.custom && (
        <>
          <IPAddressInputRow
            title={t('SERVICES.CUSTOM_DNS.PRIMARY')}
            cidrAddress={draft.primaryDNSServer}
            leaveEditableBlank={false}
            onAddressChange={(primaryDNSServer) => edit({ primaryDNSServer })}
          />
          <IPAddressInputRow
            title={t('SERVICES.CUSTOM_DNS.SECONDARY')}
            cidrAddress={draft.secondaryDNSServer}
            leaveEditableBlank={false}
            onAddressChange={(secondaryDNSServer) => edit({ secondaryDNSServer })}
          />
        </>
      )}
    </EditorScreen>
  );
};

export default DNSServersScreen;
