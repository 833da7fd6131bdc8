/*
 * Shows the 2.4 GHz and 5 GHz settings of an access point as two rows and saves changes to them.
 * The editor holds a draft of both bands, built from the loaded settings. Pressing a row opens
 * `RadioSettings` with that band and a callback, and each change made there comes back through the
 * callback into the draft. Nothing is sent until the editor saves.
 */
import {
  useChangeWirelessRadioSettings,
  useWirelessRadioSettings,
  type WirelessRadioSettings,
} from '@korrin/api/resources/deviceOperations';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { useEditor } from '@korrin/components/useEditor';
import { makeTranslator } from '@korrin/i18n/scoped';
import {
  type BandSettings,
  DEFAULT_FIVE_SETTINGS,
  DEFAULT_TWO_FOUR_SETTINGS,
} from '../devices/radio/radioOptions';
import { getChannelLabel, getChannelWidthLabel, getPowerLabel, type RadioBand } from './radioBands';

const t = makeTranslator({ scope: 'RADIO_SETTINGS.HARDWARE' });

/**
 * Both bands are required and can't be null here, unlike in the loaded settings, because the
 * defaults fill in a missing band.
 */
type Bands = { [Band in RadioBand]: NonNullable<WirelessRadioSettings[Band]> };

/** The radio settings of an access point, for both of its bands. */
const RadioSettingsListScreen = ({ serialNumber }: { serialNumber: string }) => {
  const { navigate } = useScreenNavigation();
  const settings = useWirelessRadioSettings({ serialNumber });
  const { mutateAsync } = useChangeWirelessRadioSettings();
  const editor = useEditor<Bands>({
    stored: settings.data && {
      twoFourGhzSettings: settings.data.twoFourGhzSettings ?? DEFAULT_TWO_FOUR_SETTINGS,
      fiveGhzSettings: settings.data.fiveGhzSettings ?? DEFAULT_FIVE_SETTINGS,
    },
    reading: settings,
    // The changes are laid over the settings that the mutation passes in as `held`, not over the
    // ones this screen loaded. If only `twoFourGhzSettings` is among the changes,
    // `held.fiveGhzSettings` is sent back as it is.
    save: (_, changes) => mutateAsync({ serialNumber, change: (held) => ({ ...held, ...changes }) }),
  });
  useEditorHeader(editor);

  // Before there is a draft, the defaults stand in so that the subtitles can be built.
  const { twoFourGhzSettings = DEFAULT_TWO_FOUR_SETTINGS, fiveGhzSettings = DEFAULT_FIVE_SETTINGS } =
    editor.draft ?? {};
  // Returns a press handler. The settings it passes are those of the current render, so opening a
  // band again shows the edits already made to it.
  const open = (band: RadioBand, radioSettings: BandSettings) => () =>
    navigate('RadioSettings', {
      band,
      radioSettings,
      // The other screen passes a complete set of settings for one band. The computed key replaces
      // that band alone and leaves the other one in the draft untouched.
      updateSettings: (changed, next) => editor.edit({ [changed]: next }),
    });
  return (
    <EditorScreen editor={editor}>
      <SimpleDisclosureRow
        subtitle={[
          t('TWO_GHZ.SUBTITLE', { channel: getChannelLabel(twoFourGhzSettings.channel) }),
          t('TWO_GHZ.SUBTITLE2', { target_power: getPowerLabel(twoFourGhzSettings.targetPower) }),
        ]}
        // The row can't be pressed until the settings are loaded.
        onPress={editor.draft && open('twoFourGhzSettings', twoFourGhzSettings)}
      >
        {t('TWO_GHZ.LABEL')}
      </SimpleDisclosureRow>
      <SimpleDisclosureRow
        subtitle={[
          t('FIVE_GHZ.SUBTITLE', {
            channel: getChannelLabel(fiveGhzSettings.channel),
            channel_width: getChannelWidthLabel(fiveGhzSettings.channelWidth),
          }),
          t('FIVE_GHZ.SUBTITLE2', { target_power: getPowerLabel(fiveGhzSettings.targetPower) }),
        ]}
        onPress={editor.draft && open('fiveGhzSettings', fiveGhzSettings)}
      >
        {t('FIVE_GHZ.LABEL')}
      </SimpleDisclosureRow>
    </EditorScreen>
  );
};

export default RadioSettingsListScreen;
