/** Kinds of events that the cloud sends as push notifications and lists in the site's log. */

export const sensorAlertEventTypes: readonly string[] = [
  'sensor_alert',
  'sensor_alert_test',
  'sensor_general_alert_test',
];

/**
 * Types are compared exactly and in this case, so a type missing here and from the alert list is
 * no sensor event for `isSensorEventType`.
 */
export const sensorGeneralEventTypes: readonly string[] = [
  'sensor_battery_cover_removed',
  'sensor_battery_cover_replaced',
  'sensor_battery_low',
  'sensor_battery_improved',
  'sensor_magnetic_tampering_detected',
  'sensor_magnetic_tampering_reset',
  'sensor_probe_cable_disconnected',
  'sensor_probe_cable_reconnected',
  'sensor_water_cable_disconnected',
  'sensor_water_cable_reconnected',
];

export const dhcpProblemEventTypes: readonly string[] = [
  'dhcp_problem',
  'dhcp_nak',
  'dhcp_no_leases',
  'multiple_dhcp_servers_detected',
  'rogue_dhcp',
];

/**
 * The test types count too: `sensor_alert_test` gives true, while `dhcp_nak` and
 * `stopped_reporting` give false.
 */
export const isSensorEventType = (type: string): boolean =>
  sensorAlertEventTypes.includes(type) || sensorGeneralEventTypes.includes(type);

export const isDeviceDown = (type: string): boolean => type === 'stopped_reporting';

/**
 * An unlisted type gives false, even one that contains "dhcp".
 */
export const isDHCPProblem = (type: string): boolean => dhcpProblemEventTypes.includes(type);
