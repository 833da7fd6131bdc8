/*
 * Edits the band selection of one SSID. Choosing a row changes only the draft, and the editor's
 * `save` then sends the band together with the SSID's number. The stored value comes from the held
 * SSID, with dual band operation standing in where none is set.
 */
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton } from '@korrin/components/headerButtons';
import { RadioSelectionRow } from '@korrin/components/RadioSelectionRow';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { BAND_SELECTIONS } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useHeldSsid } from './useHeldSsid';

const t = makeTranslator({ scope: 'RADIO_SETTINGS' });

/**
 * A function, so the texts are translated on rendering and not once when the module loads. The
 * pair 'fiveGHzOnly' and 'FIVE_GHZ_ONLY' gives the value `BAND_SELECTIONS.fiveGHzOnly` and the
 * label `BAND_OPTIONS.FIVE_GHZ_ONLY.LABEL`.
 */
const options = () =>
  (
    [
      ['dualBandOperation', 'DUAL_BAND'],
      ['fiveGHzOnly', 'FIVE_GHZ_ONLY'],
      ['twoGHzOnly', 'TWO_GHZ_ONLY'],
      ['dualBandWithBandSteering', 'DUAL_BAND_WITH_BAND_STEERING'],
    ] as const
  ).map(([band, key]) => ({
    value: BAND_SELECTIONS[band] as string,
    label: t(`BAND_OPTIONS.${key}.LABEL`),
    sublabel: t(`BAND_OPTIONS.${key}.SUBLABEL`),
  }));

/** Selects the radio bands on which a Wi-Fi network is broadcast. */
export const SSIDRadioSettingsScreen = ({ ssidNumber }: { ssidNumber: number }) => {
  const { getSsids, setSsid } = useActions();
  const networkId = useRequiredNetworkId('SSIDRadioSettingsScreen');
  const ssid = useHeldSsid(ssidNumber);
  // An SSID without a band shows dual band as selected although nothing is stored.
  // `savesUnchanged` is true just then, so that a user can confirm this default without choosing
  // another row first.
  const editor = useEditor({
    stored: ssid && { bandSelection: ssid.bandSelection ?? BAND_SELECTIONS.dualBandOperation },
    reading: useReading(() => getSsids(networkId), networkId, ssid !== undefined),
    // Sends no other setting of the SSID, so this screen can't write back outdated values of
    // those.
    save: ({ bandSelection }) => setSsid(networkId, { number: ssidNumber, bandSelection }),
    savesUnchanged: ssid?.bandSelection === undefined,
  });
  useEditorHeader(editor, { LeaveButton: CancelButton });
  return (
    <EditorScreen editor={editor}>
      <DefaultHeader title={t('HEADER')} description={t('MESSAGE')} />
      <RadioSelectionRow
        options={options()}
        selectedValue={editor.draft?.bandSelection}
        onSelect={(bandSelection) => editor.edit({ bandSelection })}
      />
    </EditorScreen>
  );
};

export default SSIDRadioSettingsScreen;
