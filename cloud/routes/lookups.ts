/*
 * Turns the ids found in paths, queries and bodies into objects of call.world, and refuses those
 * that the user may not see. Networks and devices are found first and then checked through their
 * organisation, so the access rule lives in one place. The results are the stored objects
 * themselves, so a change made to them lasts. devicesOf only filters and relies on its caller to
 * have checked the network.
 */
import { type Call, refuse } from '../router';
import type { Network, Organization } from '../world/business';
import type { Device, Product } from '../world/hardware';

const PRODUCTS = ['appliance', 'switch', 'wireless'];

/** An organisation lives on one shard; the others don't know it. */
const reachable = (call: Call, organization: Organization | undefined): Organization => {
  // A helper may enter any organisation, but the shard must match for helpers too. A call without
  // a shard skips that test. Unknown, foreign and wrong-shard organisations get the same 404, so
  // the answer doesn't tell them apart.
  const { user } = call.session;
  if (
    !organization ||
    !(user.helpsAll || user.organizationIds.includes(organization.id)) ||
    (call.shard !== undefined && call.shard !== organization.shardId)
  ) {
    throw refuse(404, 'Organization not found');
  }
  return organization;
};

export const organizationOf = (call: Call, id = call.params.organizationId): Organization =>
  reachable(
    call,
    call.world.organizations.find((one) => one.id === id),
  );

export const organizationByEid = (call: Call, eid = call.params.orgEid): Organization =>
  reachable(
    call,
    call.world.organizations.find((one) => one.eid === eid),
  );

const reachableNetwork = (call: Call, network: Network | undefined): Network => {
  if (!network) throw refuse(404, 'Network not found');
  // Called for its check alone; it throws if the organisation is out of reach.
  organizationOf(call, network.organizationId);
  return network;
};

/** A site with several products is also found by "N_" and the `ngId` of one of its node groups. */
export const networkOf = (call: Call, id = call.params.networkId): Network =>
  reachableNetwork(
    call,
    call.world.networks.find(
      (one) => one.id === id || Object.values(one.ngIds ?? {}).some((part) => `N_${part.ngId}` === id),
    ),
  );

interface NetworkPart {
  network: Network;
  /** Absent when the id names the whole site. */
  product?: Product;
}

/**
 * Object.entries gives plain strings as keys, so this check is what lets partBy return a typed
 * product.
 */
const isProduct = (text: string): text is Product => PRODUCTS.includes(text);

/**
 * Finds a node group without checking access; callers must pass the network to reachableNetwork.
 */
const partBy = (
  call: Call,
  fits: (ids: { ngId: string; ngEid: string }) => boolean,
): NetworkPart | undefined => {
  for (const network of call.world.networks) {
    for (const [product, ids] of Object.entries(network.ngIds ?? {})) {
      if (fits(ids) && isProduct(product)) return { network, product };
    }
  }
  return undefined;
};

/**
 * Tries whole sites before node groups. The product is set only when a node group matched, which
 * callers use to tell the two apart.
 */
export const partByEid = (call: Call, eid = call.params.networkEid): NetworkPart => {
  const network = call.world.networks.find((one) => one.eid === eid);
  const part = network ? { network } : partBy(call, (ids) => ids.ngEid === eid);
  return { ...part, network: reachableNetwork(call, part?.network) };
};

/**
 * Here a site goes by its id without the two-character prefix, for example "123" for "L_123".
 */
export const partById = (call: Call, id: string): NetworkPart => {
  const network = call.world.networks.find((one) => one.id.slice(2) === id);
  const part = network ? { network } : partBy(call, (ids) => ids.ngId === id);
  return { ...part, network: reachableNetwork(call, part?.network) };
};

/**
 * Without a product this returns all devices of the site.
 */
export const devicesOf = (call: Call, { network, product }: NetworkPart): Device[] =>
  call.world.devices.filter(
    (device) => device.networkId === network.id && (!product || device.productType === product),
  );

const reachableDevice = (call: Call, device: Device | undefined): Device => {
  if (!device) throw refuse(404, 'Device not found');
  organizationOf(call, device.organizationId);
  return device;
};

export const deviceOf = (call: Call, serial = call.params.serial): Device =>
  reachableDevice(
    call,
    call.world.devices.find((device) => device.serial === serial),
  );

export const deviceById = (call: Call, id = call.params.nodeId): Device =>
  reachableDevice(
    call,
    call.world.devices.find((device) => device.id === id),
  );

/** Returns the device. Throws if it belongs to another product than the path is about. */
export const deviceFor = (call: Call, product: Product): Device => {
  const device = deviceOf(call);
  if (device.productType !== product) throw refuse(400, `This device is not a ${product} device`);
  return device;
};
