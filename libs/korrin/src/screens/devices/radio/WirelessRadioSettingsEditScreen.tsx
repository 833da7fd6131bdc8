/*
 * Lets the user edit a draft of one radio band and saves it into the access point's settings. The
 * band and the settings come from the screen's parameters, the three cards report their changes to
 * the editor, and the editor's save sends the whole band.
 */
import { useChangeWirelessRadioSettings } from '@korrin/api/resources/deviceOperations';
import { useScreenParams } from '@korrin/components/navigation';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { useEditor } from '@korrin/components/useEditor';
import { Loader } from '@korrin/design/Loader';
import { Screen } from '@korrin/design/Screen';
import { analytics } from '@korrin/platform/analytics';
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { ChannelCard, ChannelWidthCard, TargetPowerCard } from './bandCards';
import { type BandSettings, bands } from './radioOptions';

/** Changes the settings of one band of an access point. */
export const WirelessRadioSettingsEditScreen = () => {
  const { radioBand, radioSettings, serial } = useScreenParams<'WirelessRadioSettingsEdit'>();
  const { title, defaults, analyticsName } = bands[radioBand];
  const navigation = useNavigation();
  const { mutateAsync } = useChangeWirelessRadioSettings();
  // An access point without settings for this band starts from the band's defaults.
  const stored: BandSettings = radioSettings[radioBand] ?? defaults;
  const editor = useEditor({
    stored,
    savesUnchanged: true,
    save: async (band) => {
      // A channel of null means automatic. The event also records the channel from before the
      // edit.
      if (band.channel === null) {
        analytics.logEvent('wireless_radio_settings_edit_save', {
          band: analyticsName,
          hasChangedToAutoChannel: true,
          originalChannel: stored.channel,
        });
      }
      await mutateAsync({
        serialNumber: serial,
        // Replaces one band and copies the rest, so saving 'fiveGhzSettings' leaves the other band
        // as it was.
        change: (settings) => ({ ...settings, [radioBand]: band }),
      });
    },
  });
  useEditorHeader(editor, { discardsChanges: true });
  const heading = title();
  // A layout effect sets the title before the screen is painted. `heading` is a string, so the
  // effect runs again only if the text or the navigation object changes.
  useLayoutEffect(() => navigation.setOptions({ title: heading }), [navigation, heading]);

  // The cards show the stored band for as long as there is no draft.
  const card = { band: radioBand, settings: editor.draft ?? stored, onChange: editor.edit };
  return (
    <Screen addDefaultPadding gap="md">
      {editor.isSaving && <Loader.Spinner />}
      <TargetPowerCard {...card} />
      <ChannelWidthCard {...card} />
      <ChannelCard {...card} />
    </Screen>
  );
};

export default WirelessRadioSettingsEditScreen;
