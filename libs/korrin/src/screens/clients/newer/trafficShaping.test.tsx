// @vitest-environment jsdom
import { queryClient } from '@korrin/api/queries';
import { openNewerScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './SwitchQoSRuleScreen';
import './TrafficShapingRuleScreen';
import './TrafficShapingRulesScreen';

type App = Awaited<ReturnType<typeof openNewerScreen>>;
type Cloud = App['cloud'];
/**
 * Each test assigns the screen it opens, and `afterEach` closes it, so a test must not open a
 * second one without closing the first.
 */
let app: App;
afterEach(() => app.close());

const GATEWAY = '/appliance/trafficShaping/rules';
const ssid = (number: number) => `/wireless/ssids/${number}/trafficShaping/rules`;
/**
 * Builds the key under which the cloud's settings are stored, for the first network. Preparing and
 * checking both go through it, so they mean the same entry.
 */
const pathOf = ({ world }: Cloud, end: string) => `/api/v1/networks/${world.networks[0].id}${end}`;
/**
 * Returns `undefined` if nothing was stored under the path, which a test below uses to prove that
 * nothing was written.
 */
const held = (cloud: Cloud, end: string) => cloud.world.settings.get(pathOf(cloud, end));

/**
 * `more` is spread last, so it replaces whole fields: the definitions of `video` take the place of
 * the one built here and aren't merged with it.
 */
const ruleFor = (category: number, name: string, more: object) => ({
  definitions: [{ type: 'applicationCategory', value: { id: `tavrin:layer7/category/${category}`, name } }],
  perClientBandwidthLimits: { settings: 'network default' },
  dscpTagValue: null,
  ...more,
});
const news = ruleFor(4, 'News', { priority: 'low' });
const email = ruleFor(1, 'Email', { priority: 'high' });
const video = ruleFor(14, 'Video', {
  priority: 'normal',
  // The editor can't show this limit and the host below, so saving must keep both.
  perClientBandwidthLimits: { settings: 'custom', bandwidthLimits: { limitUp: 1953, limitDown: 1953 } },
  definitions: [
    { type: 'host', value: 'films.example' },
    { type: 'applicationCategory', value: { id: 'tavrin:layer7/category/14', name: 'Video' } },
  ],
});
const custom = { defaultRulesEnabled: false, trafficShapingEnabled: true };

const toggle = (name: string) => screen.getByRole<HTMLInputElement>('switch', { name });
const isOn = (name: string) => toggle(name).checked;
/**
 * The toggles stay disabled until the choice can be changed, so a test has to wait for this before
 * it clicks.
 */
const untilReady = () => waitFor(() => expect(toggle('Custom rules').disabled).toBe(false));

it('turns to custom rules everywhere, and every Wi-Fi network keeps its own', async () => {
  const guests = ruleFor(14, 'Video', { pcpTagValue: 2, priority: 'low' });
  app = await openNewerScreen(
    'TrafficShapingRules',
    { applianceOrSSID: 'appliance' },
    {
      prepare: (cloud) => {
        cloud.world.settings.set(pathOf(cloud, ssid(1)), { rules: [guests] });
        cloud.world.settings.set(pathOf(cloud, GATEWAY), { defaultRulesEnabled: true, rules: [news] });
      },
    },
  );
  await untilReady();
  fireEvent.click(toggle('Custom rules'));
  // The gateway is saved last. Once its entry has changed, the SSIDs have been written, and they
  // can be checked without waiting.
  await waitFor(() =>
    expect(held(app.cloud, GATEWAY)).toEqual({ defaultRulesEnabled: false, rules: [news] }),
  );
  // Nothing was prepared for this SSID, so it gets the two flags and an empty list, while the next
  // one keeps its guest rule.
  expect(held(app.cloud, ssid(0))).toEqual({ ...custom, rules: [] });
  expect(held(app.cloud, ssid(1))).toEqual({ ...custom, rules: [guests] });
});

it('moves the switch back when the choice could not be saved, and says so', async () => {
  app = await openNewerScreen('TrafficShapingRules', { applianceOrSSID: 'appliance' });
  await untilReady();
  // Only PUT requests are refused, so the screen can still read the stored choice that the toggles
  // have to return to.
  app.cloud.faults.add({ kind: 'refuse', method: 'PUT', errors: ['The gateway is busy'] });
  fireEvent.click(toggle('Custom rules'));
  await screen.findByText('The gateway is busy');
  expect(isOn('Custom rules')).toBe(false);
  expect(isOn('Default rules')).toBe(true);
});

it('leaves the choice alone as long as it is not known which Wi-Fi networks have to hear of it', async () => {
  // Without retries the refused request fails at once. The former options are put back below, so
  // that later queries retry as usual.
  const { queries } = queryClient.getDefaultOptions();
  queryClient.setDefaultOptions({ queries: { ...queries, retry: false } });
  app = await openNewerScreen(
    'TrafficShapingRules',
    { applianceOrSSID: 'appliance' },
    {
      // Just the list of SSIDs is refused. The gateway's rules can be read, so the toggles have a
      // value to show.
      prepare: ({ faults }) => void faults.add({ kind: 'refuse', method: 'GET', path: '*/wireless/ssids/' }),
    },
  );
  // Cancelling closes the message about the failed reading. The toggles become usable after that,
  // although the SSIDs are still unknown.
  fireEvent.click(await screen.findByRole('button', { name: 'Cancel' }));
  queryClient.setDefaultOptions({ queries });
  await untilReady();
  fireEvent.click(toggle('Custom rules'));
  // The click leads to the offer to try again and not to a save, so the gateway's entry is still
  // missing.
  await screen.findByRole('button', { name: 'Retry' });
  expect(held(app.cloud, GATEWAY)).toBeUndefined();
  expect(isOn('Custom rules')).toBe(false);
});

it('offers no rule to add or edit before the rules could be read', async () => {
  app = await openNewerScreen(
    'TrafficShapingRules',
    { applianceOrSSID: 'ssid', ssidNumber: 1 },
    {
      prepare: (cloud) => {
        // The gateway has custom rules turned on, so the default rules can't be what disables the
        // button; only the unread SSID rules are left as the reason.
        cloud.world.settings.set(pathOf(cloud, GATEWAY), { defaultRulesEnabled: false, rules: [] });
        cloud.faults.add({ kind: 'refuse', path: `*${ssid(1)}` });
      },
    },
  );
  // Before the gateway has answered, the default rules are assumed and the button is disabled
  // anyway. Checking it earlier would prove nothing.
  await waitFor(() => expect(isOn('Custom rules')).toBe(true));
  expect(screen.getByRole('button', { name: 'Add' }).hasAttribute('disabled')).toBe(true);
});

it('changes its own rule in the list that the cloud holds by then', async () => {
  app = await openNewerScreen(
    'TrafficShapingRule',
    { ruleSet: { ...custom, rules: [email, video] as never }, ruleIndex: 1 },
    {
      // The cloud's list has one rule more than the one given to the screen, and another order.
      // Saving must change `video` in the cloud's list and must not drop `news`.
      prepare: (cloud) =>
        void cloud.world.settings.set(pathOf(cloud, GATEWAY), {
          defaultRulesEnabled: false,
          rules: [news, video, email],
        }),
    },
  );
  fireEvent.click(await screen.findByRole('radio', { name: 'low' }));
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // Writing a rule puts its categories before everything else, so the host moves to the end. The
  // copy is needed because `reverse` changes an array in place, and `video` is shared by the
  // tests.
  const changed = { ...video, definitions: [...video.definitions].reverse(), priority: 'low' };
  // With its new priority, `video` ties with `news` and comes after it, as it did in the cloud's
  // list.
  expect(held(app.cloud, GATEWAY)).toEqual({ defaultRulesEnabled: false, rules: [email, news, changed] });
});

it('refuses a second rule for a kind of application, also for one that came meanwhile', async () => {
  app = await openNewerScreen(
    'TrafficShapingRule',
    { ruleSet: { ...custom, rules: [email] as never } },
    {
      // The screen knows only `email`. The conflict with Email can thus be shown as soon as it is
      // ticked, whereas the one with News comes to light on saving.
      prepare: (cloud) =>
        void cloud.world.settings.set(pathOf(cloud, GATEWAY), {
          defaultRulesEnabled: false,
          rules: [email, news],
        }),
    },
  );
  fireEvent.click(await screen.findByRole('button', { name: 'Add +' }));
  const sheet = await screen.findByRole('checkbox', { name: 'Email' });
  fireEvent.click(sheet);
  await screen.findByText(/already have rules associated with them: Email$/);
  // The second click unticks Email again, so that News is the only conflict left to be named.
  fireEvent.click(sheet);
  fireEvent.click(screen.getByRole('checkbox', { name: 'News' }));
  fireEvent.click(screen.getByRole('radio', { name: 'normal' }));
  // More than one button can be called Save at this point, and the first one is used.
  fireEvent.click(screen.getAllByRole('button', { name: 'Save' })[0]);
  await screen.findByText(/already have rules associated with them: News$/);
  expect(held(app.cloud, GATEWAY)).toMatchObject({ rules: [email, news] });
});

it('changes one field of a switch rule, of which somebody else has changed another', async () => {
  // The screen is opened with port 443, while the cloud already holds 8443 for the same rule.
  const rule = { id: '7', protocol: 'TCP', vlan: 10, dscp: -1, srcPort: null, dstPort: 443 };
  app = await openNewerScreen(
    'SwitchQoSRule',
    { rule },
    { prepare: ({ world }) => void world.qosRules.set(world.networks[0].id, [{ ...rule, dstPort: 8443 }]) },
  );
  // The second character is the letter O, not a zero. It has to be dropped, which leaves VLAN 2 in
  // the saved rule.
  fireEvent.change(await screen.findByLabelText('VLAN'), { target: { value: '2O' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await waitFor(() => expect(app.isOpen()).toBe(false));
  const { qosRules, networks } = app.cloud.world;
  // The port is still 8443: only the edited field may replace what the cloud holds, not the whole
  // rule as it was when the screen opened.
  expect(qosRules.get(networks[0].id)).toEqual([{ ...rule, vlan: 2, dstPort: 8443 }]);
});
