/** The kinds of sensor events, as the cloud names them. */
export enum SensorEventType {
  Door = 'yn_door',
  DoorTamper = 'yn_door_tamper',
  Humidity = 'yn_humidity',
  Temperature = 'yn_temperature',
  WaterCableConnection = 'yn_water_cable_connection',
  WaterDetection = 'yn_water_detection',
  AmbientNoise = 'yn_ambient_noise',
  Co2 = 'yn_real_co2',
  IaqIndex = 'yn_iaq_index',
  Pm25 = 'yn_pm25',
  Tvoc = 'yn_tvoc',
  ButtonRelease = 'yn_button_release',
  RealPower = 'yn_mains_real_power',
  Current = 'yn_mains_current_rms',
  Frequency = 'yn_mains_frequency',
  PowerFactor = 'yn_mains_inst_power_factor',
  ApparentPower = 'yn_mains_apparent_power',
  Voltage = 'yn_mains_voltage_rms',
}

/** The values in the events of a button. */
export enum ButtonPressEventValue {
  Short = '0.0',
  Long = '1.0',
}

export const SensorEventTypes = {
  water_cable_connection: SensorEventType.WaterCableConnection,
  water_detection: SensorEventType.WaterDetection,
  door: SensorEventType.Door,
  door_tamper: SensorEventType.DoorTamper,
} as const;

export const WATER_RELATED_EVENT_TYPES: readonly string[] = [
  SensorEventTypes.water_cable_connection,
  SensorEventTypes.water_detection,
];
export const DOOR_RELATED_EVENT_TYPES: readonly string[] = [
  SensorEventTypes.door,
  SensorEventTypes.door_tamper,
];

/** The values in the events of a water sensor. */
export const WATER_DETECTED_VAL = '1.0';
export const WATER_ABSENT_VAL = '0.0';
