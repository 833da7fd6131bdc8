/*
 * Holds the announcement for each feature key. Titles and messages are text keys built from a
 * segment, and an entry can add a screen with its props, or documentation found by the same
 * segment. The table is built once, when the module loads, and its record type means that a new
 * feature key without an entry doesn't compile.
 */
import { showWhatsNewDoc } from '@korrin/domain/links';
import type { Announcement, FeatureKey } from '../whatsNewFeatures';

/** `more` can add a screen or the documentation that the announcement opens. */
const announce = (segment: string, more: Partial<Announcement> = {}): Announcement => ({
  title: `${segment}.TITLE`,
  message: `${segment}.MESSAGE`,
  ...more,
});

/**
 * The segment serves twice: 'QZ_VLAN' gives the keys 'QZ_VLAN.TITLE' and 'QZ_VLAN.MESSAGE' and
 * also selects the document.
 */
const documented = (segment: string): Announcement =>
  announce(segment, { showDoc: showWhatsNewDoc(segment) });

/**
 * A segment needn't resemble its feature key: `networkAvailability` takes its texts from
 * 'SCHEDULES'.
 */
export const ANNOUNCEMENTS: Record<FeatureKey, Announcement> = {
  ipsk: announce('IPSK'),
  backupTFA: announce('BACKUP_TFA', {
    featureScreen: 'IntroTwoFactor',
    screenProps: { isOnboarding: false },
  }),
  speedTest: announce('SPEED_TEST', { featureScreen: 'SpeedTest' }),
  dhcpOptions: announce('DHCP_OPTIONS', { featureScreen: 'LocalAddressing' }),
  multifactorAuth: documented('MULTIFACTOR_AUTH'),
  networkAvailability: documented('SCHEDULES'),
  qzRealtimeUsage: announce('QZ_REALTIME_USAGE', { featureScreen: 'HardwareDetails' }),
  manualRadioControls: documented('MANUAL_RADIO_CONTROLS'),
  darkMode: announce('DARK_MODE', { featureScreen: 'ThemeSelect', presentedModally: true }),
  qzSecurityPolicy: announce('QZ_SECURITY_POLICY', {
    featureScreen: 'SkeldraSettings',
    presentedModally: true,
  }),
  printableQRCode: documented('PRINTABLE_QR_CODE'),
  languagePicker: announce('LANGUAGE_PICKER', { featureScreen: 'Account' }),
  qzVLAN: documented('QZ_VLAN'),
  limitedBroadcast: documented('LIMITED_BROADCAST'),
  deleteLocation: documented('DELETE_LOCATION'),
  contextHelp: announce('CONTEXT_HELP'),
  widget: announce('WIDGET'),
  networkHealth: documented('NETWORK_HEALTH'),
  l3FirewallRules: documented('L3_FIREWALL_RULES'),
};
