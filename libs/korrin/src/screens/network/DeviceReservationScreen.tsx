/*
 * Collects the name, MAC address and IP address of a client and passes them to `onPressSave`,
 * which makes the reservation. The opened VLAN is read just for its subnet, which the address
 * input needs; the draft starts blank and isn't derived from the VLAN.
 */
import { IPAddressInputRow } from '@korrin/components/addressRows';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton } from '@korrin/components/headerButtons';
import { UnderlinedTextInput } from '@korrin/components/UnderlinedTextInput';
import { useEditor } from '@korrin/components/useEditor';
import { RETURN_KEY, SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { StyleSheet, View } from 'react-native';
import { useOpenedVlan } from './vlanChanges';

const t = makeTranslator({ scope: 'DEVICE_RESERVATIONS' });

/**
 * Also stands in for the draft while the editor has none, so the inputs get an empty text and not
 * `undefined`.
 */
const blank = { mac: '', name: '', ip: '' };

export interface DeviceReservationParams {
  /** Has to reject when the address could not be reserved. */
  onPressSave: (mac: string, name: string, ip: string) => Promise<unknown>;
}

/** Reserves an address for a client that isn't in the list of clients yet. */
const DeviceReservationScreen = ({ onPressSave }: DeviceReservationParams) => {
  const { data: vlan } = useOpenedVlan().query;
  const editor = useEditor({
    stored: blank,
    savesUnchanged: true,
    // The promise is returned to the editor, so a rejection of `onPressSave` reaches it as a
    // failed save. The texts are passed on as they were typed, without being trimmed or rewritten.
    save: ({ mac, name, ip }) => onPressSave(mac, name, ip),
  });
  useEditorHeader(editor, { LeaveButton: CancelButton, discardsChanges: true });
  const { draft = blank, edit } = editor;
  // Props that the name and MAC inputs share. Autocorrection is off because it could replace a
  // device name or a MAC address with a dictionary word.
  const field = { returnKeyType: RETURN_KEY.done, showClearButton: true, autoCorrect: false };
  return (
    <EditorScreen editor={editor}>
      <View style={styles.fields}>
        <UnderlinedTextInput
          {...field}
          title={t('DEVICE_NAME')}
          placeholder={t('NAME_PLACEHOLDER')}
          value={draft.name}
          onChangeText={(name) => edit({ name })}
        />
        <UnderlinedTextInput
          {...field}
          title={t('DEVICE_MAC_ADDRESS')}
          placeholder={t('MAC_PLACEHOLDER')}
          autoCapitalize="none"
          value={draft.mac}
          onChangeText={(mac) => edit({ mac })}
        />
      </View>
      <IPAddressInputRow
        title={I18n.t('LOCAL_ADDRESS_SPACE.IP.IP')}
        cidrAddress={vlan?.subnet}
        onAddressChange={(ip) => edit({ ip })}
      />
    </EditorScreen>
  );
};

const styles = StyleSheet.create({ fields: { marginHorizontal: SPACING.default } });

export default DeviceReservationScreen;
