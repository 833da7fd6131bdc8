/*
 * Declares the routes reachable from the settings as plain data and builds the settings tab's
 * native stack from them. An entry is either one screen or a whole imported table, such as
 * `twoFactorScreens`. The array has two users: `makeTabStack` turns it into the tab below, and
 * OlderScreens spreads it into its own registry, so an entry added or removed here changes both.
 * `Settings` has to stay first, because the tab opens on the first route of its table.
 */
import { hardwareScreens } from '@korrin/screens/registries/hardwareScreens';
import { skeldraScreens } from '@korrin/screens/registries/skeldraScreens';
import { twoFactorScreens } from '@korrin/screens/registries/twoFactorScreens';
import type { RouteTable } from '@korrin/screens/registry';
import { makeTabStack } from './makeTabStack';

/** The screens that the settings lead to. */
export const settingsTable: RouteTable = [
  { name: 'Settings', title: 'ROOT_TITLES.SETTINGS' },
  { name: 'WhatsNewList', title: 'WHATS_NEW.TITLE' },
  { name: 'WhatsNewDetail' },
  skeldraScreens,
  { name: 'ToggleLocationAnalytics', title: 'TOGGLE_LOCATION_ANALYTICS.TITLE' },
  { name: 'SpeedTest', title: 'SETTINGS.USAGE.SPEED_TEST.TITLE' },
  { name: 'Account', title: 'ROOT_TITLES.ACCOUNT' },
  { name: 'PasswordReset', modal: true, title: 'PASSWORD_RESET.TITLE' },
  { name: 'AlertsSettings', title: 'SETTINGS.NOTIFICATIONS' },
  { name: 'Alerts', title: 'ROOT_TITLES.ALERTS' },
  { name: 'TrackedClients', modal: true, title: 'TRACK_CLIENT.PAGE_TITLE' },
  { name: 'AdminAndAuthUser', title: 'SETTINGS.ADMIN.TITLE' },
  { name: 'ViewAdministrator', modal: true, title: 'ADMIN.TITLE.VIEW' },
  { name: 'InviteAdministrator', modal: true, title: 'ADMIN.TITLE.INVITE' },
  { name: 'ViewGuest', modal: true, title: 'GUEST.VIEW' },
  { name: 'InviteGuest', modal: true, title: 'GUEST.INVITE.INVITE' },
  { name: 'OrgDelete', staysOnMove: true, title: 'DELETE_LOCATION.TITLE' },
  { name: 'OrgChoose', staysOnMove: true, title: 'SETTINGS.ADVANCED.CHANGE_ORG' },
  { name: 'CreateOrganization', staysOnMove: true, modal: true, title: 'SETTINGS.ADVANCED.CREATE_ORG.TITLE' },
  { name: 'WirelessSettings', title: 'SETTINGS.ADVANCED.SITE_WIDE_WIRELESS.TITLE' },
  { name: 'CreateNetwork', staysOnMove: true, modal: true, title: 'CREATE_SITE.TITLE' },
  { name: 'NetworkChoose', modal: true },
  { name: 'SupportCasesList', title: 'SUPPORT_CENTER.TITLE' },
  { name: 'SupportCaseDetails', title: 'SUPPORT_CENTER.TITLE' },
  { name: 'Wish', modal: true },
  { name: 'About', title: 'SETTINGS.GENERAL.ABOUT.TITLE' },
  { name: 'OpenSourceLicenses', title: 'OPEN_SOURCE' },
  { name: 'ThemeSelect', modal: true, title: 'THEME_SELECT.TITLE' },
  { name: 'LSPPassword', modal: true, title: 'LSP_PASSWORD.TITLE' },
  { name: 'ClientVPNSettingsWrapper', title: 'CLIENT_VPN.TITLE' },
  { name: 'SiteToSiteVPNSettingsWrapper', modal: true, title: 'SITE_TO_SITE_VPN.TITLE' },
  { name: 'VlansList', title: 'SUBNETS_VLANS.TITLE' },
  { name: 'PortForwarding', title: 'PORT_FORWARDING.TITLE' },
  { name: 'PortForwardingRule', title: 'PORT_FORWARDING_RULE.TITLE' },
  { name: 'DeviceIpAssignment', modal: true, title: 'DEVICE_IP_ASSIGNMENT.TITLE' },
  { name: 'ManualDeviceInput', modal: true, title: 'MANUAL_DEVICE_INPUT.TITLE' },
  twoFactorScreens,
  { name: 'SwitchQoSRule', fixedTitle: 'QoS Rule' },
  { name: 'SwitchQoSRulesList', fixedTitle: 'QoS Rules' },
  hardwareScreens,
];

/**
 * Runs once, when the module loads, so the navigator keeps its identity between renders. The
 * result is both the component that `tabs` mounts as `SettingsStack` and the holder of the route
 * `names`. OlderScreens needs the table alone, which is why that is exported separately.
 */
export default makeTabStack(settingsTable);
