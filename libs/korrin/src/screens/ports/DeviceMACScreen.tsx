/*
 * Shows a form with a single field and hands the text to the caller through `onPressSave`, exactly
 * as typed. Nothing is stored here, so the caller decides what becomes of the address and which
 * formats it accepts.
 */
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton } from '@korrin/components/headerButtons';
import { InputRow } from '@korrin/components/InputRow';
import { useEditor } from '@korrin/components/useEditor';
import { RETURN_KEY } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'DEVICE_RESERVATIONS' });

export interface DeviceMACParams {
  onPressSave: (mac: string) => unknown;
}

/** The MAC address of a client, typed by hand. */
const DeviceMACScreen = ({ onPressSave }: DeviceMACParams) => {
  const editor = useEditor({
    stored: { macAddress: '' },
    savesUnchanged: true,
    // Being async, this passes on a promise from the caller, and turns an error that the caller
    // throws into a rejection.
    save: async ({ macAddress }) => onPressSave(macAddress),
  });
  // The return key of the keyboard uses this same function.
  const save = useEditorHeader(editor, { LeaveButton: CancelButton, discardsChanges: true });
  return (
    <EditorScreen editor={editor}>
      <InputRow
        value={editor.draft?.macAddress}
        placeholder={t('MAC_PLACEHOLDER')}
        returnKeyType={RETURN_KEY.done}
        onChangeText={(macAddress) => editor.edit({ macAddress })}
        onSubmitEditing={save}
      >
        {t('DEVICE_MAC_ADDRESS')}
      </InputRow>
    </EditorScreen>
  );
};

export default DeviceMACScreen;
