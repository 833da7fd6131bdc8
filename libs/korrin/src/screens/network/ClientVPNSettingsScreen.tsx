/*
 * Edits the client VPN of the current network. The wrapper reads the settings and mounts the inner
 * screen only once there is data, so the inner screen can count on having settings. That screen
 * turns them into a draft for the editor, lets ClientVpnForm change it, and saves by laying the
 * changes over the settings held at that moment. The subnet ranges of the VLANs are used both to
 * propose a subnet and to check the typed one before a save.
 */
import { useVlans } from '@korrin/api/resources/vlans';
import { type IpSecVPN, useChangeIpSecVPN, useIpSecVPN } from '@korrin/api/resources/vpn';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { SwitchRow } from '@korrin/components/switchRows';
import { useEditor } from '@korrin/components/useEditor';
import type { SubnetRange } from '@korrin/domain/ipv4';
import type { Reading } from '@korrin/domain/readings';
import { isSameContent } from '@korrin/domain/sameContent';
import { findValidSubnet, getSubnetRanges } from '@korrin/domain/subnets';
import { makeTranslator } from '@korrin/i18n/scoped';
import { DNSServers } from '@korrin/store/selectors/networkSettings';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useState } from 'react';
import { ClientVpnForm } from './ClientVpnForm';
import {
  type ClientVpnFields,
  DEFAULT_CLIENT_VPN_SUBNET,
  findClientFault,
  findSubnetFault,
  ipv4SettingsOf,
} from './clientVpn';
import { UnreadSettings } from './UnreadSettings';

const t = makeTranslator({ scope: 'CLIENT_VPN' });

interface Draft extends ClientVpnFields {
  enabled: boolean;
}

/** Returns the fields of the form. Missing settings get a default. */
const draftOf = ({ enabled, sharedSecret, ipv4 }: IpSecVPN, usedRanges: readonly SubnetRange[]): Draft => ({
  enabled,
  subnet: ipv4.subnet || findValidSubnet(usedRanges, DEFAULT_CLIENT_VPN_SUBNET),
  provider: ipv4.nameservers.provider || DNSServers.google_dns,
  addresses: ipv4.nameservers.addresses,
  // The secret of a VPN that is off isn't used again: to turn the VPN on, the user has to type a secret.
  sharedSecret: (enabled && sharedSecret) || '',
});

/**
 * False if draftOf had to fill in a missing subnet or provider, or left out the stored secret of a
 * VPN that is off. The draft then differs from the stored settings before the user has touched
 * anything.
 */
const isComplete = (settings: IpSecVPN, { subnet, provider, sharedSecret }: Draft) =>
  isSameContent(
    [settings.ipv4.subnet, settings.ipv4.nameservers.provider, settings.sharedSecret],
    [subnet, provider, sharedSecret],
  );

interface ClientVPNSettingsScreenProps {
  settings: IpSecVPN;
  reading: Reading;
}

const ClientVPNSettingsScreen = ({ settings, reading }: ClientVPNSettingsScreenProps) => {
  const { navigate } = useScreenNavigation();
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync: changeSettings } = useChangeIpSecVPN();
  // The cloud refuses this request for a site without VLANs. Such a site can still have a client VPN, so a failure is ignored.
  const vlans = useVlans({ networkId });
  // While there is no VLAN data, an empty list takes its place, so a proposed subnet isn't
  // compared with any VLAN.
  const usedRanges = getSubnetRanges(vlans.data ?? []);

  const stored = draftOf(settings, usedRanges);
  const editor = useEditor<Draft>({
    stored,
    reading,
    savesUnchanged: !isComplete(settings, stored),
    // The fields of a VPN that is off aren't checked, so incomplete fields can't keep the user
    // from turning it off.
    check: (fields) =>
      fields.enabled ? findClientFault(fields, settings.enabled ? stored : undefined) : undefined,
    save: (_, changes) =>
      changeSettings({
        networkId,
        // Fields that are missing from the changes come from the held settings, not from those
        // this screen was drawn with. If only the provider was changed, the held subnet is sent
        // along with it. The secret is sent only if the VPN will be on.
        change: (held) => {
          const { enabled, sharedSecret, ...fields } = { ...draftOf(held, usedRanges), ...changes };
          return { enabled, ipv4: ipv4SettingsOf(fields), ...(enabled && { sharedSecret }) };
        },
      }),
  });
  const { draft = stored, edit } = editor;

  // Set by an attempt to save with the VPN on, and cleared by the next such attempt or by
  // generating a subnet. Typing alone leaves it in place.
  const [subnetFault, setSubnetFault] = useState<string>();
  // Checks the subnet before the editor gets to save. Returning false ends the attempt with the
  // fault on the form.
  const save = async () => {
    if (draft.enabled) {
      const fault = findSubnetFault(draft.subnet, usedRanges);
      setSubnetFault(fault);
      if (fault) return false;
    }
    return editor.save();
  };
  // The save above has to come after the spread. Otherwise the header would call the editor's own
  // save and skip the subnet check.
  useEditorHeader({ ...editor, save }, { discardsChanges: true });
  const generateSubnet = () => {
    edit({ subnet: findValidSubnet(usedRanges, DEFAULT_CLIENT_VPN_SUBNET) });
    setSubnetFault(undefined);
  };

  return (
    <EditorScreen editor={{ isPending: editor.isPending || vlans.isLoading }}>
      <SwitchRow
        value={draft.enabled}
        onValueChange={(enabled) => edit({ enabled })}
        testID={`CLIENT_VPN.${draft.enabled ? 'ENABLED' : 'DISABLED'}`}
      >
        {t('ENABLED')}
      </SwitchRow>
      {settings.enabled && (
        <SimpleDisclosureRow
          subtitle={t('USER.SUBTITLE')}
          onPress={() => navigate('AdminAndAuthUser', { isFromClientVPN: true })}
          testID="CLIENT_VPN.ADMIN"
        >
          {t('USER.TITLE')}
        </SimpleDisclosureRow>
      )}
      <ClientVpnForm fields={draft} edit={edit} subnetFault={subnetFault} onGenerateSubnet={generateSubnet} />
    </EditorScreen>
  );
};

/** The settings of the client VPN, through which users reach the site's network from elsewhere. */
const ClientVPNSettingsScreenWrapper = () => {
  const query = useIpSecVPN({ networkId: useCurrentNetworkId() });
  if (!query.data) return <UnreadSettings reading={query} />;
  return <ClientVPNSettingsScreen settings={query.data} reading={query} />;
};

export default ClientVPNSettingsScreenWrapper;
