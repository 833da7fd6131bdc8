import { workFor } from '@korrin/api/belonging';
import { readNow } from '@korrin/api/changes';
import { useVlan, useVlans, type Vlan } from '@korrin/api/resources/vlans';
import { type SiteToSiteVPN, useSiteToSiteVPNSettings } from '@korrin/api/resources/vpn';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { isIPv6Capable } from '@korrin/domain/deviceModels';
import { extractNetworkPrefix, extractSubnetMask, intToIp4, ip4ToInt } from '@korrin/domain/ipv4';
import { changedFields } from '@korrin/domain/sameContent';
import { validateVlanId } from '@korrin/domain/ssidHelpers';
import {
  getNamedRanges,
  getNextValidIPv4Subnet,
  getSubnetOfAddress,
  getSubnetRanges,
} from '@korrin/domain/subnets';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { qzDeviceSelector } from '@korrin/store/selectors/devices';
import {
  areSecuring,
  getIsNetworkSecured,
  getL3FirewallRulesWithoutDefault,
} from '@korrin/store/selectors/networkSettings';
import { getOrgNetworks } from '@korrin/store/selectors/organizations';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useRef, useState } from 'react';
import { useSharedSubnets } from './sharedSubnets';
import { replaceSelectedVlan, sentAmong, useSaveVlan } from './vlanChanges';
import { useCheckMove } from './vlanMoves';
import type { VlanSettings } from './vlanSettings';

/** The form's fields as the user has typed them. */
interface VlanDraft {
  id: string;
  name: string;
  applianceIp: string;
  /** The prefix length, such as "24" for 255.255.255.0. */
  subnetMask: string;
  useSiteToSiteVPN: boolean;
  isSecureNetworkEnabled: boolean;
  /** `undefined` on a gateway without IPv6. */
  useIpv6?: boolean;
}

const NEW_SUBNET_MASK = '24';

/** Returns an empty text while the address is invalid. */
export const subnetOf = ({ applianceIp, subnetMask }: Pick<VlanDraft, 'applianceIp' | 'subnetMask'>) =>
  getSubnetOfAddress(applianceIp, Number.parseInt(subnetMask, 10)) ?? '';

const draftOf = (
  { id, name, applianceIp, subnet, ipv6 }: Vlan,
  isSecureNetworkEnabled: boolean,
  siteToSite?: SiteToSiteVPN,
): VlanDraft => ({
  id: String(id),
  name,
  applianceIp,
  subnetMask: String(extractSubnetMask(subnet)),
  useSiteToSiteVPN:
    siteToSite?.subnets?.some(({ localSubnet, useVpn }) => localSubnet === subnet && useVpn) ?? false,
  isSecureNetworkEnabled,
  useIpv6: ipv6?.enabled,
});

/** If the user enters the subnet's own address, such as 192.168.78.0, which the gateway can't have, returns the next one. */
const gatewayOf = (draft: VlanDraft): string =>
  draft.applianceIp === extractNetworkPrefix(subnetOf(draft))
    ? intToIp4(ip4ToInt(draft.applianceIp) + 1)
    : draft.applianceIp;

const settingsOf = (draft: VlanDraft): VlanSettings => ({
  id: Number.parseInt(draft.id, 10),
  name: draft.name,
  applianceIp: gatewayOf(draft),
  subnet: subnetOf(draft),
  ...(draft.useIpv6 !== undefined && { ipv6: { enabled: draft.useIpv6 } }),
});

interface VlanEditorOptions {
  /** The id that the form proposes for a new VLAN. */
  newId?: number;
  tellFailure?: (failure: unknown) => unknown;
  /** Called as soon as the VLAN has another id, also when the user has left its screen by then. */
  onMoved?: (before: number, id: number) => void;
}

/** Holds the user's changes to a VLAN, or a new VLAN, until it's saved with its firewall rules and its part in the VPN. */
export const useVlanEditor = (
  opened: Vlan | undefined,
  { newId, tellFailure, onMoved }: VlanEditorOptions = {},
) => {
  const networkId = useCurrentNetworkId();
  const { fetchL3FirewallRules } = useActions();
  const dispatch = useAppDispatch();
  const saveVlan = useSaveVlan();
  const checkMove = useCheckMove();

  const vlans = useVlans({ networkId });
  const siteToSite = useSiteToSiteVPNSettings({ networkId });
  const firewall = useReading(() => fetchL3FirewallRules(), networkId);
  // The VLAN as it was last saved. If a save fails halfway, the next one has to continue with this VLAN.
  const [written, setWritten] = useState(opened);
  const vlan = vlans.data?.find(({ id }) => id === written?.id) ?? written;
  const sites = useAppSelector(getOrgNetworks) ?? [];
  const shared = useSharedSubnets(vlan ? [] : sites);

  /** The VLAN's earlier subnets, until the firewall rules and the VPN use the new one. */
  const [left, setLeft] = useState<readonly string[]>([]);
  const hasRulesToMove = left.some((subnet) => subnet !== vlan?.subnet);
  const isSecured = useAppSelector((state) => getIsNetworkSecured(state, vlan?.subnet));
  const canUseIpv6 = isIPv6Capable(useAppSelector(qzDeviceSelector));

  const namedRanges = getNamedRanges(useAppSelector(getL3FirewallRulesWithoutDefault));
  const usedRanges = [...getSubnetRanges(vlans.data ?? []), ...namedRanges];
  const newDraft = (): VlanDraft => ({
    id: String(newId ?? ''),
    name: '',
    applianceIp: getNextValidIPv4Subnet(shared.settings, usedRanges).applianceIp,
    subnetMask: NEW_SUBNET_MASK,
    useSiteToSiteVPN: false,
    isSecureNetworkEnabled: false,
    useIpv6: canUseIpv6 ? false : undefined,
  });

  /** Reads the VLAN's current data, which another administrator may have changed. Only the user's own changes replace it. */
  const readHeld = async (vlanId: number) => {
    if (!networkId) throw new Error('No current network is set');
    const [held, settings, { response }] = await Promise.all([
      readNow(useVlan, { networkId, vlanId }),
      readNow(useSiteToSiteVPNSettings, { networkId }),
      fetchL3FirewallRules(networkId),
    ]);
    // A response without `rules` doesn't mean that there are no rules.
    if (!Array.isArray(response?.rules)) throw new Error();
    return { held, heldDraft: draftOf(held, areSecuring(response.rules, held.subnet), settings) };
  };

  /** The settings that the last save has sent. */
  const sent = useRef<VlanSettings>(undefined);
  /** Returns the VLAN's id in the cloud, which the last save may have set or changed although its response was lost. */
  const findId = async (): Promise<number | undefined> => {
    if (!networkId || !sent.current || sent.current.id === vlan?.id) return vlan?.id;
    return sentAmong(await readNow(useVlans, { networkId }), sent.current)?.id ?? vlan?.id;
  };

  const stored = vlan ? draftOf(vlan, isSecured, siteToSite.data) : newDraft();
  const editor = useEditor<VlanDraft>({
    // Until the rules and the VPN have followed the VLAN to a new subnet, the cloud's data would show the toggles wrongly.
    stored: left.length > 0 ? undefined : stored,
    reading: [vlans, siteToSite, firewall, ...shared.readings],
    savesUnchanged: !vlan || hasRulesToMove,
    tellFailure,
    check: (draft) => {
      if (!subnetOf(draft)) return I18n.t('CONFIGURE_VLAN.IP.ERROR');
      return Number.isNaN(settingsOf(draft).id) ? validateVlanId(draft.id) : undefined;
    },
    save: async (draft, changes) => {
      const { isWanted } = workFor('network');
      const heldId = await findId();
      const { held, heldDraft } = heldId === undefined ? {} : await readHeld(heldId);
      // If an earlier attempt has already moved the VLAN, everything that the screen shows is saved, and not only the changes.
      const hasMoved = left.some((one) => one !== held?.subnet);
      const wanted = heldDraft && !hasMoved ? { ...heldDraft, ...changes } : draft;
      const { isSecureNetworkEnabled, useSiteToSiteVPN } = wanted;
      sent.current = settingsOf(wanted);
      const { subnet } = sent.current;
      const moved = [...left, ...(held ? [held.subnet] : [])].filter((one) => one !== subnet);
      setLeft(moved);
      // Until the move is over, the screen ignores the cloud's data, so copy other administrators' changes into the form.
      if (moved.length > 0) editor.edit(changedFields(wanted, draft));
      // The rules that isolate the VLAN stay as they are, unless the toggle was moved, or the VLAN isn't isolated and gets a new
      // subnet.
      const isKept =
        isSecureNetworkEnabled === heldDraft?.isSecureNetworkEnabled &&
        (isSecureNetworkEnabled || moved.length === 0);
      const isSecured = isKept ? undefined : isSecureNetworkEnabled;
      const protection = { isSecured, usesVpn: useSiteToSiteVPN, left: moved };
      await saveVlan(held, sent.current, protection, (saved) => {
        // The screens behind this one find the VLAN by its id, so they need the new one.
        if (vlan && vlan.id !== saved.id && isWanted()) {
          dispatch(replaceSelectedVlan(vlan.id, saved.id));
          onMoved?.(vlan.id, saved.id);
        }
        setWritten(saved);
      });
      setLeft([]);
    },
  });

  const { draft } = editor;
  const [isChecking, setIsChecking] = useState(false);
  const isBusy = useRef(false);
  const isClear = async () => {
    const wanted = draft && settingsOf(draft);
    if (!vlan || !wanted?.subnet || Number.isNaN(wanted.id)) return true;
    const places = ['id', 'subnet', 'applianceIp'] as const;
    if (places.every((field) => wanted[field] === vlan[field])) return true;
    setIsChecking(true);
    const heldId = await findId().catch(() => undefined);
    const canMove = await checkMove(heldId ?? vlan.id, wanted);
    setIsChecking(false);
    return canMove;
  };
  const save = async (): Promise<boolean> => {
    if (isBusy.current) return false;
    isBusy.current = true;
    const isSaved = (await isClear()) && (await editor.save());
    isBusy.current = false;
    return isSaved;
  };

  return {
    editor: {
      ...editor,
      save,
      isChanged: editor.isChanged || hasRulesToMove,
      canSave: editor.canSave && Boolean(draft?.name && draft.id && subnetOf(draft)),
      isSaving: editor.isSaving || isChecking,
      isPending: editor.isPending || isChecking,
    },
    vlan,
    canUseIpv6,
    hasRulesToMove,
    isHub: siteToSite.data?.mode === 'hub',
  };
};
