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

/** As it is typed. */
interface VlanDraft {
  id: string;
  name: string;
  applianceIp: string;
  /** The length of the prefix. */
  subnetMask: string;
  useSiteToSiteVPN: boolean;
  isSecureNetworkEnabled: boolean;
  /** Nothing on a gateway that has no IPv6. */
  useIpv6?: boolean;
}

const NEW_SUBNET_MASK = '24';

/** Empty while the address is none. */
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

/** Pasted as "192.168.78.0/24", the address is the network's own, which no device can have. */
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
  /** What the id of a new VLAN begins with. */
  newId?: number;
  tellFailure?: (failure: unknown) => unknown;
  /** Called as soon as the VLAN has another id, also when the user has left its screen by then. */
  onMoved?: (before: number, id: number) => void;
}

/** Holds what a user makes of a VLAN, or of a new one, until it is saved with its firewall rules and its part in the VPN. */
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
  // A save that fails halfway leaves a VLAN behind, which the next one has to go on with.
  const [written, setWritten] = useState(opened);
  const vlan = vlans.data?.find(({ id }) => id === written?.id) ?? written;
  const sites = useAppSelector(getOrgNetworks) ?? [];
  const shared = useSharedSubnets(vlan ? [] : sites);

  /** The subnets from which this VLAN moves, until the firewall rules and its part in the VPN have followed it. */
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

  /** Somebody else may have moved or isolated the VLAN since: only what the user has changed goes over that. */
  const readHeld = async (vlanId: number) => {
    if (!networkId) throw new Error('No current network is set');
    const [held, settings, { response }] = await Promise.all([
      readNow(useVlan, { networkId, vlanId }),
      readNow(useSiteToSiteVPNSettings, { networkId }),
      fetchL3FirewallRules(networkId),
    ]);
    // An answer that says nothing of rules doesn't say that there are none.
    if (!Array.isArray(response?.rules)) throw new Error();
    return { held, heldDraft: draftOf(held, areSecuring(response.rules, held.subnet), settings) };
  };

  /** As the last save has sent it. */
  const sent = useRef<VlanSettings>(undefined);
  /** Under which the cloud holds the VLAN. It may have been made, or moved, right before the connection was lost. */
  const findId = async (): Promise<number | undefined> => {
    if (!networkId || !sent.current || sent.current.id === vlan?.id) return vlan?.id;
    return sentAmong(await readNow(useVlans, { networkId }), sent.current)?.id ?? vlan?.id;
  };

  const stored = vlan ? draftOf(vlan, isSecured, siteToSite.data) : newDraft();
  const editor = useEditor<VlanDraft>({
    // Halfway through a move the cloud says nothing true of the switches: the screen keeps what it shows.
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
      // One that has moved already becomes what the screen shows.
      const hasMoved = left.some((one) => one !== held?.subnet);
      const wanted = heldDraft && !hasMoved ? { ...heldDraft, ...changes } : draft;
      const { isSecureNetworkEnabled, useSiteToSiteVPN } = wanted;
      sent.current = settingsOf(wanted);
      const { subnet } = sent.current;
      const moved = [...left, ...(held ? [held.subnet] : [])].filter((one) => one !== subnet);
      setLeft(moved);
      // The screen doesn't follow the cloud until the move is over, so it has to show what another administrator changed before.
      if (moved.length > 0) editor.edit(changedFields(wanted, draft));
      // A new name leaves the rules as the owner has made them.
      const isKept =
        isSecureNetworkEnabled === heldDraft?.isSecureNetworkEnabled &&
        (isSecureNetworkEnabled || moved.length === 0);
      const isSecured = isKept ? undefined : isSecureNetworkEnabled;
      const protection = { isSecured, usesVpn: useSiteToSiteVPN, left: moved };
      await saveVlan(held, sent.current, protection, (saved) => {
        // The screens beneath show the VLAN by its id.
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
