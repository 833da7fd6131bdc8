import type { ExportTemplateResponse } from '@korrin/api/resources/templates';
import { DEFAULT_VLAN, MAX_SSIDS } from '@korrin/domain/constants';
import { isUnconfiguredSSID } from '@korrin/domain/ssidHelpers';
import { getApplianceIpFromSubnet, getNextValidIPv4Subnet, getSubnetRanges } from '@korrin/domain/subnets';
import { moveReservations } from '../../network/vlanSettings';

// Rules for the import of a template: which slots the Wi-Fi networks take, and which ids and subnets the VLANs can have.

export type TemplateSsid = NonNullable<ExportTemplateResponse['ssids']>[number];
export type TemplateVlan = NonNullable<ExportTemplateResponse['vlans']>[number];

const keyOf = (name: string, id: number) => `${name}.${id}`.replace(/\s/g, '');

/** The key by which an SSID of the template is chosen. */
export const importFormatSsidId = ({ name, number }: TemplateSsid): string => keyOf(name, number);
export const importFormatVlanId = ({ name, id }: TemplateVlan): string => keyOf(name, id);

// The slots of the Wi-Fi networks

/** For each slot, the key of the imported SSID that takes it, or an empty text. */
export type Slots = readonly string[];
export type NetworkSsids = readonly { number: number; name: string }[];

export const freeSlots = (): Slots => Array.from({ length: MAX_SSIDS }, () => '');

/** Gives the SSID those of the `given` slots that are free, and frees the others. */
export const overwriteSlots = (slots: Slots, key: string, given: readonly number[]): Slots =>
  slots.map((holder, slot) => {
    if (!given.includes(slot)) return holder;
    return holder === '' ? key : '';
  });

export const nameInSlot = (existing: NetworkSsids, slot: number): string | undefined =>
  existing.find(({ number }) => number === slot)?.name;

/** The names of the Wi-Fi networks that the import has written, by slot. */
export type SentSsids = Readonly<Record<number, string>>;
export const isBrought = (sent: SentSsids, existing: NetworkSsids, slot: number): boolean =>
  slot in sent && sent[slot] === nameInSlot(existing, slot);

/** Frees each chosen slot that somebody else has given another Wi-Fi network. The user has to choose again. */
export const keepUnchangedSlots = (
  slots: Slots,
  before: NetworkSsids,
  now: NetworkSsids,
  sent: SentSsids,
): Slots =>
  slots.map((holder, slot) =>
    nameInSlot(before, slot) === nameInSlot(now, slot) || isBrought(sent, now, slot) ? holder : '',
  );

/** Returns the first slot that neither the site nor the import uses. */
export const getNextAvailableSsid = (existing: NetworkSsids, slots: Slots): number | undefined =>
  existing.find((ssid) => slots[ssid.number] === '' && isUnconfiguredSSID(ssid))?.number;

export const getModifiedSsids = (
  ssids: readonly TemplateSsid[],
  selected: readonly string[],
  slots: Slots,
): TemplateSsid[] =>
  ssids.flatMap((ssid) => {
    const key = importFormatSsidId(ssid);
    const number = slots.indexOf(key);
    return selected.includes(key) && number >= 0 ? [{ ...ssid, number }] : [];
  });

// The ids and subnets of the VLANs

/** A VLAN's id and subnet as the user has typed them. */
export interface StagedVlan {
  idText: string;
  subnet?: string;
}
/** The staged VLANs by their id in the template. */
export type StagedVlans = Readonly<Record<number, StagedVlan>>;
export type VlanError = 'duplicate_id' | 'ip_overlap' | 'default_id' | 'invalid_ip';
const BLOCKING: readonly VlanError[] = ['ip_overlap', 'default_id', 'invalid_ip'];

interface NetworkVlan {
  id: number;
  subnet: string;
}

export const stageVlans = (vlans: readonly TemplateVlan[]): StagedVlans =>
  Object.fromEntries(vlans.map(({ id, subnet }) => [id, { idText: String(id), subnet }]));

/** NaN while no id is typed. */
const stagedId = ({ idText }: StagedVlan): number => Number.parseInt(idText, 10);

const othersOf = (templateId: number, staged: StagedVlans): StagedVlan[] =>
  Object.entries(staged).flatMap(([id, vlan]) => (Number(id) === templateId ? [] : [vlan]));

export const getVlanErrors = (
  templateId: number,
  existing: readonly NetworkVlan[],
  staged: StagedVlans,
): VlanError[] => {
  const own = staged[templateId];
  const id = stagedId(own);
  const others = othersOf(templateId, staged);
  const errors: VlanError[] = [];
  if ([...existing.map((vlan) => vlan.id), ...others.map(stagedId)].includes(id)) errors.push('duplicate_id');
  if (own.subnet && [...existing, ...others].some(({ subnet }) => subnet === own.subnet)) {
    errors.push('ip_overlap');
  }
  if (id === DEFAULT_VLAN) errors.push('default_id');
  if (!getApplianceIpFromSubnet(own.subnet ?? '')) errors.push('invalid_ip');
  return errors;
};

export const suggestId = (
  templateId: number,
  existing: readonly NetworkVlan[],
  staged: StagedVlans,
): number => {
  const taken = new Set([...existing.map(({ id }) => id), ...othersOf(templateId, staged).map(stagedId)]);
  let id = DEFAULT_VLAN + 1;
  while (taken.has(id)) id += 1;
  return id;
};

/** `named` contains the subnets in firewall rules. The VLAN gets none of these, so that the rules don't apply to it. */
export const suggestSubnet = (
  templateId: number,
  existing: readonly NetworkVlan[],
  staged: StagedVlans,
  siteToSiteSettings: Parameters<typeof getNextValidIPv4Subnet>[0],
  named: ReturnType<typeof getSubnetRanges>,
): string =>
  getNextValidIPv4Subnet(siteToSiteSettings, [
    ...getSubnetRanges([...existing, ...othersOf(templateId, staged)]),
    ...named,
  ]).subnet;

/** Returns the VLAN with its staged id and subnet. Reserved addresses move along, if they exist in the new subnet. */
const modify = (vlan: TemplateVlan, staged: StagedVlan) => {
  const { subnet } = staged;
  const applianceIp = subnet === undefined ? undefined : getApplianceIpFromSubnet(subnet);
  const { fixedIpAssignments, reservedIpRanges } = vlan;
  const modified: TemplateVlan = { ...vlan, id: stagedId(staged), subnet, applianceIp };
  if (!subnet || !applianceIp) return { modified, hasLost: false };
  const { moves, ...moved } = moveReservations(
    { ...vlan, fixedIpAssignments: fixedIpAssignments ?? {}, reservedIpRanges: reservedIpRanges ?? [] },
    { subnet, applianceIp },
  );
  if (fixedIpAssignments) modified.fixedIpAssignments = moved.fixedIpAssignments;
  if (reservedIpRanges) modified.reservedIpRanges = moved.reservedIpRanges;
  return { modified, hasLost: moves.some(({ to }) => to === undefined) };
};

export const losesAddresses = (vlan: TemplateVlan, staged: StagedVlan): boolean =>
  modify(vlan, staged).hasLost;

export const getModifiedVlans = (
  vlans: readonly TemplateVlan[],
  selected: readonly string[],
  staged: StagedVlans,
): TemplateVlan[] =>
  vlans
    .filter((vlan) => selected.includes(importFormatVlanId(vlan)))
    .map((vlan) => modify(vlan, staged[vlan.id]).modified);

/** Updates the Wi-Fi networks of VLANs that get another id. Under the old id, the site may have another VLAN. */
export const inTheirVlans = (
  ssids: readonly TemplateSsid[],
  vlans: readonly TemplateVlan[],
  selected: readonly string[],
  staged: StagedVlans,
): TemplateSsid[] =>
  ssids.map((ssid) => {
    const vlan = vlans.find(({ id }) => ssid.useVlanTagging && id === ssid.defaultVlanId);
    return vlan && selected.includes(importFormatVlanId(vlan))
      ? { ...ssid, defaultVlanId: stagedId(staged[vlan.id]) }
      : ssid;
  });

interface Choice {
  vlans: readonly TemplateVlan[];
  selectedSsids: readonly string[];
  selectedVlans: readonly string[];
  slots: Slots;
  staged: StagedVlans;
  existingVlans: readonly NetworkVlan[];
}

/** Whether something is chosen, and no error prevents the import. */
export const canImport = ({
  vlans,
  selectedSsids,
  selectedVlans,
  slots,
  staged,
  existingVlans,
}: Choice): boolean => {
  if (Object.values(staged).some((vlan) => Number.isNaN(stagedId(vlan)) || vlan.subnet === '')) return false;
  const chosen = vlans.filter((vlan) => selectedVlans.includes(importFormatVlanId(vlan)));
  const isBlocked = chosen.some(({ id }) =>
    getVlanErrors(id, existingVlans, staged).some((error) => BLOCKING.includes(error)),
  );
  if (isBlocked) return false;
  return chosen.length > 0 || (selectedSsids.length > 0 && selectedSsids.every((key) => slots.includes(key)));
};
