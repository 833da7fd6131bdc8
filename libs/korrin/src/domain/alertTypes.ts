type ValueOf<T> = T[keyof T];

/** The toggles of the small-business alert settings. */
export const LumoAlertTypes = {
  downEmail: 'downEmail',
  downPush: 'downPush',
  usage: 'usage',
  guestInsightsEmail: 'guestInsightsEmail',
  guestInsightsPush: 'guestInsightsPush',
  weeklySkeldraEmail: 'weeklySkeldraEmail',
  weeklySkeldraPush: 'weeklySkeldraPush',
  clientConnectivityEmail: 'clientConnectivityEmail',
  clientConnectivityPush: 'clientConnectivityPush',
} as const;
export type LumoAlertTypes = ValueOf<typeof LumoAlertTypes>;

export const DownAlertID = {
  applianceDown: 'applianceDown',
  switchDown: 'switchDown',
  gatewayDown: 'gatewayDown',
  cameraDown: 'cameraDown',
  repeaterDown: 'repeaterDown',
} as const;
export type DownAlertID = ValueOf<typeof DownAlertID>;

/** The type of all alerts about sensors. They belong to the sensors, so the screens with the alert settings don't show them. */
export const SENSOR_ALERT = 'sensorAlert';

/** The fields of an alert's settings that contain its recipients. */
export const DestinationTypes = { email: 'emails', push: 'mobileAdminIds' } as const;
export type DestinationTypes = ValueOf<typeof DestinationTypes>;

export const AlertSeverities = {
  info: 'info',
  warning: 'warning',
  error: 'error',
  critical: 'critical',
} as const;
export type AlertSeverities = ValueOf<typeof AlertSeverities>;
