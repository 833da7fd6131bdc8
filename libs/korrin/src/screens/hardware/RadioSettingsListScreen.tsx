import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { isRecord } from '@korrin/domain/guards';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { deviceState } from '@korrin/store/selectors/devices';
import {
  getChannelLabel,
  getChannelWidthLabel,
  getPowerLabel,
  type RadioBand,
  type RadioBandSettings,
} from './radioBands';

const t = makeTranslator({ scope: 'RADIO_SETTINGS.HARDWARE' });

type Bands = Record<RadioBand, RadioBandSettings>;

const bandOf = (settings: unknown): RadioBandSettings => (isRecord(settings) ? settings : {});
const bandsOf = (settings: Readonly<Record<string, unknown>>): Bands => ({
  twoFourGhzSettings: bandOf(settings.twoFourGhzSettings),
  fiveGhzSettings: bandOf(settings.fiveGhzSettings),
});

/** What an access point sends with, on both of its bands. */
const RadioSettingsListScreen = ({ serialNumber }: { serialNumber: string }) => {
  const { navigate } = useScreenNavigation();
  const { getRadioSettings, setRadioSettings } = useActions();
  const { radioSettings } = useAppSelector((state) => deviceState(state, { serialNumber }));
  const editor = useEditor<Bands>({
    stored: radioSettings && bandsOf(radioSettings),
    reading: useReading(() => getRadioSettings(serialNumber), serialNumber),
    save: async (_, changes) => {
      // Both bands are written, and the other one may have been changed elsewhere.
      const { response } = await getRadioSettings(serialNumber);
      await setRadioSettings(serialNumber, { ...bandsOf(response), ...changes });
    },
  });
  useEditorHeader(editor);

  const { twoFourGhzSettings = {}, fiveGhzSettings = {} } = editor.draft ?? {};
  const open = (band: RadioBand, settings: RadioBandSettings) => () =>
    navigate('RadioSettings', {
      band,
      radioSettings: settings,
      updateSettings: (changed, next) => editor.edit({ [changed]: next }),
    });
  return (
    <EditorScreen editor={editor}>
      <SimpleDisclosureRow
        subtitle={[
          t('TWO_GHZ.SUBTITLE', { channel: getChannelLabel(twoFourGhzSettings.channel) }),
          t('TWO_GHZ.SUBTITLE2', { target_power: getPowerLabel(twoFourGhzSettings.targetPower) }),
        ]}
        // Without the settings there is nothing to change.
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
