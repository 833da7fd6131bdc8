/*
 * Builds the group of device routes, and nests the network routes in it as a registry of their
 * own. The nested names join this group's `names`, but the nested group is rendered without the
 * `initialParams` that a stack passes to this one. Entries marked `isNavigator` get their
 * component without the wrapper that turns route params into props.
 */
import { makeRegistry } from '../registry';
import { networkScreens } from './networkScreens';

/** The routes of a device. Every tab of the older layout but Networks has them, so a device opens within the current tab. */
export const hardwareScreens = makeRegistry([
  { name: 'Topology', modal: true, title: 'TOPOLOGY.TITLE' },
  {
    name: 'OnboardingStack',
    isNavigator: true,
    headerHidden: true,
    // A navigator's own params wrap those of the screen inside it, as in `{ screen, params: {
    // presentedModally: true } }`, so the flag is looked for one level down. The key's presence
    // decides, whatever its value.
    modal: (params) => {
      const inner = params?.['params'];
      // `typeof null` is also 'object', and `in` throws on null, so null has to be ruled out
      // before the key is looked for.
      return typeof inner === 'object' && inner !== null && 'presentedModally' in inner;
    },
  },
  { name: 'PlugIn', title: 'ONBOARDING_FULLSTACK.PLUG_IN.TITLE' },
  { name: 'HardwareDetails' },
  { name: 'HardwareSettings', title: 'HARDWARE_SETTINGS.TITLE' },
  { name: 'RadioSettingsList', modal: true, title: 'RADIO_SETTINGS.TITLE' },
  { name: 'L3FirewallRulesList', title: 'L3_FIREWALL_RULES_LIST.TITLE' },
  { name: 'L3FirewallRule', title: 'L3_FIREWALL_RULE.TITLE' },
  { name: 'SkeldraSettings', modal: true, title: 'SKELDRA.TITLE' },
  { name: 'SkeldraExplainer', modal: true, title: 'ONBOARDING_FULLSTACK.SKELDRA_EXPLAINER.TITLE' },
  { name: 'StaticIPConfiguration', modal: true, title: 'STATIC_IP_CONFIGURATION.TITLE' },
  { name: 'LEDColorLegend', modal: true, title: 'LEDS.TITLE' },
  { name: 'SearchSubject', isNavigator: true, modal: true, headerHidden: true },
  {
    name: 'PingHost',
    modal: true,
    title: 'LIVE_TOOLS.TEST_CONNECTION',
  },
  {
    name: 'PingWebsite',
    modal: true,
    title: 'LIVE_TOOLS.TEST_WEBSITE',
  },
  {
    name: 'BlinkLED',
    modal: true,
    title: 'LIVE_TOOLS.BLINK_LED',
  },
  {
    name: 'Restart',
    modal: true,
    title: 'LIVE_TOOLS.REBOOT',
  },
  { name: 'QZPortsList' },
  { name: 'QZPortDetails' },
  { name: 'AppliancePortSettings', modal: true },
  { name: 'AppliancePortsVlan', modal: true, title: 'VLAN_SWITCH_PORTS.TITLE' },
  { name: 'MACAllowList', modal: true, title: 'MAC_ALLOW_LIST.TITLE' },
  { name: 'DeviceMACAddress', modal: true, title: 'MAC_ALLOW_LIST.TITLE' },
  { name: 'SwitchPortsList', fixedTitle: '' },
  { name: 'SwitchPortSettings', modal: true },
  { name: 'SwitchPortsDetails' },
  {
    name: 'CableTest',
    modal: true,
    title: 'LIVE_TOOLS.CABLE_TEST.TITLE',
  },
  { name: 'Selection', modal: true },
  { name: 'SwitchPortsVlan', modal: true, title: 'VLAN_SWITCH_PORTS.TITLE' },
  {
    name: 'Troubleshooting',
    title: 'LIVE_TOOLS.TROUBLESHOOTING_TOOLS',
    // Only the boolean `true` makes it a modal; missing params or another truthy value give a
    // page.
    modal: (params) => params?.['presentedModally'] === true,
  },
  {
    name: 'PokeDeviceStack',
    isNavigator: true,
    modal: true,
    headerHidden: true,
  },
  networkScreens,
  { name: 'FirmwareUpgrades', modal: true, title: 'FIRMWARE_UPDATES.TITLE' },
]);
