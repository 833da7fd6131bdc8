// @vitest-environment jsdom

import { CAFE } from '@cloud/world/business';
import { blankSsid } from '@cloud/world/wireless';
import { makeTrafficShapingRule } from '@korrin/domain/shapingRules';
import { kilobitsToMebibitsInt } from '@korrin/domain/traffic';
import { fetchOrgNetworks } from '@korrin/store/actions/organizations';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './LimitApplicationUsage';
import './SetUsageScreen';

type App = Awaited<ReturnType<typeof openScreen>>;
type Cloud = App['cloud'];
/**
 * Shared so that `afterEach` can close the screen even when a test fails halfway.
 */
let app: App;
afterEach(() => app.close());

const EMAIL = 'tavrin:layer7/category/1';
const VIDEO = 'tavrin:layer7/category/14';
/**
 * `rate` is in bits per second and is converted to the unit that rules hold.
 */
const ruleFor = (id: string, name: string, rate: number) => ({
  ...makeTrafficShapingRule(kilobitsToMebibitsInt(rate), id, name, null, 'high'),
});
const email = ruleFor(EMAIL, 'Email', 5_000_000);
const video = ruleFor(VIDEO, 'Video', 1_000_000);
/**
 * Has no identifier, so the list shows its host as the title and doesn't let it be opened.
 */
const host = {
  definitions: [{ type: 'host', value: 'cakes.example' }],
  perClientBandwidthLimits: { settings: 'ignore' },
  dscpTagValue: 0,
  priority: 'low',
};

const GATEWAY = '/appliance/trafficShaping/rules';
/**
 * Reads the simulated cloud and not the app's store, so the expectations concern what was actually
 * saved.
 */
const rulesOf = ({ world }: Cloud, end: string) =>
  (world.settings.get(`/api/v1/networks/${world.networks[0].id}${end}`) as { rules: object[] }).rules;
/**
 * Replaces the rules behind the app's back. A screen that has already read them doesn't notice.
 */
const hold = (cloud: Cloud, end: string, rules: object[]) =>
  cloud.world.settings.set(`/api/v1/networks/${cloud.world.networks[0].id}${end}`, {
    defaultRulesEnabled: false,
    rules,
  });

/**
 * Later steps rely on data that has been read, so they wait until no progress bar is left.
 */
const untilRead = () => waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
const press = async (name: string | RegExp) => fireEvent.click(await screen.findByRole('button', { name }));

it('deletes one rule of those that the cloud holds by then', async () => {
  app = await openScreen('SetUsage', undefined, {
    prepare: (cloud) => void hold(cloud, GATEWAY, [host, email, video]),
  });
  await screen.findByText('5 Mb/s per device');
  // The list also shows rules that were made in the console and that this app can't edit.
  await screen.findByText('cakes.example');
  await untilRead();
  // Another administrator has changed the list meanwhile.
  hold(app.cloud, GATEWAY, [email, host, video]);
  await press('Edit');
  // Index 1 is Email on the screen, which still shows host, Email, Video. In the cloud index 1 is
  // now the host, so deleting by index alone would remove the wrong rule.
  fireEvent.click((await screen.findAllByRole('button', { name: 'Delete' }))[1]);
  await waitFor(() => expect(rulesOf(app.cloud, GATEWAY)).toMatchObject([host, video]));
  expect(rulesOf(app.cloud, GATEWAY)).toHaveLength(2);
  // The row must vanish as well, which shows that the store has followed the cloud.
  await waitFor(() => expect(screen.queryByText('5 Mb/s per device')).toBeNull());
});

it('writes no rules while it cannot read those that are there', async () => {
  app = await openScreen(
    'LimitApplicationUsage',
    { group: VIDEO, onTitle: 'Everywhere' },
    {
      prepare: (cloud) => {
        hold(cloud, GATEWAY, [email]);
        // Refuses reading alone. A write would get through, so unchanged rules prove that none was
        // sent.
        cloud.faults.add({ kind: 'refuse', method: 'GET', path: `*${GATEWAY}` });
      },
    },
  );
  await press('Cancel');
  await press('Save');
  expect(rulesOf(app.cloud, GATEWAY)).toEqual([email]);
  // The failed save must not close the screen, or the input would be lost.
  expect(app.isOpen()).toBe(true);

  // From here on reading works, and the same input can be saved after a retry.
  app.cloud.faults.clear();
  await press('Retry');
  await untilRead();
  await press('Save');
  await waitFor(() => expect(rulesOf(app.cloud, GATEWAY)).toHaveLength(2));
  // The new rule goes behind Email, which keeps its place and its content.
  expect(rulesOf(app.cloud, GATEWAY)[0]).toMatchObject(email);
});

// Number 0 is falsy, so this also catches code that mistakes the network for the gateway.
it('changes the rule of a category in its place, and leaves the others of SSID 0 alone', async () => {
  const ssidRules = '/wireless/ssids/0/trafficShaping/rules';
  app = await openScreen(
    'LimitApplicationUsage',
    { group: VIDEO, ssidNumber: 0, editLimit: 1_000_000, onTitle: 'Fernhill Staff' },
    { prepare: (cloud) => void hold(cloud, ssidRules, [video, host, email]) },
  );
  await screen.findByText('1 Mb/s (Basic web browsing)');
  expect(screen.queryByText('Priority')).toBeNull();
  // The slider's value is a position in the list of limits and not a speed.
  fireEvent.change(screen.getByRole('slider'), { target: { value: 3 } });
  fireEvent.change(screen.getByLabelText('DSCP tag value'), { target: { value: '46' } });
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  const limits = { limitUp: 4882, limitDown: 4882 };
  // Video was first and has to stay first, with the other two rules unchanged behind it.
  expect(rulesOf(app.cloud, ssidRules)).toMatchObject([
    { dscpTagValue: 46, perClientBandwidthLimits: { settings: 'custom', bandwidthLimits: limits } },
    host,
    email,
  ]);
});

it('limits nothing in a Wi-Fi network that somebody has deleted', async () => {
  const ssidRules = '/wireless/ssids/1/trafficShaping/rules';
  app = await openScreen(
    'LimitApplicationUsage',
    { group: VIDEO, ssidNumber: 1, editLimit: 1_000_000, onTitle: 'Fernhill Guests' },
    { prepare: (cloud) => void hold(cloud, ssidRules, [email]) },
  );
  await untilRead();
  fireEvent.change(screen.getByLabelText('DSCP tag value'), { target: { value: '46' } });
  // Blanks the network in the simulated cloud after the screen has read it, so the app can learn
  // of this only when it saves.
  Object.assign(app.cloud.world.ssids.get(CAFE)?.[1] ?? {}, blankSsid(1));
  await press('Save');
  await screen.findByText('This WiFi network no longer exists.');
  await press('OK');
  // The blank network still has a list of rules, and a careless save would have added Video to it.
  expect(rulesOf(app.cloud, ssidRules)).toEqual([email]);
});

it('keeps a limit that somebody has changed since the list was read when only the mark is edited', async () => {
  // The list passed on 5 Mb/s, while the cloud already holds 1 Mb/s for the same category.
  app = await openScreen(
    'LimitApplicationUsage',
    { group: VIDEO, editLimit: 5_000_000, onTitle: 'Everywhere' },
    { prepare: (cloud) => void hold(cloud, GATEWAY, [video]) },
  );
  // The rate from the cloud has replaced the outdated `editLimit` on the screen.
  await screen.findByText('1 Mb/s (Basic web browsing)');
  await untilRead();
  fireEvent.change(screen.getByLabelText('DSCP tag value'), { target: { value: '46' } });
  await press('Save');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  const { perClientBandwidthLimits } = video;
  // Compares with the limit of `video`. Writing 5 Mb/s back would undo the other person's change.
  expect(rulesOf(app.cloud, GATEWAY)).toMatchObject([{ dscpTagValue: 46, perClientBandwidthLimits }]);
});

it('offers limits for Wi-Fi networks alone where there is no gateway', async () => {
  app = await openScreen('SetUsage', undefined, {
    prepare: async ({ world, faults }) => {
      world.networks[0].productTypes = ['wireless'];
      // The store decides whether there is a gateway, so it has to learn the new product types
      // before the screen opens.
      await store.dispatch(fetchOrgNetworks(world.networks[0].organizationId));
      // With this fault a request to the gateway would fail and bring up a dialog. The missing
      // dialog below thus shows that the screen doesn't ask the gateway at all.
      faults.add({ kind: 'refuse', path: '*/appliance/*' });
    },
  });
  await screen.findByText(/only on fernhill staff/i);
  await untilRead();
  expect(screen.queryByText(/everywhere/i)).toBeNull();
  // The switch for the default rules belongs to the gateway and must be gone with it.
  expect(screen.queryByRole('switch')).toBeNull();
  expect(screen.queryByRole('alertdialog')).toBeNull();
});
