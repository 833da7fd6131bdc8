/*
 * Opens every route that the tabs of both layouts list, one after another in the same running app,
 * and waits until there is a text or a web view. The route names come from the live navigation
 * state, so a new screen is tried without being listed here. The params come from one shared
 * object whose keys are checked against the route types, so type checking fails when a newly
 * required param is missing from it.
 */
import type { Cloud } from '@cloud/main';
import { appliancePortsOf, portsOf } from '@cloud/world/ports';
import type { NewerRoutes } from '@korrin/screens/newerScreens';
import type { OlderRoutes } from '@korrin/screens/olderScreens';
import { expect, test } from 'vitest';
import { type NavigationState, onBothPhones } from '../person';

/**
 * Searches the nested navigators, depth first, for the tab and returns all route names that its
 * navigator knows, not only those opened so far. A route whose navigator isn't mounted has no
 * state and adds nothing, so an empty result means "not yet".
 */
const stackOf = (tab: string, { routes }: NavigationState): string[] =>
  routes.flatMap(({ name, state }) => {
    if (!state) return [];
    return name === tab ? state.routeNames : stackOf(tab, state);
  });

/** The names of the params that a route requires. */
type NeededBy<Params> = Params extends object
  ? { [Name in keyof Params]-?: undefined extends Params[Name] ? never : Name }[keyof Params]
  : never;
/**
 * Collects the required names over all routes: `{ A: { id: string; title?: string }; B: undefined
 * }` gives only `'id'`.
 */
type NeededIn<Routes> = { [Route in keyof Routes]: NeededBy<Routes[Route]> }[keyof Routes];
type Needed = NeededIn<OlderRoutes> | NeededIn<NewerRoutes>;

/** Every screen is opened with the same params. If a route requires a new one, add it here. */
const paramsOf = ({ world }: Cloud): Record<Needed, unknown> => {
  const { clients, devices, admins, networks } = world;
  const named = (wanted: string) => devices.filter(({ name }) => name === wanted);
  const [device] = named('Seating area');
  // The first port of another device than `device`, so the params don't all describe the same
  // hardware.
  const [port] = portsOf(world, named('Counter switch')[0]);
  const { id, serial } = device;
  // Serves as every callback param, since the screens are opened but not operated.
  const nothing = () => {};
  return {
    ...{
      device,
      deviceId: id,
      serial,
      serialNumber: serial,
      networkId: networks[0].id,
      adminId: admins[0].id,
      id: clients[0].id,
    },
    ...{
      ssidNumber: 0,
      portNumber: 1,
      portIds: ['1'],
      port,
      selectedPorts: appliancePortsOf(world, networks[0].id),
      appliancePorts: appliancePortsOf(world, networks[0].id),
      switchPorts: [port],
    },
    ...{ radioBand: 'fiveGhzSettings', band: 'fiveGhzSettings', radioSettings: {}, rules: [], options: [] },
    ...{ title: 'A title', message: 'A message', importedNetworks: { ssids: [] }, passedExcludedURLs: [] },
    ...{ skeldraPolicies: [], updateSelectedPolicy: nothing, updateSettings: nothing, updateURLs: nothing },
    ...{
      addEditURL: nothing,
      onPressSave: nothing,
      onSave: nothing,
      onConfirm: nothing,
      onAddClient: nothing,
    },
    ...{ name: 'Fernhill Staff', ssidName: 'Fernhill Staff', ssid: { number: 0 }, QRString: '' },
    ...{ previewURL: 'https://example.com/', updateWalledGardenRanges: nothing },
    ...{ failedConnection: { clientMac: clients[0].mac, clientName: 'Till', apName: 'Seating area' } },
    ...{ securityEvent: { domain: 'free-prize-wheel.example', timestamp: Date.now(), policycategories: [] } },
    ...{ vlanId: 1, vlan: world.vlans.get(networks[0].id)?.[0] },
    ...{ isAdd: false, isConfiguredEverywhere: true, ssidNumbers: [0], url: 'dice-and-cards.example' },
    ...{
      applianceOrSSID: 'appliance',
      ruleSet: { defaultRulesEnabled: true, rules: [] },
      opens: 'AlertsSettings',
    },
    ...{ supportCase: world.supportCases[0].record, caseNumber: world.supportCases[0].record.caseNumber },
    ...{ onTitle: 'Everywhere', group: 'tavrin:layer7/category/14', email: 'guest@fernhill.example' },
  };
};

/**
 * The keys name the tests and decide below which layout is chosen. The values are the tab routes,
 * in the order in which they are visited.
 */
const layouts = {
  older: ['HomeStack', 'NetworksStack', 'HealthStack', 'HardwareStack', 'SettingsStack'],
  newer: ['MonitorTab', 'InsightsTab', 'HelpTab', 'ConfigureTab', 'AlertsTab'],
};

onBothPhones((phones) => {
  test.each(Object.entries(layouts))(
    'every route of the %s layout opens',
    async (layout, tabs) => {
      const ada = await phones.pickUp();
      await ada.signIn('ada@fernhill.example');
      // The older layout is there after signing in. Here the journey waits until the log has a
      // request for the administrators that was answered with status 200.
      if (layout === 'newer') await ada.chooseNewerLayout();
      else await ada.until('the administrators', () => ada.log.some((line) => /\/admins 200$/.test(line)));
      const params = paramsOf(phones.cloud);
      // Without `isOnboarding: false`, the wizard would start the first set-up, which replaces the tabs.
      const wizard = { screen: 'AddHardware', params: { ...params, isOnboarding: false } };
      // A screen can belong to several tabs. It is opened only from the first one that lists it.
      const tried = new Set<string>();
      for (const tab of tabs) {
        ada.go(tab);
        // Going to a tab mounts its navigator a little later, so an empty list counts as nothing
        // found and the look is repeated.
        const screens = await ada.until(tab, () => {
          const found = stackOf(tab, ada.state());
          return found.length > 0 && found;
        });
        for (const screen of screens.filter((name) => !tried.has(name))) {
          tried.add(screen);
          // Zero lets the first look navigate at once, as long as the clock is past its first
          // second. Later attempts are at least a second apart.
          let asked = 0;
          await ada.until(`the route ${screen}`, () => {
            if (ada.visited.has(screen))
              return ada.phone.all().some(({ name }) => /Text$|WebView/.test(name));
            // Some screens replace the tabs for a moment. A navigation is lost then, so try again every second.
            if (performance.now() - asked > 1000) {
              asked = performance.now();
              // `initial: false` keeps the first screen of the tab beneath the one that is opened.
              ada.go(tab, { screen, params: screen === 'OnboardingStack' ? wizard : params, initial: false });
            }
            return false;
          });
        }
      }
      // Without this, the test would also pass if the navigators listed hardly any screens,
      // because the loops would have little to do.
      expect(tried.size).toBeGreaterThan(50);
    },
    240_000,
  );
});
