/*
 * Supplies four band choices and their texts to `SSIDOptions`, which reads the SSID, marks its
 * current `bandSelection` and saves the choice that is pressed.
 */
import { useScreenParams } from '@korrin/components/navigation';
import { makeTranslator } from '@korrin/i18n/scoped';
import { SSIDOptions } from './SSIDOptions';

const t = makeTranslator({ scope: 'RADIO_SETTINGS' });

/**
 * A function, so the texts are translated at each render and not once at import. `value` is both
 * compared with `bandSelection` and written to it, so its wording must stay exact, while `key`
 * only selects the texts.
 */
const options = () =>
  [
    { value: 'Dual band operation', key: 'DUAL_BAND' },
    { value: '5 GHz band only', key: 'FIVE_GHZ_ONLY' },
    { value: '2.4 GHz band only', key: 'TWO_GHZ_ONLY' },
    { value: 'Dual band operation with Band Steering', key: 'DUAL_BAND_WITH_BAND_STEERING' },
  ].map(({ value, key }) => ({
    value,
    title: t(`BAND_OPTIONS.${key}.LABEL`),
    description: t(`BAND_OPTIONS.${key}.SUBLABEL`),
  }));

/** Selects the radio bands on which a Wi-Fi network is broadcast. */
export const RadioSettingsScreen = () => (
  <SSIDOptions
    ssidNumber={useScreenParams<'RadioSettings'>().ssidNumber}
    title={t('HEADER')}
    text={() => t('MESSAGE')}
    options={options()}
    selected={({ bandSelection }) => bandSelection}
    changes={(bandSelection) => ({ bandSelection })}
    savedText={(band) => t('SUCCESS_TOAST', { band })}
  />
);

export default RadioSettingsScreen;
