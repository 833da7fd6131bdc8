import { I18n } from '@korrin/i18n/translator';
import { ProductType } from './networks';

export const INDOOR_APS: readonly string[] = ['QW15', 'QW17'];
export const OUTDOOR_APS: readonly string[] = ['QW65', 'QW67'];
export const INDOOR = 'indoor';
export const OUTDOOR = 'outdoor';

/** The product types of the small-business line. */
export const LumoProductTypes = [ProductType.wireless, ProductType.appliance, ProductType.switch] as const;

/** The design system's status for a device status. */
export const DEVICE_STATUS_MAP = {
  online: 'positive',
  alerting: 'warning',
  dormant: 'neutral',
  offline: 'negative',
} as const;

export const hardwareModels = [
  'YH125-8',
  'QH115-8',
  'YH125-8LP',
  'QH115-8P',
  'YH125-24',
  'QH115-24',
  'YH125-24P',
  'QH115-24P',
  'YH125-48',
  'QH115-48',
  'YH125-48LP',
  'QH115-48P',
  'J6',
  'QZ25',
  'QZ55',
  'QW15',
  'QW65',
] as const;

const productTypesByFamily = new Map<string, ProductType>([
  ['YW', ProductType.wireless],
  ['QW', ProductType.wireless],
  ['UB', ProductType.wireless],
  ['YH', ProductType.switch],
  ['QH', ProductType.switch],
  ['YZ', ProductType.appliance],
  ['QZ', ProductType.appliance],
  ['J', ProductType.appliance],
  ['YF', ProductType.camera],
  ['QF', ProductType.camera],
  ['YN', ProductType.sensor],
  ['LH', ProductType.sensor],
  ['YK', ProductType.cellularGateway],
  ['YP', ProductType.phone],
  ['QP', ProductType.phone],
]);

/** Returns the product type of a device, by the letters with which its model begins. */
export const getProductType = (model?: string | null): ProductType | undefined => {
  if (!model) return undefined;
  if (/^U\d/.test(model)) return ProductType.switch;
  // Virtual appliances have a "v" before their family.
  const family = /[vV]?([a-zA-Z]+)/.exec(model)?.[1];
  return productTypesByFamily.get(family ?? '');
};

const familyNames: Readonly<Record<string, string>> = {
  appliance: 'PRODUCT_LINES.QZ.FAMILY',
  switch: 'PRODUCT_LINES.QH.FAMILY',
  wireless: 'PRODUCT_LINES.QW.FAMILY',
  other: 'PRODUCT_LINES.OTHER',
};

/** The name of a product line; a type without one comes back unchanged. */
export const getProductTypeTranslation = <T extends string | null | undefined>(
  productType: T,
): T | string => {
  const key = productType ? familyNames[productType] : undefined;
  return key ? I18n.t(key) : productType;
};

export const getIndoorOrOutdoor = (model?: string | null): 'indoor' | 'outdoor' | undefined => {
  if (!model) return undefined;
  if (INDOOR_APS.includes(model)) return INDOOR;
  return OUTDOOR_APS.includes(model) ? OUTDOOR : undefined;
};

/** Returns the first two letters of a model, or an empty text if it doesn't begin with two letters. */
export const getDeviceModelPrefix = (model?: string | null): string =>
  /^[a-zA-Z]{2}/.exec(model ?? '')?.[0] ?? '';
