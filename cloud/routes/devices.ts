/*
 * Lists, claims, changes and releases devices, and keeps their pictures. `claim` takes a device
 * from `shelf` into `world.devices`, either into the organisation's inventory or straight into a
 * network, and it also moves a device from the inventory into a network. The way back has two
 * steps: a device must leave its network before `release` takes it out of the organisation.
 * `awaken` restarts the clock in `claimedAt`, from which `setUpOf` derives how far the setup has
 * come. The record functions turn the same device into the different shapes that the endpoints
 * answer with.
 */
import { z } from 'zod';
import { type Call, Refusal, Reply, type Routes, refuse } from '../router';
import { type Device, newDevice, setStatusLater, shelf } from '../world/hardware';
import { isoTime, nowInSeconds } from '../world/rhythm';
import {
  deviceById,
  deviceOf,
  devicesOf,
  networkOf,
  organizationByEid,
  organizationOf,
  partByEid,
} from './lookups';
import { countByStatus } from './organizations';
import { paged } from './paged';

/**
 * Gives an empty string for a device that is only in the inventory.
 */
const networkEid = (call: Call, device: Device) =>
  call.world.networks.find(({ id }) => id === device.networkId)?.eid ?? '';

/**
 * An appliance is reached at the address of its own uplink, other devices at the public address
 * they share through it.
 */
const publicAddress = ({ productType, wan1Ip, publicIp }: Device) =>
  productType === 'appliance' ? wan1Ip : publicIp;

const showDevice = (call: Call, device: Device) => ({
  id: device.id,
  name: device.name,
  lat: device.lat,
  lng: device.lng,
  address: device.address,
  notes: device.notes,
  tags: device.tags,
  networkId: device.networkId ?? '',
  serial: device.serial,
  model: device.model,
  mac: device.mac,
  lanIp: device.lanIp,
  ip: device.publicIp,
  wan1Ip: device.wan1Ip,
  wan2Ip: null,
  firmware: device.firmware,
  networkEid: networkEid(call, device),
  // Every access point here is connected by cable. One without a cable would be a repeater, not a gateway.
  is_gateway: device.productType !== 'switch',
  status: device.status,
  productType: device.productType,
  url: null,
  floorPlanId: null,
});

/**
 * Selects devices that are in a network; those in the inventory are left out. The filters are
 * combined, so a device must pass each of them, and an empty filter lets everything through.
 */
const installed = (call: Call, organizationId: string) => {
  const networkIds = call.list('networkIds');
  const products = call.list('productTypes');
  // A single `serial` is added to the list, so both parameters can be used together and widen the
  // same filter.
  const serials = [...call.list('serials'), ...(call.text('serial') ? [call.text('serial')] : [])];
  return call.world.devices.filter(
    (device) =>
      device.organizationId === organizationId &&
      device.networkId &&
      (networkIds.length === 0 || networkIds.includes(device.networkId)) &&
      (products.length === 0 || products.includes(device.productType)) &&
      (serials.length === 0 || serials.includes(device.serial)),
  );
};

const statusRecord = (device: Device) => ({
  name: device.name ?? device.serial,
  serial: device.serial,
  mac: device.mac,
  publicIp: device.publicIp,
  networkId: device.networkId,
  status: device.status,
  lastReportedAt: isoTime(nowInSeconds() - (device.status === 'offline' ? 7200 : 40)),
  lanIp: device.lanIp,
  gateway: '192.168.10.1',
  ipType: 'dhcp',
  primaryDns: '192.168.10.1',
  secondaryDns: null,
  productType: device.productType,
  components: { powerSupplies: [] },
  model: device.model,
  tags: device.tags,
});

const uplinkRecord = (device: Device) => ({
  mac: device.mac,
  name: device.name ?? device.serial,
  network: { id: device.networkId },
  productType: device.productType,
  serial: device.serial,
  tags: device.tags,
  uplinks: [
    {
      interface: device.productType === 'appliance' ? 'wan1' : 'man1',
      addresses: [
        {
          address: publicAddress(device) ?? '',
          assignmentMode: 'dynamic',
          gateway: device.productType === 'appliance' ? '203.0.113.1' : '192.168.10.1',
          protocol: 'ipv4',
          public: { address: device.publicIp },
        },
      ],
    },
  ],
});

const ALERT = { name: 'high_interference', short_desc: 'High interference on 2.4 GHz' };

/** How far a newly added device has come: it fetches its settings, then its firmware, then reports. */
const setUpOf = ({ claimedAt }: Device) => {
  // In seconds, as `Date.parse` and `Date.now` give milliseconds. A device claimed 25 seconds ago
  // has its settings and firmware but isn't active yet.
  const age = (Date.now() - Date.parse(claimedAt)) / 1000;
  return { config_up_to_date: age > 8, firmware_up_to_date: age > 20, active: age > 35 };
};

const nodeFields = (device: Device): Record<string, unknown> => {
  // Converts milliseconds to whole seconds for the two fields whose names end in `_at#`.
  const fetched = Math.floor(Date.parse(device.claimedAt) / 1000);
  return {
    serial: device.serial,
    name: device.name,
    mac: device.mac,
    status: device.status,
    alerts:
      device.status === 'offline'
        ? [{ name: 'unreachable', short_desc: 'Unreachable' }]
        : device.status === 'alerting'
          ? [ALERT]
          : [],
    'config_fetch_at#': fetched,
    'config_new_at#': fetched,
    config_status: setUpOf(device).config_up_to_date ? 'up_to_date' : 'fetching',
    has_firmware_eco: false,
    has_tagged_firmware_eco: false,
    ip: device.publicIp,
    is_gateway: device.productType !== 'switch',
    channels: device.productType === 'wireless' ? [6, 44] : [],
  };
};

/**
 * Answers with only the fields that the caller names in `f`, keyed by the id of the node. Without
 * `ids` it covers all devices that `devicesOf` finds for this part of the network.
 */
const nodesJson = (call: Call) => {
  const devices = devicesOf(call, partByEid(call));
  const ids = call.list('ids');
  const asked = call.list('f');
  return {
    nodes: Object.fromEntries(
      devices
        .filter(({ id }) => ids.length === 0 || ids.includes(id))
        .map((device) => {
          // A field that `nodeFields` doesn't know, or holds as null, gets a default by its name:
          // false if it starts with `supports_` or `has_`, otherwise null. The caller thus finds
          // each key it asked for.
          const fields = nodeFields(device);
          return [
            device.id,
            Object.fromEntries(
              asked.map((name) => [name, fields[name] ?? (/^(supports|has)_/.test(name) ? false : null)]),
            ),
          ];
        }),
    ),
  };
};

const Change = z.looseObject({
  name: z.string().nullable().optional(),
  address: z.string().optional(),
  notes: z.string().nullable().optional(),
  tags: z.union([z.array(z.string()), z.string()]).optional(),
  lat: z.number().optional(),
  lng: z.number().optional(),
  moveMapMarker: z.boolean().optional(),
  floorPlanId: z.string().nullable().optional(),
  firmware: z.string().optional(),
});

const changeDevice = (call: Call) => {
  const device = deviceOf(call);
  const { name, address, notes, tags, lat, lng } = call.body(Change);
  // For `name` and `notes`, null differs from an absent field: null clears the name and empties
  // the notes, while an absent field keeps the old value. Tags may come as a list or as one string
  // split at spaces, so 'bar  roof' gives two tags and an empty string removes them all.
  Object.assign(device, {
    name: name === undefined ? device.name : name,
    address: address ?? device.address,
    notes: notes === undefined ? device.notes : (notes ?? ''),
    tags: typeof tags === 'string' ? tags.split(' ').filter(Boolean) : (tags ?? device.tags),
    lat: lat ?? device.lat,
    lng: lng ?? device.lng,
  });
  return showDevice(call, device);
};

/** A device that was just added is dormant until it reports to the cloud. */
const awaken = (call: Call, device: Device): Device => {
  // Also set when a device moves from the inventory into a network, so that `setUpOf` starts from
  // the beginning again.
  device.claimedAt = new Date().toISOString();
  device.status = 'dormant';
  // Matches the 35 seconds after which `setUpOf` calls the device active. Change the two together,
  // or the console shows an active device that is still dormant.
  setStatusLater(call.world, device.serial, 'online', 35_000);
  return device;
};

/**
 * Narrower than the field `is_gateway` in `showDevice`, which is true for access points as well.
 */
const isGateway = ({ productType }: Device) => productType === 'appliance';

/** A site has one gateway at most. */
const checkGateway = (call: Call, added: Device, networkId?: string) => {
  // Without a network, this compares undefined with undefined and finds appliances in the
  // inventory. That is why the condition below asks for `networkId` too: an inventory may hold
  // several gateways.
  const isTaken = call.world.devices.some((device) => device.networkId === networkId && isGateway(device));
  if (networkId && isGateway(added) && isTaken)
    throw refuse(400, 'This network has a security gateway already');
};

/** Claims a device for the organisation, and for a site if one is given. */
const claim = (call: Call, serial: string, organizationId: string, networkId?: string): Device => {
  const held = call.world.devices.find((device) => device.serial === serial);
  if (held) {
    if (held.organizationId !== organizationId)
      throw refuse(400, `Device with serial ${serial} is already claimed`);
    // Only one case gets past this point: the device is in the inventory and a network is given. A
    // device that already has a network can't be moved by claiming it, and claiming it for the
    // inventory a second time is refused too.
    if (held.networkId || !networkId) {
      const place = call.world.networks.find(({ id }) => id === held.networkId)?.name ?? 'the inventory';
      throw refuse(400, `Device with serial ${serial} is already claimed and in ${place}`);
    }
    // Must run before the device gets its network, otherwise an appliance would find itself there
    // and be refused.
    checkGateway(call, held, networkId);
    held.networkId = networkId;
    return awaken(call, held);
  }
  // Reached only if the device isn't in the world yet. The shelf holds the devices that can be
  // claimed, and a serial that isn't there is answered with 404.
  const box = shelf.find((one) => one.serial === serial);
  if (!box) throw refuse(404, `Device with serial ${serial} not found`);
  // The address follows from the number of devices in the world: with 5 devices, the new one gets
  // 192.168.10.15. A device for the inventory has no address.
  const device = newDevice({
    ...box,
    id: `1496249217${call.world.nextId()}`,
    organizationId,
    networkId,
    lanIp: networkId ? `192.168.10.${10 + call.world.devices.length}` : null,
  });
  // Comes before the push, so a refused gateway doesn't end up in the world.
  checkGateway(call, device, networkId);
  call.world.devices.push(device);
  return awaken(call, device);
};

const Serials = z.strictObject({ serials: z.array(z.string()).min(1) });

const claimMany = (call: Call) => {
  const organizationId = organizationOf(call).id;
  const { serials } = call.body(Serials);
  for (const serial of serials) claim(call, serial, organizationId);
  return { orders: [], serials, licenses: [] };
};

const claimWithNames = (call: Call) => {
  const organization = organizationByEid(call);
  const { network_id, devices } = call.body(
    z.strictObject({
      network_id: z.string(),
      devices: z.record(z.string(), z.looseObject({ name: z.string().nullish() })),
    }),
  );
  const network = networkOf(call, network_id);
  const result: Record<string, string> = {};
  const added: Record<string, object> = {};
  for (const [serial, { name }] of Object.entries(devices)) {
    // Each serial has its own `try`, so a refused device doesn't stop the others. The caller finds
    // the outcome of each in `result`, while `new_nodes` has only the devices that were added.
    try {
      const device = claim(call, serial, organization.id, network.id);
      // Set before `showDevice` runs, so the answer already has the new name. An empty or null
      // name leaves the device as `claim` returned it.
      if (name) device.name = name;
      result[serial] = 'success';
      added[serial] = showDevice(call, device);
    } catch (error) {
      // Only refusals belong in the answer. Other errors are passed on, so that a fault in the
      // program isn't reported as a problem with the device.
      if (!(error instanceof Refusal)) throw error;
      result[serial] = z.object({ errors: z.array(z.string()) }).parse(error.body).errors[0];
    }
  }
  return { result, new_nodes: added };
};

/**
 * Removes the device from the world altogether. A later `claim` no longer finds it there and turns
 * to the shelf again.
 */
const release = (call: Call, device: Device) => {
  if (device.networkId) throw refuse(400, 'Remove the device from its network first');
  call.world.devices = call.world.devices.filter((other) => other !== device);
};

const inventoryRecord = (device: Device) => ({
  mac: device.mac,
  serial: device.serial,
  name: device.name,
  model: device.model,
  networkId: device.networkId ?? null,
  orderNumber: null,
  claimedAt: device.claimedAt,
  licenseExpirationDate: null,
  tags: device.tags,
  productType: device.productType,
  countryCode: null,
  details: [],
});

const inventory = (call: Call) => {
  const organizationId = organizationOf(call).id;
  const search = (call.text('search') ?? '').toLowerCase();
  // Only the value 'unused' narrows the list; with other values or none, devices in networks
  // appear as well.
  const unused = call.text('usedState') === 'unused';
  // The search looks for one piece of text in the serial, name, MAC address and model, ignoring
  // case. An empty search is contained in any text and so matches all devices.
  const found = call.world.devices.filter(
    (device) =>
      device.organizationId === organizationId &&
      (!unused || !device.networkId) &&
      `${device.serial} ${device.name ?? ''} ${device.mac} ${device.model}`.toLowerCase().includes(search),
  );
  return paged(call, found.map(inventoryRecord), ({ serial }) => serial);
};

const pictureAnswer = (call: Call, device: Device) => {
  const picture = call.world.pictures.get(device.id);
  // A device without a picture is a normal answer with `success` false, not a refusal.
  if (!picture) return { errors: ['No image for this node'], success: false };
  // The three addresses differ only in their last part. The route that serves them finds the
  // picture by its id alone, so all sizes return the same content.
  const address = (size: string) => `${call.parts.prefix}/node_images/${picture.id}/${size}`;
  return {
    id: picture.id,
    node_id: device.id,
    image_urls: { large: address('large'), medium: address('medium'), thumbnail: address('thumbnail') },
    image_content_type: picture.type,
    image_file_name: `${device.id}-mounting-photo.jpg`,
    image_file_size: picture.content.length,
    image_md5: picture.md5,
    image_metadata: null,
  };
};

const addPicture = async (call: Call) => {
  const device = deviceById(call);
  // `image` must arrive as an uploaded file; text in that field is refused.
  const { image } = call.body(z.object({ image: z.instanceof(File, { error: 'must be a file' }) }));
  if (!image.type.startsWith('image/')) throw refuse(400, 'The file is not a picture');
  call.world.addPicture(device.id, image.type, Buffer.from(await image.arrayBuffer()));
  return pictureAnswer(call, device);
};

const removePicture = (call: Call) => {
  // Serves two routes, and only one of them has a node in its path. The picture is therefore found
  // by its own id, and the key of the entry found tells which device it belongs to.
  const found = [...call.world.pictures].find(([, { id }]) => id === call.params.imageId);
  if (!found) throw refuse(404, 'No such image');
  deviceById(call, found[0]);
  call.world.pictures.delete(found[0]);
  return { success: true };
};

export const deviceRoutes: Routes = {
  'GET /api/v1/organizations/{organizationId}/devices': (call) =>
    installed(call, organizationOf(call).id).map((device) => showDevice(call, device)),
  'GET /api/v1/organizations/{organizationId}/devices/statuses': (call) =>
    installed(call, organizationOf(call).id).map(statusRecord),
  'GET /api/v1/organizations/{organizationId}/devices/statuses/overview': (call) => ({
    counts: { byStatus: countByStatus(installed(call, organizationOf(call).id)) },
  }),
  'GET /api/v1/organizations/{organizationId}/devices/uplinks/addresses/byDevice': (call) =>
    installed(call, organizationOf(call).id).map(uplinkRecord),
  'GET /api/v1/organizations/{organizationId}/devices/availabilities/changeHistory': (call) =>
    installed(call, organizationOf(call).id)
      .filter(({ status }) => status !== 'online')
      .map((device) => ({
        category: 'status',
        ts: isoTime(nowInSeconds() - 5400),
        details: {
          old: [{ name: 'status', value: 'online' }],
          new: [{ name: 'status', value: device.status }],
        },
        device: { serial: device.serial },
        network: { id: device.networkId },
      })),
  'GET /api/v1/organizations/{organizationId}/inventoryDevices': inventory,
  'GET /api/v1/organizations/{organizationId}/inventoryDevices/{serial}': (call) => {
    // Called for its check of the organisation in the path; the result isn't needed.
    organizationOf(call);
    return inventoryRecord(deviceOf(call));
  },
  'POST /api/v1/organizations/{organizationId}/claim': claimMany,
  'POST /api/v1/organizations/{organizationId}/inventory/release': (call) => {
    organizationOf(call);
    const { serials } = call.body(Serials);
    // A device that is still in a network is refused by `release`, so it has to go through the
    // route `devices/remove` first.
    for (const serial of serials) release(call, deviceOf(call, serial));
    return { serials };
  },
  'GET /api/v1/networks/{networkId}/devices': (call) =>
    devicesOf(call, { network: networkOf(call) }).map((device) => showDevice(call, device)),
  'POST /api/v1/networks/{networkId}/devices/claim': (call) => {
    const network = networkOf(call);
    const { serials } = call.body(Serials);
    for (const serial of serials) claim(call, serial, network.organizationId, network.id);
    return { serials, errors: [] };
  },
  'POST /api/v1/networks/{networkId}/devices/remove': (call) => {
    const network = networkOf(call);
    const device = deviceOf(call, call.body(z.strictObject({ serial: z.string() })).serial);
    // Compares with the network in the path, so a device can't be removed by way of another
    // network. This also refuses a device that is only in the inventory.
    if (device.networkId !== network.id) throw refuse(400, 'The device is not in this network');
    // The device keeps its organisation and so goes back to the inventory, from where it can be
    // claimed for a network again or released.
    device.networkId = undefined;
  },
  'GET /api/v1/devices/{serial}': (call) => showDevice(call, deviceOf(call)),
  'PUT /api/v1/devices/{serial}': changeDevice,
  'POST /o/{orgEid}/manage/organization/add_nodes_with_initial_attributes': claimWithNames,
  'POST /o/{orgEid}/manage/organization/unclaim_devices': (call) => {
    organizationByEid(call);
    // The console may send ids as numbers, so they are turned into strings before the lookup.
    const { items } = call.body(z.strictObject({ items: z.array(z.union([z.string(), z.number()])).min(1) }));
    for (const id of items) release(call, deviceById(call, String(id)));
    return { success: true };
  },
  'POST /n/{networkEid}/manage/node_group/add_nodes': (call) => {
    const { network } = partByEid(call);
    const { nodes } = call.body(z.strictObject({ nodes: z.array(z.looseObject({ serial: z.string() })) }));
    return {
      nodes: nodes.map(({ serial }) =>
        showDevice(call, claim(call, serial, network.organizationId, network.id)),
      ),
    };
  },
  'GET /n/{networkEid}/manage/node_group/hollenby_nodes_status': (call) =>
    devicesOf(call, partByEid(call)).map((device) => ({ serial: device.serial, ...setUpOf(device) })),
  'GET /n/{networkEid}/manage/nodes/json': nodesJson,
  'GET /nodes/{nodeId}/node_images': (call) => pictureAnswer(call, deviceById(call)),
  'POST /nodes/{nodeId}/node_images': addPicture,
  'DELETE /nodes/{nodeId}/node_images/{imageId}': removePicture,
  'DELETE /node_images/{imageId}': removePicture,
  'GET /node_images/{imageId}/{size}': (call) => {
    const picture = [...call.world.pictures.values()].find(({ id }) => id === call.params.imageId);
    if (!picture) throw refuse(404, 'No such image');
    // Uses `Reply` to send the stored bytes with the picture's own content type.
    return new Reply(200, picture.content, { 'Content-Type': picture.type });
  },
};
