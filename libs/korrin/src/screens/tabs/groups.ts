/*
 * Declares which screens each tab can open, together with the header settings of each screen.
 * Small groups by subject are built first and then nested in the route lists of the tabs, so a
 * subject's screens are described once and reused. Since the groups are constants that are read
 * while the module loads, each has to stand above the lists that contain it. Screens are opened by
 * `name`, so renaming one also means changing the calls that navigate to it. Titles are
 * translation keys, not finished texts.
 */
import { makeNewerRegistry as group } from '../registry';

/**
 * Hardware screens, shared by the monitor, help, configure and alerts tabs. A change to an entry
 * here shows in all four.
 */
export const DeviceGroup = group([
  { name: 'FirmwareUpgrade', headerFlat: true, leave: 'CANCEL' },
  { name: 'VLANConfiguration', headerFlat: true, leave: 'ROOT_TITLES.SETTINGS' },
  { name: 'DevicesList', headerFlat: true, title: 'HARDWARE.TITLE' },
  { name: 'DeviceDetails', headerFlat: true },
  { name: 'WirelessRadioSettings', headerFlat: true },
  { name: 'WirelessRadioSettingsEdit', headerFlat: true, fromBelow: true, leave: 'CANCEL' },
  { name: 'DeviceMountLocation', fromBelow: true, title: 'DEVICE_DETAILS.LOCATION', leave: 'CANCEL' },
  { name: 'AppliancePortsList', headerFlat: true, title: 'PORTS_WORD' },
  { name: 'SwitchPortsList', headerFlat: true, title: 'PORTS_WORD' },
  { name: 'AppliancePortDetails', headerFlat: true },
  { name: 'SwitchPortDetails', headerFlat: true },
  { name: 'IPConfig', headerFlat: true },
  { name: 'AddStaticIP', title: 'IP_CONFIG.ADD_STATIC_IP.TITLE', leave: 'CANCEL' },
  { name: 'LinkSpeedSettings', headerFlat: true, leave: 'ROOT_TITLES.SETTINGS' },
]);

/**
 * Nested in the same four tabs as the hardware screens, so a client can be opened there without
 * leaving the tab.
 */
export const ClientGroup = group([
  { name: 'ClientList', headerFlat: true, title: 'ROOT_TITLES.CLIENTS' },
  { name: 'ClientDetails', headerFlat: true },
]);

/**
 * The reports behind two of the insight cards, which navigate to `NetworkUsage` and
 * `PresenceReport` by these names. The alerts tab contains them too. `HOME.USAGE.TITLE` is also
 * the heading of the usage card, so the card and its report share one text.
 */
export const AlertInsightGroup = group([
  { name: 'NetworkUsage', headerFlat: true, title: 'HOME.USAGE.TITLE' },
  { name: 'PresenceReport', headerFlat: true, title: 'LOCATION_ANALYTICS.TITLE' },
]);

/**
 * A list and the details of one entry, with a plural and a singular title. Only the monitor tab
 * contains them.
 */
export const FailedConnectionGroup = group([
  {
    name: 'FailedWirelessConnectionsList',
    headerFlat: true,
    title: 'NETWORK_OVERVIEW.WIRELESS_HEALTH.OVERVIEW.SCREEN.TITLE_FAILED_WIRELESS_CONNS',
  },
  {
    name: 'FailedWirelessConnection',
    headerFlat: true,
    title: 'NETWORK_OVERVIEW.WIRELESS_HEALTH.FAILED_CONNECTIONS.TITLE_SINGULAR',
  },
]);

/**
 * Wi-Fi network screens for the monitor and configure tabs. An entry without `title` has no
 * translation key here, which doesn't mean that its header has to stay blank.
 */
export const SsidGroup = group([
  { name: 'ExternallyHosted', title: 'EXTERNALLY_HOSTED_SCREEN.TITLE' },
  {
    name: 'ClickThrough',
    fromBelow: true,
    title: 'CLICK_THROUGH_SCREEN.TITLE',
    leave: 'CANCEL',
  },
  {
    name: 'ClickThroughPreview',
    fromBelow: true,
    title: 'CLICK_THROUGH_SCREEN.PREVIEW_TITLE',
    leave: 'CANCEL',
  },
  { name: 'LandingPage' },
  { name: 'WirelessMode' },
  { name: 'Ssid', headerFlat: true },
  { name: 'AddSsid', fromBelow: true, title: 'CONFIGURE.CREATE.SSID.TITLE', leave: 'CANCEL' },
  { name: 'RadioSettings', headerFlat: true },
  { name: 'WPASettings', headerFlat: true },
  { name: 'WirelessSettings', headerFlat: true },
  { name: 'GeneratePDF', title: 'SSID_SHARE_PDF.TITLE', leave: 'CANCEL' },
  { name: 'PasswordSettings', headerFlat: true },
]);

/**
 * Only the configure tab contains these. Rules for switches and rules for traffic shaping each
 * have a list and an editor, and their names differ by a single letter, so take care which one a
 * call opens.
 */
export const TrafficShapingGroup = group([
  { name: 'SwitchQoSRule', fromBelow: true, title: 'CONFIGURE.SWITCH_QOS.RULE.TITLE', leave: 'CANCEL' },
  { name: 'SwitchQoSRules', headerFlat: true },
  { name: 'TrafficShapingRules', headerFlat: true },
  { name: 'TrafficShapingRule', title: 'CONFIGURE.TRAFFIC_SHAPING.RULE.TITLE' },
]);

/**
 * Only the configure tab contains these. Screens that add or reserve something come from below and
 * are left with `CANCEL`.
 */
export const VlanGroup = group([
  {
    name: 'ReserveDevice',
    fromBelow: true,
    title: 'DEVICE_RESERVATIONS.VARAz3.TITLE',
    leave: 'CANCEL',
  },
  { name: 'DnsServer', headerFlat: true },
  { name: 'AddVlan', fromBelow: true, title: 'CONFIGURE.CREATE.VLAN.TITLE', leave: 'CANCEL' },
  { name: 'DHCPServer', headerFlat: true },
  { name: 'EditVlan' },
  { name: 'ReserveIpAddress', fromBelow: true, title: 'RESERVE_IP_RANGE.TITLE', leave: 'CANCEL' },
  { name: 'ReservedAddresses', headerFlat: true },
  { name: 'Vlan' },
]);

/**
 * Names `NetworkSelection` itself instead of taking `SharedGroup`, which would also bring in
 * `ApplicationUsageList`.
 */
export const monitorRoutes = group([
  DeviceGroup,
  ClientGroup,
  SsidGroup,
  FailedConnectionGroup,
  { name: 'SiteToSiteDetails', title: 'SITES_OVERVIEW.TITLE' },
  { name: 'NetworkSelection', title: 'NETWORKS.TITLE' },
]);

/**
 * `ApplicationUsageList` has to be here because the card with the top applications opens it by
 * name, and `AlertInsightGroup` doesn't contain it.
 */
export const insightsRoutes = group([
  AlertInsightGroup,
  { name: 'ApplicationUsageList', title: 'APPLICATION_USAGE.TITLE' },
]);

/**
 * Not exported, since only the help and configure tabs below nest it.
 */
const AdministratorGroup = group([
  { name: 'Administrators', title: 'ADMIN.SCREEN_TITLE', leave: 'CLOSE' },
  { name: 'AddAdministrator', fromBelow: true, title: 'ADMIN.ADD.TITLE', leave: 'CANCEL' },
]);

/** Screens that several tabs open. Each of these tabs contains them, so that the back button returns to the same tab. */
const SharedGroup = group([
  { name: 'NetworkSelection', title: 'NETWORKS.TITLE' },
  { name: 'ApplicationUsageList', title: 'APPLICATION_USAGE.TITLE' },
]);

/**
 * Has no Wi-Fi screens: `SsidGroup` is left out, although the hardware and client groups are in.
 */
export const helpRoutes = group([
  DeviceGroup,
  ClientGroup,
  { name: 'SupportCasesList', fixedTitle: '' },
  AdministratorGroup,
  SharedGroup,
]);

/**
 * The widest list. `WebBlocking` opens `BlockWebsite` with the website and its places as
 * parameters, so the two belong in the same tab.
 */
export const configureRoutes = group([
  AdministratorGroup,
  { name: 'LimitedBlockedClients', title: 'NETWORK_CONFIGURE.NETWORK.CLIENT_POLICY' },
  { name: 'WebBlocking' },
  {
    name: 'BlockWebsite',
    title: 'SSID_SCREEN.TABS.PREFERENCES.WEB_BLOCKING.BLOCK_WEBSITE.TITLE',
    leave: 'CANCEL',
  },
  { name: 'SiteToSiteVPN', headerFlat: true },
  SharedGroup,
  DeviceGroup,
  SsidGroup,
  ClientGroup,
  TrafficShapingGroup,
  VlanGroup,
]);

/**
 * Takes the usage and presence reports through `AlertInsightGroup`, but not the list of
 * applications, which `SharedGroup` would add along with `NetworkSelection`.
 */
export const alertsRoutes = group([
  { name: 'TrackedClients', fromBelow: true, title: 'TRACK_CLIENT.PAGE_TITLE' },
  ClientGroup,
  DeviceGroup,
  AlertInsightGroup,
  { name: 'AlertsSettings', headerFlat: true },
  { name: 'NetworkSelection', title: 'NETWORKS.TITLE' },
]);
