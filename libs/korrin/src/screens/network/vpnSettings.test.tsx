// @vitest-environment jsdom

import { queryClient } from '@korrin/api/queries';
import type { SiteToSiteVPN } from '@korrin/api/resources/vpn';
import { openNewerScreen, openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './ClientVPNSettingsScreen';
import './SiteToSiteVPNSettingsScreen';
import './newer/SiteToSiteVPNScreen';
import { modeAfter } from './siteToSite';

/**
 * Only names the type that `openScreen` resolves to, so that the helpers below can take the opened
 * screen as a parameter.
 */
type App = Awaited<ReturnType<typeof openScreen>>;
/**
 * Each test puts its screen here right after opening it, so that the clean-up can close it even if
 * a later expectation throws.
 */
let app: App | undefined;
// The query client is shared by all tests here, and two of them turn its retries off. Without the
// reset, that setting would carry over to the tests after them.
afterEach(async () => {
  await app?.close();
  app = undefined;
  queryClient.setDefaultOptions({});
});

const CLIENT_VPN = 'clientVpn/ipsec';
const SITE_TO_SITE = 'vpn/siteToSiteVpn';
/**
 * `site` is an index into the networks of the simulated cloud. Without it, the path belongs to the
 * first network, the one whose settings `held` reads.
 */
const pathOf = ({ world }: App['cloud'], resource: string, site = 0) =>
  `/api/v1/networks/${world.networks[site].id}/appliance/${resource}`;
/**
 * Gives `undefined` as long as nothing was saved for the first network, which one test uses to
 * prove that a refused save wrote nothing.
 */
const held = ({ cloud }: App, resource: string) => cloud.world.settings.get(pathOf(cloud, resource));

/**
 * Replaces the whole value of a field in one change event, so any text that was there before is
 * gone.
 */
const type = (label: string, text: string) =>
  fireEvent.change(screen.getByLabelText(label), { target: { value: text } });

const HUBS = [{ hubId: 'N_1', useDefaultRoute: false }];
/**
 * Builds an entry as it's stored in the cloud. An entry counts as shared unless `false` is passed.
 */
const shared = (subnet: string, useVpn = true) => ({ localSubnet: subnet, useVpn });
/**
 * The subnets that the saved settings must list for the first site, in this order. The
 * expectations compare arrays, so a missing or swapped subnet fails them.
 */
const [first, second, third] = ['192.168.10.0/24', '192.168.20.0/24', '192.168.30.0/24'];

// The columns are the mode before, the subnets shared before, the changed subnets, their new state
// and the expected mode. In the fourth row, a hub shares two subnets and loses one, so the other
// keeps it a hub. In the third row, the only one goes and the mode becomes `none`. Sharing a first
// subnet turns `none` into `hub`, but a spoke stays a spoke.
it.each<[SiteToSiteVPN['mode'], string[], string[], boolean, SiteToSiteVPN['mode']]>([
  ['none', [], [first], true, 'hub'],
  ['spoke', [], [first], true, 'spoke'],
  ['hub', [first], [first], false, 'none'],
  ['hub', [first, second], [first], false, 'hub'],
  ['spoke', [first, second], [first], false, 'spoke'],
  ['spoke', [first, second], [first, second], false, 'none'],
])('a %s that shares %j is, after %j became %s, a %s', (mode, used, changed, useVpn, next) => {
  // These are the subnets before the change. `modeAfter` has to apply `changed` and `useVpn`
  // itself.
  const subnets = [first, second].map((subnet) => shared(subnet, used.includes(subnet)));
  expect(modeAfter({ mode, subnets }, changed, useVpn)).toBe(next);
});

it('leaves a spoke its hubs, and the subnets that somebody else has shared since', async () => {
  const opened = await openScreen('SiteToSiteVPNSettingsWrapper', undefined, {
    prepare: (cloud) => {
      // A spoke with an empty list of subnets: what the screen offers for sharing must come from
      // somewhere else than these settings.
      cloud.world.settings.set(pathOf(cloud, SITE_TO_SITE), { mode: 'spoke', hubs: HUBS, subnets: [] });
    },
  });
  app = opened;
  fireEvent.click(await screen.findByText(first));
  // Changes the cloud behind the open screen, after it has read the empty list. If saving sent the
  // list from the time of opening, `second` would be lost.
  Object.assign(held(opened, SITE_TO_SITE) ?? {}, { subnets: [shared(second)] });
  await press('Save');
  await waitFor(() => expect(opened.isOpen()).toBe(false));
  // `first` was tapped here, `second` was shared meanwhile, and `third` was touched by nobody, so
  // it's listed as not shared. The hubs must come back unchanged.
  expect(held(opened, SITE_TO_SITE)).toEqual({
    mode: 'spoke',
    hubs: HUBS,
    subnets: [shared(first), shared(second), shared(third, false)],
  });
});

it('shares no addresses that another site has', async () => {
  const opened = await openScreen('SiteToSiteVPNSettingsWrapper', undefined, {
    prepare: (cloud) => {
      // The second network gets a range that covers those of the first: a /19 spans 32 values of
      // the third number, here 0 to 31, which takes in 10, 20 and 30.
      const [vlan] = cloud.world.vlans.get(cloud.world.networks[1].id) ?? [];
      vlan.subnet = '192.168.0.0/19';
      cloud.world.settings.set(pathOf(cloud, SITE_TO_SITE, 1), { subnets: [shared(vlan.subnet)] });
    },
  });
  app = opened;
  fireEvent.click(await screen.findByText(first));
  await press('Save');
  await screen.findByText(/^Cannot enable site-to-site VPN due to overlap/);
  await press('OK');
  // The overlap has to be found before anything is sent, so the cloud still has no settings for
  // this site.
  expect(held(opened, SITE_TO_SITE)).toBeUndefined();
});

it('shares what else there is at a site that lists no VLANs', async () => {
  const opened = await openScreen('SiteToSiteVPNSettingsWrapper', undefined, {
    prepare: (cloud) => {
      // Refuses the list of VLANs at whichever site asks for it, while the VPN settings can still
      // be read and saved.
      cloud.faults.add({ kind: 'refuse', path: '*/appliance/vlans', status: 400, errors: ['No VLANs here'] });
      cloud.world.settings.set(pathOf(cloud, SITE_TO_SITE), { mode: 'hub', subnets: [shared(first, false)] });
      // With retries, the error would show only after the repeated requests, perhaps too late for
      // `findByText`.
      queryClient.setDefaultOptions({ queries: { retry: false } });
    },
  });
  app = opened;
  await screen.findByText('No VLANs here');
  await press('OK');
  fireEvent.click(screen.getByText(first));
  await press('Save');
  await waitFor(() => expect(opened.isOpen()).toBe(false));
  // The settings listed only `first` and the VLANs were refused, so the other two subnets must
  // have been found by another way.
  expect(held(opened, SITE_TO_SITE)).toMatchObject({
    mode: 'hub',
    subnets: [shared(first), shared(second, false), shared(third, false)],
  });
});

it('shares all subnets one after the other', async () => {
  const opened = await openNewerScreen('SiteToSiteVPN');
  app = opened;
  await screen.findByText('All VLANs included in VPN (3)');
  // The test id may be on the switch or on an element around it. `queryByRole` searches only
  // inside the element, so the element itself is the fallback.
  fireEvent.click(
    within(screen.getByTestId('TOGGLE.DISABLED')).queryByRole('switch') ??
      screen.getByTestId('TOGGLE.DISABLED'),
  );
  await screen.findByTestId('TOGGLE.ENABLED');
  expect(held(opened, SITE_TO_SITE)).toMatchObject({
    mode: 'hub',
    subnets: [first, second, third].map((subnet) => shared(subnet)),
  });
});

it('shows no form over settings that could not be read', async () => {
  const opened = await openScreen('ClientVPNSettingsWrapper', undefined, {
    prepare: ({ faults }) => {
      // Only reading is tested here. The `*` in front stands for the part of the path that names
      // the network.
      faults.add({ kind: 'refuse', path: `*${CLIENT_VPN}`, status: 400 });
      queryClient.setDefaultOptions({ queries: { retry: false } });
    },
  });
  app = opened;
  await screen.findByText('Network error');
  // A form at this point could only show made-up values, and saving it would overwrite the real
  // ones.
  expect(screen.queryByText('Save')).toBeNull();
  // The fault has to go before the tap on Retry, or the second request would be refused like the
  // first.
  opened.cloud.faults.clear();
  fireEvent.click(screen.getByText('Retry'));
  await screen.findByText('DNS Provider');
});

it('finds a free subnet for the client VPN, and keeps what somebody else has changed', async () => {
  const settings = {
    enabled: true,
    sharedSecret: 'espresso-at-7',
    // Earlier versions saved custom DNS without a server. Such settings must not prevent saving.
    ipv4: { subnet: first, nameservers: { provider: 'custom', addresses: [] } },
  };
  const opened = await openScreen('ClientVPNSettingsWrapper', undefined, {
    prepare: (cloud) => {
      cloud.world.settings.set(pathOf(cloud, CLIENT_VPN), settings);
    },
  });
  app = opened;
  await screen.findByText('View and invite users');
  // The fifth part of the subnet is the mask. 31 is one more than the largest that is allowed.
  type('Subnet 5', '31');
  await press('Save');
  await screen.findByText('The subnet mask must be in between 16 and 30');
  type('Subnet 5', '24');
  // The fourth part becomes 1, which a /24 can't have in its network address. The range is also
  // one that a VLAN of this site uses.
  type('Subnet 4', '1');
  await press('Save');
  await screen.findByText('The subnet is invalid or overlaps with existing subnets');
  await press('Generate a valid subnet');
  // Somebody else changes the secret while the form is open. The user changes only the subnet, so
  // the save must keep the newer secret.
  opened.cloud.world.settings.set(pathOf(opened.cloud, CLIENT_VPN), {
    ...settings,
    sharedSecret: 'ristretto-8',
  });
  await press('Save');
  await waitFor(() => expect(opened.isOpen()).toBe(false));
  expect(held(opened, CLIENT_VPN)).toMatchObject({
    enabled: true,
    sharedSecret: 'ristretto-8',
    ipv4: { subnet: '172.16.10.0/24' },
  });
});

it('lets nobody in by a short secret, or without a name server, and leaves a secret that counts already', async () => {
  // The stored secret has seven characters, one fewer than a new one needs.
  const settings = {
    enabled: true,
    sharedSecret: 'crema-7',
    ipv4: { subnet: '172.16.10.0/24', nameservers: { provider: 'google_dns', addresses: [] } },
  };
  const opened = await openScreen('ClientVPNSettingsWrapper', undefined, {
    prepare: (cloud) => void cloud.world.settings.set(pathOf(cloud, CLIENT_VPN), settings),
  });
  app = opened;
  // The selector accepts the text only inside an alert, not beside a field. The alert is closed
  // again so that the next step can use the form.
  const hearThat = async (text: RegExp) => {
    await press('Save');
    await screen.findByText(text, { selector: '[role="alertdialog"] *' });
    await press('OK');
  };
  fireEvent.click(await screen.findByText('DNS Provider'));
  fireEvent.click(await screen.findByRole('radio', { name: 'Custom' }));
  fireEvent.click(screen.getByTestId('PICKER_MODAL.BUTTON'));
  // Custom DNS was chosen, but no server is filled in yet.
  await hearThat(/^That IP address is not valid/);
  for (const part of [1, 2, 3, 4]) type(`Custom DNS addresses ${part}`, '9');
  type('Shared secret', 'crema');
  await hearThat(/at least 8 characters long/);
  // Typing the stored secret again makes it unchanged, so its seven characters are accepted
  // although five were refused just before.
  type('Shared secret', settings.sharedSecret);
  await press('Save');
  await waitFor(() => expect(opened.isOpen()).toBe(false));
  // The four parts are joined to one address. The second server was left empty and is stored as
  // `null`.
  expect(held(opened, CLIENT_VPN)).toMatchObject({
    sharedSecret: settings.sharedSecret,
    ipv4: { nameservers: { provider: 'custom', addresses: ['9.9.9.9', null] } },
  });
});
