type ValueOf<T> = T[keyof T];

/** The status of a device as the cloud reports it. */
export const DeviceStatus = {
  online: 'online',
  offline: 'offline',
  alerting: 'alerting',
  dormant: 'dormant',
} as const;
export type DeviceStatus = ValueOf<typeof DeviceStatus>;

/** The status of anything on the screen. It has the values of `DeviceStatus`, by which the themes name their colours. */
export const GeneralStatus = {
  good: 'online',
  bad: 'offline',
  alerting: 'alerting',
  dormant: 'dormant',
} as const;
export type GeneralStatus = ValueOf<typeof GeneralStatus>;

/** The same values under other names; here `offline` is the quiet "dormant" look and `bad` the error look. */
export const LumoStatus = {
  good: 'online',
  bad: 'offline',
  offline: 'dormant',
  warning: 'alerting',
} as const;
export type LumoStatus = ValueOf<typeof LumoStatus>;

export const StatusKeys = DeviceStatus;
export type StatusKeys = DeviceStatus;

export const DeviceStatusSummary = { ...DeviceStatus, total: 'total' } as const;
export type DeviceStatusSummary = ValueOf<typeof DeviceStatusSummary>;

export const ConnectionType = {
  wired: 'wired',
  wireless: 'wireless',
  vpn: 'vpn',
  none: 'none',
} as const;
export type ConnectionType = ValueOf<typeof ConnectionType>;

export const IPConfiguration = { dhcp: 'DHCP', staticIp: 'STATIC_IP' } as const;
export type IPConfiguration = ValueOf<typeof IPConfiguration>;

export const VideoSettingId = { PLAYBACK_SPEED: 0 } as const;
export type VideoSettingId = ValueOf<typeof VideoSettingId>;

export const SettingPageId = { VIDEO_SETTINGS: 0, PLAYBACK_RATES: 1 } as const;
export type SettingPageId = ValueOf<typeof SettingPageId>;

export const PlaybackRateId = { RATE_0_5x: 0, NORMAL: 1, RATE_2x: 2 } as const;
export type PlaybackRateId = ValueOf<typeof PlaybackRateId>;

export const AdminAccountStatus = { unverified: 'unverified', ok: 'ok' } as const;
export type AdminAccountStatus = ValueOf<typeof AdminAccountStatus>;

export const OrgAccess = { full: 'full', read: 'read-only', none: 'none' } as const;
export type OrgAccess = ValueOf<typeof OrgAccess>;

/** The account types of a site's users, in the cloud's own words. */
export const AuthUserType = { GUEST: 'Guest', RADIUS: '802.1X', CLIENT_VPN: 'Client VPN' } as const;
export type AuthUserType = ValueOf<typeof AuthUserType>;
