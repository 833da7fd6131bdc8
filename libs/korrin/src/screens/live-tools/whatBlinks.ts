/*
 * Picks the translated text about a device's light from its model: the product type decides, and
 * wireless models are split further into indoor and outdoor.
 */
import { getIndoorOrOutdoor, getProductType } from '@korrin/domain/modelLists';
import { ProductType } from '@korrin/domain/networks';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'LIVE_TOOLS' });

/** Where to look for the light of a device that was told to blink. */
export const whatBlinks = (model?: string) => {
  switch (getProductType(model)) {
    case ProductType.appliance:
      return t('BLINK_LED_SCREEN.DESCRIPTION.SECURITY_GATEWAY');
    case ProductType.switch:
      return t('BLINK_LED_SCREEN.DESCRIPTION.SWITCH');
    case ProductType.wireless:
      // Any answer other than 'indoor' gives the outdoor text.
      return getIndoorOrOutdoor(model) === 'indoor'
        ? t('BLINK_LED_SCREEN.DESCRIPTION.INDOOR')
        : t('BLINK_LED_SCREEN.DESCRIPTION.OUTDOOR');
    // Covers every product type without a case above.
    default:
      return t('BLINK_LED_SCREEN.DESCRIPTION.DEVICE_BLINK_DEFAULT');
  }
};
