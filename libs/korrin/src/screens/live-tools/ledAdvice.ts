import { getHardwareTypeForLED } from '@korrin/domain/deviceModels';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'LIVE_TOOLS' });

const advised: readonly string[] = ['indoor', 'outdoor', 'appliance', 'switch'];

/** What the lights of a device should show; general advice for hardware without a guide of its own. */
export const ledAdvice = (model?: string | null): string => {
  const type = getHardwareTypeForLED(model);
  const key: string = `PINGHOST_UNACCEPTABLE.${type?.toUpperCase()}`;
  return type && advised.includes(type) ? t(key) : t('PINGHOST_DEFAULT');
};
