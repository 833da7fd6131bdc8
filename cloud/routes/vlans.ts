/*
 * Keeps the VLANs of each site and exports them, together with its SSIDs, as a template. Lists
 * live in the world by network id, and the lookups return the live list and live objects, so edits
 * made through them are stored at once. Creating and changing therefore check the complete result
 * first: addresses must lie in the subnet, and subnets of one site may not overlap. Subnets and
 * addresses are compared as plain numbers.
 */
import { z } from 'zod';
import { type Call, type Routes, refuse } from '../router';
import type { Vlan } from '../world/vlans';
import { blankSsid } from '../world/wireless';
import { devicesOf, networkOf } from './lookups';

const VLANS = '/api/v1/networks/{networkId}/appliance/vlans';

const SUBNET = /^(\d{1,3}\.){3}\d{1,3}\/\d{1,2}$/;

/** Callers may send a whole VLAN back, so fields that can't be changed are accepted too. */
const Fields = z.looseObject({
  id: z.coerce.number().int().min(1).max(4094),
  name: z.string().min(1),
  subnet: z.string().regex(SUBNET, 'is no subnet'),
  applianceIp: z.ipv4(),
  dhcpHandling: z.enum([
    'Run a DHCP server',
    'Relay DHCP to another server',
    'Do not respond to DHCP requests',
  ]),
  dnsNameservers: z.string(),
  dhcpOptions: z.array(
    z.looseObject({
      code: z.string(),
      type: z.enum(['text', 'ip', 'hex', 'integer']),
      value: z.string(),
    }),
  ),
  reservedIpRanges: z.array(z.looseObject({ start: z.ipv4(), end: z.ipv4(), comment: z.string() })),
  fixedIpAssignments: z.record(z.string(), z.looseObject({ ip: z.ipv4(), name: z.string().nullish() })),
});

const vlansOf = (call: Call): Vlan[] => {
  const { id } = networkOf(call);
  const list = call.world.vlans.get(id) ?? [];
  // Storing the list matters when it was just made: without this, a VLAN pushed onto it by create
  // would be lost.
  call.world.vlans.set(id, list);
  return list;
};

const vlanOf = (call: Call): Vlan => {
  // Path parameters are text, hence the conversion of the id.
  const vlan = vlansOf(call).find(({ id }) => String(id) === call.params.vlanId);
  if (!vlan) throw refuse(404, 'VLAN not found');
  return vlan;
};

export const addressNumber = (address: string) =>
  address.split('.').reduce((sum, part) => sum * 256 + Number(part), 0);

const rangeOf = (subnet: string) => {
  const [address, length] = subnet.split('/');
  const size = 2 ** (32 - Number(length));
  const start = Math.floor(addressNumber(address) / size) * size;
  return { start, end: start + size - 1 };
};

type Addresses = Pick<Vlan, 'subnet' | 'applianceIp'> &
  Partial<Pick<Vlan, 'fixedIpAssignments' | 'reservedIpRanges'>>;

/** Throws if a reserved address is outside the subnet, or if a single address is assigned twice. */
const checkReservations = (vlan: Addresses) => {
  const { subnet, applianceIp, fixedIpAssignments = {}, reservedIpRanges = [] } = vlan;
  const own = rangeOf(subnet);
  // Starting with the appliance's own address means that no fixed assignment can claim it.
  const taken = new Set([applianceIp]);
  for (const { ip } of Object.values(fixedIpAssignments)) {
    const address = addressNumber(ip);
    // The first and last address of the subnet are refused here, whereas the reserved ranges below
    // may include them.
    if (address <= own.start || address >= own.end) throw refuse(400, `${ip} is no address of ${subnet}`);
    if (taken.has(ip)) throw refuse(400, `${ip} is assigned already`);
    taken.add(ip);
  }
  for (const { start, end } of reservedIpRanges) {
    const [first, last] = [start, end].map(addressNumber);
    if (first > last || first < own.start || last > own.end) {
      throw refuse(400, `${start} to ${end} is no range of ${subnet}`);
    }
  }
};

/**
 * Checks a VLAN as it would be after the save. The caller must not have written anything yet,
 * since a refusal has no undo.
 */
const check = (call: Call, vlan: Addresses & Pick<Vlan, 'id'>) => {
  const { subnet, applianceIp, id } = vlan;
  const own = rangeOf(subnet);
  const address = addressNumber(applianceIp);
  if (address <= own.start || address >= own.end) throw refuse(400, 'Appliance IP must be within the subnet');
  checkReservations(vlan);
  const clash = vlansOf(call).find((other) => {
    const range = rangeOf(other.subnet);
    return other.id !== id && range.start <= own.end && own.start <= range.end;
  });
  if (clash) throw refuse(400, `Subnet overlaps with the one of VLAN ${clash.id}`);
};

const create = (call: Call) => {
  const body = call.body(
    Fields.partial({
      dhcpHandling: true,
      dnsNameservers: true,
      dhcpOptions: true,
      reservedIpRanges: true,
      fixedIpAssignments: true,
    }),
  );
  if (devicesOf(call, { network: networkOf(call), product: 'appliance' }).length === 0) {
    throw refuse(400, 'VLANs need a security gateway at this site');
  }
  const list = vlansOf(call);
  if (list.some(({ id }) => id === body.id)) throw refuse(400, `VLAN ${body.id} exists already`);
  check(call, body);
  // The order decides: the body overrides the defaults, while interfaceId and networkId come last
  // so that a body, which may carry extra fields, can't set them.
  const vlan: Vlan = {
    dhcpHandling: 'Run a DHCP server',
    dhcpLeaseTime: '1 day',
    dhcpBootOptionsEnabled: false,
    dhcpOptions: [],
    reservedIpRanges: [],
    dnsNameservers: 'upstream_dns',
    fixedIpAssignments: {},
    ...body,
    interfaceId: call.world.nextId(),
    networkId: networkOf(call).id,
  };
  list.push(vlan);
  // Sorts in place, which keeps the stored list in order of id.
  list.sort((a, b) => a.id - b.id);
  return vlan;
};

const change = (call: Call) => {
  const vlan = vlanOf(call);
  // Identity fields are dropped without an error, so a caller may send back a whole VLAN but can't
  // renumber or move it.
  const { id: _, networkId: __, interfaceId: ___, ...body } = call.body(Fields.partial());
  // Merges into a copy, so a refused change leaves the stored VLAN untouched. Lists and
  // assignments are replaced whole, and a new subnet alone is refused if the kept appliance IP
  // falls outside it.
  const next = { ...vlan, ...body };
  check(call, next);
  return Object.assign(vlan, next);
};

export const vlanRoutes: Routes = {
  [`GET ${VLANS}`]: vlansOf,
  [`GET ${VLANS}/{vlanId}`]: vlanOf,
  [`POST ${VLANS}`]: create,
  [`PUT ${VLANS}/{vlanId}`]: change,
  [`DELETE ${VLANS}/{vlanId}`]: (call) => {
    const vlan = vlanOf(call);
    const list = vlansOf(call);
    // A site that has VLANs keeps at least one.
    if (list.length === 1) throw refuse(400, 'The last VLAN cannot be deleted');
    call.world.vlans.set(
      vlan.networkId,
      list.filter((other) => other !== vlan),
    );
  },
  'GET /lumo/export_template': (call) => {
    const network = networkOf(call, call.text('networkId') ?? '');
    // A missing or unknown type counts as all.
    const type = z.enum(['ssid', 'vlan', 'all']).catch('all').parse(call.text('type'));
    const chosen = (name: string) => call.text(name)?.split(',');
    const generic = call.text('cleanNames') === 'true';
    const keepDhcp = call.text('keepDhcp') !== 'false';
    // A missing list of ids selects everything.
    const wanted = (ids: string[] | undefined, id: number) => !ids || ids.includes(String(id));
    const ssids = (call.world.ssids.get(network.id) ?? [])
      .filter(({ number, name }) => name !== blankSsid(number).name && wanted(chosen('ssidId'), number))
      .map((ssid) => (generic ? { ...ssid, name: `SSID ${ssid.number + 1}` } : ssid));
    const vlans = (call.world.vlans.get(network.id) ?? [])
      .filter(({ id }) => wanted(chosen('vlanId'), id))
      .map(({ networkId: _, ...vlan }) => ({
        ...vlan,
        ...(generic ? { name: `VLAN ${vlan.id}` } : {}),
        ...(keepDhcp ? {} : { fixedIpAssignments: {}, reservedIpRanges: [], dhcpOptions: [] }),
      }));
    // The kind that wasn't asked for is missing from the answer altogether, rather than present as
    // an empty list.
    return { ...(type === 'vlan' ? {} : { ssids }), ...(type === 'ssid' ? {} : { vlans }) };
  },
};
