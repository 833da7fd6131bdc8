/*
 * Supplies the WPA choices, texts and change function to SSIDOptions, which gets the SSID's number
 * from the screen's parameters.
 */
import { useScreenParams } from '@korrin/components/navigation';
import { WPA_ENCRYPTION_MODE, wpaChanges } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { SSIDOptions } from './SSIDOptions';

const t = makeTranslator({ scope: 'WPA_SETTINGS' });

/**
 * A function, so that the texts are looked up at each render and not once when the module loads.
 * The names serve both as keys of WPA_ENCRYPTION_MODE and as prefixes of the text keys.
 */
const options = () =>
  (['WPA2', 'WPA2_3', 'WPA3'] as const).map((name) => ({
    value: WPA_ENCRYPTION_MODE[name],
    title: t(`${name}.TITLE`),
    description: t(`${name}.SUBTITLE`),
  }));

/** Selects the WPA version of a Wi-Fi network. */
export const WPASettingsScreen = () => (
  <SSIDOptions
    ssidNumber={useScreenParams<'WPASettings'>().ssidNumber}
    title={t('HEADER')}
    text={(name) => t('SUBTITLE', { name })}
    options={options()}
    selected={({ wpaEncryptionMode }) => wpaEncryptionMode}
    changes={wpaChanges}
    savedText={(mode) => t('SUCCESS_TOAST', { mode })}
  />
);

export default WPASettingsScreen;
