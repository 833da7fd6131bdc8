/*
 * Runs the claim thunks and the VLAN update through the real store against a cloud started for
 * each test, and judges them mainly by what that cloud's world holds afterwards. Each test first
 * signs in, because the claims take their site and organization from the store. Faults added to
 * the cloud refuse a request, delay it or lose its answer, and `count` limits how many requests
 * they hit, which decides at which step a thunk fails. The store and the query cache outlive a
 * test, so both are emptied before the cloud stops.
 */
import { buildUrl } from '@app/apiMigration';
import type { Cloud } from '@cloud/main';
import { CAFE, FERNHILL, KIOSK, STALL } from '@cloud/world/business';
import { newVlan, type Vlan } from '@cloud/world/vlans';
import { queryClient } from '@korrin/api/queries';
import { setUriBuilder } from '@korrin/api/request';
import { failureText } from '@korrin/domain/failures';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { loginUser } from '@korrin/store/actions/signIn';
import { isAuthenticatedState } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';
import { startCloudSession } from '@test/cloudSession';
import { firewallRule } from '@test/firewallRule';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { claimBatch, claimDevice } from './claims';
import { updateDefaultVlan } from './defaultVlan';

const OLD = 'P6ZF-7K3M-B8TD';
const NEW = 'R7KM-2B4C-G1BJ';

let cloud: Cloud;
beforeEach(async () => {
  cloud = await startCloudSession();
  setUriBuilder(buildUrl);
  await store.dispatch(loginUser({ email: 'ada@fernhill.example', password: 'flat-white-4' }));
  await vi.waitFor(() => expect(isAuthenticatedState(store.getState())).toBe(true));
});
afterEach(async () => {
  queryClient.clear();
  store.dispatch({ type: 'WIPE_REDUX' });
  await cloud.stop();
});

/**
 * Reads the cloud's world and not the store, so a list of two serials would reveal a second
 * gateway even if the app didn't know of it.
 */
const gatewaysOf = (network: string) =>
  cloud.world.devices
    .filter(({ networkId, productType }) => networkId === network && productType === 'appliance')
    .map(({ serial }) => serial);

describe('a gateway for a site that has one', () => {
  const confirmSwap = vi.fn(async (_replaced: { serial: string }) => true);
  // `mockClear` forgets the calls but keeps the implementation, so the answer is set to true
  // again. Otherwise, a test that answers false or switches the network would affect the next one.
  beforeEach(() => void confirmSwap.mockClear().mockResolvedValue(true));
  const claim = () => store.dispatch(claimDevice(NEW, confirmSwap));

  it('comes in after a question alone, also when the app has never seen the devices of the site', async () => {
    // Changes the store alone. The cloud still has the old gateway, so the question can only come
    // from a fresh read of the site's devices.
    store.dispatch({ type: 'REMOVE_NODE_SUCCESS', meta: { serial: OLD } });
    confirmSwap.mockResolvedValue(false);
    expect(await claim()).toBe(false);
    expect(confirmSwap).toHaveBeenCalledWith(expect.objectContaining({ serial: OLD }));
    expect(gatewaysOf(CAFE)).toEqual([OLD]);
  });

  it("stays out while the devices of the site can't be read", async () => {
    // Without a `count`, the refusal lasts for both claims. Each reads the devices before it asks
    // or claims anything, so a failed read ends it with the site unchanged.
    cloud.faults.add({ kind: 'refuse', path: '*/devices' });
    await expect(claim()).rejects.toThrow();
    await expect(store.dispatch(claimBatch({ [NEW]: {} }))).rejects.toThrow();
    expect(confirmSwap).not.toHaveBeenCalled();
    expect(gatewaysOf(CAFE)).toEqual([OLD]);
  });

  it('takes its place in the site of the claim, wherever the user is by then', async () => {
    // Switches the network while the question is open. `claimDevice` has fixed its site before it
    // asks, so the swap still happens in CAFE, and STALL gets nothing.
    confirmSwap.mockImplementation(async () => {
      store.dispatch(setCurrentNetwork(STALL, false));
      return true;
    });
    expect(await claim()).toBe(true);
    expect([gatewaysOf(CAFE), gatewaysOf(STALL)]).toEqual([[NEW], []]);
  });

  // `count` is the number of refused claims. With 1, the new gateway is refused and the claim that
  // restores the old one passes, so CAFE has OLD again. With 2, the restoring claim fails as well:
  // CAFE is left with no gateway, and the message adds the serial of the old one to the first
  // reason.
  it.each([
    ['comes back when the new one is refused', 1, [OLD], 'Not now'],
    ['is named when it is refused, too', 2, [], `Not now\n\nBack office gateway could not.*${OLD}\\.$`],
  ])('the old one %s', async (_, count, left, words) => {
    cloud.faults.add({ kind: 'refuse', path: '*/devices/claim', count, status: 503, errors: ['Not now'] });
    // Turns success and failure alike into a text, so that one pattern can check either outcome.
    const outcome = claim().then(() => 'claimed', failureText);
    expect(await outcome).toMatch(new RegExp(words));
    expect(gatewaysOf(CAFE)).toEqual(left);
  });
});

describe('a claim whose answer was lost', () => {
  const ACCESS_POINT = 'P6WN-7G8H-J5DL';
  const lose = (path: string) => cloud.faults.add({ kind: 'lostAnswer', path, count: 1 });

  // The error makes `claimAndReload` read the devices again. It finds the new serial there and
  // treats the claim as done, so `swapGateway` never gets to restoring the old one.
  it('is found again, and the old gateway is not brought back', async () => {
    lose('*/devices/claim');
    expect(await store.dispatch(claimDevice(NEW, async () => true))).toBe(true);
    expect(gatewaysOf(CAFE)).toEqual([NEW]);
  });

  it('is found at the next try when the connection was gone for longer', async () => {
    lose('*/devices/claim');
    const claim = () => store.dispatch(claimDevice(ACCESS_POINT, async () => true));
    // Lets the request for the site's devices before the claim pass, and refuses the one after it.
    cloud.faults.add({ kind: 'slow', path: '*/devices', delay: 0, count: 1 });
    cloud.faults.add({ kind: 'refuse', path: '*/devices', count: 1 });
    // The claim was carried out, but neither its answer nor the check after it arrives, so it
    // fails and stays noted as unanswered. The second try finds the device in the site, uses up
    // the note and succeeds. The third finds no note and reports the device as already claimed.
    await expect(claim()).rejects.toThrow();
    expect(await claim()).toBe(true);
    await expect(claim()).rejects.toThrow('already');
  });

  it('counts for several devices at the next try', async () => {
    lose('*add_nodes*');
    const claim = () => store.dispatch(claimBatch({ [ACCESS_POINT]: { name: 'Loft' } }));
    // `claimBatch` notes its serials before the request, and the failure leaves the note in place.
    // The next call passes the serial on as claimed before, which gives 'success', and then
    // deletes the note, so the call after that gets the 'already' message.
    await expect(claim()).rejects.toThrow();
    await claim();
    const record = () => store.getState().onboarding['ada@fernhill.example'];
    expect(record().batchClaimResult).toEqual({ [ACCESS_POINT]: 'success' });
    await claim();
    expect(record().batchClaimResult?.[ACCESS_POINT]).toContain('already');
  });
});

describe('the first VLAN of a site that gets its first gateway', () => {
  const FIRST = '192.168.128.0/24';
  // Awaits the update directly. `claimDevice` and `claimBatch` start it in the background, where a
  // test couldn't tell when it ends.
  const update = () => store.dispatch(updateDefaultVlan({ organizationId: FERNHILL, networkId: STALL }));
  const subnetOf = (network: string) => cloud.world.vlans.get(network)?.[0].subnet;
  // Edits the first VLAN in the cloud's world in place. For a network without VLANs, the changes
  // go to a throwaway object.
  const change = (network: string, changes: Partial<Vlan>) =>
    Object.assign(cloud.world.vlans.get(network)?.[0] ?? {}, changes);
  const set = (list: string, rule: object) =>
    cloud.world.settings.set(`/api/v1/networks/${STALL}/appliance/firewall/${list}`, { rules: [rule] });

  it('keeps its addresses when no other site has them, and gets free ones otherwise', async () => {
    await update();
    expect(subnetOf(STALL)).toBe(FIRST);
    change(KIOSK, { subnet: FIRST });
    await update();
    expect(subnetOf(STALL)).toBe('192.168.129.0/24');
  });

  it('gets no addresses that a rule still names', async () => {
    change(KIOSK, { subnet: FIRST });
    // KIOSK has 128 and the rule names 129, which leaves 130. The rule doesn't name the site's
    // present subnet, so the site still counts as untouched and may be changed.
    set('l3FirewallRules', firewallRule('Staff', { srcCidr: '192.168.129.0/24' }));
    await update();
    expect(subnetOf(STALL)).toBe('192.168.130.0/24');
  });

  it('gets no addresses of a site that answers at the second try alone', async () => {
    change(KIOSK, { subnet: FIRST });
    // If the refused read were just skipped, KIOSK's subnet would be missing and STALL would keep
    // 128. The result 129 shows that it was read after all.
    cloud.faults.add({ kind: 'refuse', path: `*${KIOSK}/appliance/vpn/siteToSiteVpn*`, count: 1 });
    await update();
    expect(subnetOf(STALL)).toBe('192.168.129.0/24');
  });

  const forward = {
    name: 'Camera',
    allowedIps: ['any'],
    protocol: 'tcp',
    publicPort: '80',
    localPort: '80',
    uplink: 'both',
  };
  // Each row breaks one condition for an untouched site, or makes it unreadable. KIOSK has the
  // same subnet in all of them, so without that row's change the VLAN would move to other
  // addresses.
  it.each<[string, () => unknown]>([
    ['an address reserved', () => change(STALL, { fixedIpAssignments: { a: { ip: '192.168.128.22' } } })],
    [
      'a range reserved',
      () =>
        change(STALL, {
          reservedIpRanges: [{ start: '192.168.128.2', end: '192.168.128.9', comment: '' }],
        }),
    ],
    ['a port forward', () => set('portForwardingRules', { ...forward, lanIp: '192.168.128.9' })],
    [
      'a firewall rule',
      () => set('l3FirewallRules', firewallRule('Cameras', { srcCidr: `10.0.0.0/8,${FIRST}` })),
    ],
    [
      'firewall rules that can’t be read',
      () => cloud.faults.add({ kind: 'refuse', path: '*/l3FirewallRules' }),
    ],
    ['a second VLAN', () => cloud.world.vlans.get(STALL)?.push(newVlan(STALL, 20, 'Tills', 20))],
    [
      'VLANs that can’t be read',
      () => cloud.faults.add({ kind: 'refuse', path: `*${STALL}/appliance/vlans` }),
    ],
    ['another address of its gateway', () => change(STALL, { applianceIp: '192.168.128.254' })],
  ])('keeps them with %s', async (_, prepare) => {
    change(KIOSK, { subnet: FIRST });
    prepare();
    // Copied after `prepare`, so that the row's own change is part of the expected state, and
    // cloned, because an edit in place would otherwise change both sides of the comparison.
    const before = structuredClone(cloud.world.vlans.get(STALL)?.[0]);
    // Rows with unreadable settings make the update reject. Only the VLAN that is left in the
    // cloud matters here.
    await update().catch(() => undefined);
    expect(cloud.world.vlans.get(STALL)?.[0]).toEqual(before);
  });
});
