import { I18n } from '@korrin/i18n/translator';
import { settings } from '@korrin/platform/settings';
import { INDOOR, OUTDOOR } from './modelLists';

export const SERIAL_LENGTH = 14;

const SERIAL = /^[A-Z0-9]{4}-[A-Z0-9]{4}-[A-Z0-9]{4}$/;

const beginsWith = (serial: string | null | undefined, prefix: string): boolean =>
  (serial ?? '').toUpperCase().startsWith(prefix);

export const isQZ25BySerial = (serial?: string | null): boolean => beginsWith(serial, 'R7KM');
export const isQZ55BySerial = (serial?: string | null): boolean => beginsWith(serial, 'R8PB');
export const isApplianceBySerial = (serial?: string | null): boolean =>
  isQZ25BySerial(serial) || isQZ55BySerial(serial);

/** Whether a camera is set up over a Wi-Fi hotspot of its own. */
export const isCorbaneWizardCamera = (device?: { serial?: string | null } | null): boolean =>
  device?.serial?.startsWith(settings.hotspotCameraPrefix) ?? false;

export const getIndoorOrOutdoorFromSerial = (serial: string): 'indoor' | 'outdoor' | undefined => {
  const kind = serial.slice(1, 4);
  if (kind === '7JR') return INDOOR;
  return kind === '7JS' ? OUTDOOR : undefined;
};

export const validateSerialLength = (serial?: string | null): boolean => serial?.length === SERIAL_LENGTH;

/** Whether a serial is complete. Callers have to convert it to capitals first. */
export const validateDeviceSerial = (serial?: string | null): boolean => SERIAL.test(serial ?? '');

/** Returns the error in a serial while the user types it; `undefined` if there is none. */
export const validateDeviceSerialCharacters = (serial: string): string | undefined => {
  if (serial.length > SERIAL_LENGTH) return I18n.t('DEVICES.REGEX_ERROR_TEXT_TOO_LONG');
  if (/—|--/.test(serial)) return I18n.t('DEVICES.REGEX_ERROR_TEXT_DOUBLE_DASH');
  if (!/^[a-zA-Z0-9-_]+$/.test(serial)) return I18n.t('DEVICES.REGEX_ERROR_TEXT_BAD_CHARS');
  return undefined;
};

/** Puts the hyphens in while a serial is typed. */
export const addSerialHyphens = (typed?: string | null): string => {
  const text = typed ?? '';
  if (text.length === 4 || text.length === 9) return `${text}-`;
  if (text.length === 5 || text.length === 10) return `${text.slice(0, -1)}-${text.slice(-1)}`;
  return text;
};
