/*
 * Maps the name of a feature to its help topic: a title, a message, an icon and a way to open the
 * documentation. The table is built once, when the module loads, and `readContextHelp` is the way
 * to look up a topic by any string. Titles and messages are kept as keys, so whoever shows a topic
 * has to translate them.
 */
import { showContextHelpDoc } from '@korrin/domain/links';

/** The icons that a topic can show. */
export const HelpIcons = { help: 'help', info: 'info' } as const;
/**
 * Shares its name with the object above, so one import serves both as the values and as their
 * type.
 */
export type HelpIcons = (typeof HelpIcons)[keyof typeof HelpIcons];

/**
 * Each value equals its own key. A name added here also needs an entry in `topics`, or the
 * `Record` type there fails to compile.
 */
export const Features = {
  noHelp: 'noHelp',
  clientTracking: 'clientTracking',
  deviceInfo: 'deviceInfo',
  guestNetworks: 'guestNetworks',
  visitorInfo: 'visitorInfo',
  visitorInfoDetailed: 'visitorInfoDetailed',
  hiddenNetworks: 'hiddenNetworks',
  bridgeVsNATMode: 'bridgeVsNATMode',
  natIsolation: 'natIsolation',
  qzIPAddress: 'qzIPAddress',
  subnetting: 'subnetting',
  vlanID: 'vlanID',
  defaultQoS: 'defaultQoS',
  automaticFirewall: 'automaticFirewall',
  statusDetails: 'statusDetails',
  dhcpServer: 'dhcpServer',
  usageLimits: 'usageLimits',
  deviceIPAddress: 'deviceIPAddress',
  runDHCPServer: 'runDHCPServer',
  useOtherDHCP: 'useOtherDHCP',
  siteToSiteVPNHealthOverview: 'siteToSiteVPNHealthOverview',
  networkUsage: 'networkUsage',
} as const;
export type Features = (typeof Features)[keyof typeof Features];

export interface HelpTopic {
  /** Keys of texts in the scope "CONTEXT_HELP". */
  title: string;
  message: string;
  icon: HelpIcons;
  /** Opens the topic's page of the documentation. */
  showDoc: () => void;
}

/**
 * One key yields everything: `VLAN_ID` gives the texts `VLAN_ID.TITLE` and `VLAN_ID.MESSAGE` and
 * selects the page. `showContextHelpDoc` is called right here and returns the function that opens
 * the page later.
 */
const topic = (key: string, icon: HelpIcons): HelpTopic => ({
  title: `${key}.TITLE`,
  message: `${key}.MESSAGE`,
  icon,
  showDoc: showContextHelpDoc(key),
});

/**
 * The text keys can't be derived from the feature names: `defaultQoS` uses `DEFAULT_USAGE_LIMITS`,
 * and `bridgeVsNATMode` uses `BRIDGE_NAT_MODE`.
 */
const topics: Record<Features, HelpTopic> = {
  noHelp: topic('NO_HELP', HelpIcons.help),
  clientTracking: topic('CLIENT_TRACKING', HelpIcons.info),
  deviceInfo: topic('DEVICE_INFO', HelpIcons.help),
  guestNetworks: topic('GUEST_NETWORKS', HelpIcons.info),
  visitorInfo: topic('VISITOR_INFO', HelpIcons.help),
  visitorInfoDetailed: topic('VISITOR_INFO_DETAILED', HelpIcons.help),
  hiddenNetworks: topic('HIDDEN_NETWORKS', HelpIcons.info),
  bridgeVsNATMode: topic('BRIDGE_NAT_MODE', HelpIcons.info),
  natIsolation: topic('NAT_ISOLATION', HelpIcons.info),
  qzIPAddress: topic('QZ_IP_ADDRESS', HelpIcons.info),
  subnetting: topic('SUBNETTING', HelpIcons.info),
  vlanID: topic('VLAN_ID', HelpIcons.info),
  defaultQoS: topic('DEFAULT_USAGE_LIMITS', HelpIcons.help),
  automaticFirewall: topic('AUTOMATIC_FIREWALL', HelpIcons.help),
  statusDetails: topic('STATUS_DETAILS', HelpIcons.help),
  dhcpServer: topic('DHCP_SERVER', HelpIcons.help),
  usageLimits: topic('USAGE_LIMITS', HelpIcons.help),
  deviceIPAddress: topic('DEVICE_IP_ADDRESS', HelpIcons.info),
  runDHCPServer: topic('RUN_DHCP_SERVER', HelpIcons.info),
  useOtherDHCP: topic('USE_OTHER_DHCP', HelpIcons.info),
  siteToSiteVPNHealthOverview: topic('SITE_TO_SITE_VPN_HEALTH', HelpIcons.help),
  networkUsage: topic('NETWORK_USAGE', HelpIcons.help),
};

/**
 * Checks own properties only, so an inherited name such as `toString` doesn't count as a feature.
 */
const isFeature = (key: string): key is Features => Object.hasOwn(topics, key);

/**
 * Gives null for an unknown key. `noHelp` is a known one and returns a topic like the others.
 */
export const readContextHelp = (key: string): HelpTopic | null => (isFeature(key) ? topics[key] : null);
