/*
 * Collects a name and the first and last address of a range in a draft that starts blank, and adds
 * the range to the opened VLAN on saving. The VLAN's query supplies the subnet and the appliance's
 * address, which the input rows and the check depend on. Saving passes a function to `changeVlan`,
 * which derives the new VLAN from the one it is given. A ref carries the last range sent from one
 * attempt to the next.
 */
import type { ReservedIpRange } from '@korrin/api/resources/vlans';
import { IPAddressInputRow } from '@korrin/components/addressRows';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { UnderlinedTextInput } from '@korrin/components/UnderlinedTextInput';
import { useEditor } from '@korrin/components/useEditor';
import { RETURN_KEY, SPACING } from '@korrin/domain/constants';
import { validateIpRange } from '@korrin/domain/ipv4';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useOpenedVlan } from './vlanChanges';
import { withRange } from './vlanSettings';

const t = makeTranslator({ scope: 'RESERVE_IP_RANGE' });

/**
 * Serves both as the stored value of the editor and as the draft to show while the editor has
 * none.
 */
const blank = { comment: '', start: '', end: '' };

/** Reserves a range of a VLAN's addresses, which its DHCP server then doesn't give out. */
const ReserveIPRangeScreen = () => {
  const { query, changeVlan } = useOpenedVlan();
  const { subnet = '', applianceIp = '' } = query.data ?? {};
  /** The range that an earlier attempt has sent. It may have been saved although the response was lost. */
  const sent = useRef<ReservedIpRange>(undefined);
  const editor = useEditor({
    stored: blank,
    reading: query,
    savesUnchanged: true,
    // The result is the message to show, if there is one. `?? undefined` turns a null result into
    // undefined, so the editor sees a single value for "no error".
    check: ({ start, end }) => validateIpRange(start, end, subnet, applianceIp) ?? undefined,
    save: (range) =>
      changeVlan((vlan) => {
        // `sent.current` must be read before the next line overwrites it. Suppose the first
        // attempt sent 10 to 20 and its response was lost, and the user then changes the end to
        // 30: this call gets 10 to 20 as `sent` and 10 to 30 as `range`. In the opposite order
        // both would be 10 to 30, and the earlier range would be forgotten.
        const next = withRange(vlan, range, { sent: sent.current });
        sent.current = range;
        return next;
      }),
  });
  useEditorHeader(editor, { LeaveButton: CancelButton, discardsChanges: true });
  const { draft = blank, edit } = editor;
  return (
    <EditorScreen editor={editor}>
      <KvoText textStyle="secondary" screenStyles={styles.block}>
        {t('SUBTITLE')}
      </KvoText>
      <View style={styles.block}>
        <UnderlinedTextInput
          title={I18n.t('NAME')}
          placeholder={t('PLACEHOLDER')}
          returnKeyType={RETURN_KEY.done}
          showClearButton
          value={draft.comment}
          onChangeText={(comment) => edit({ comment })}
        />
      </View>
      <IPAddressInputRow
        title={t('FIRST_IP')}
        cidrAddress={subnet}
        onAddressChange={(start) => edit({ start })}
      />
      <IPAddressInputRow title={t('LAST_IP')} cidrAddress={subnet} onAddressChange={(end) => edit({ end })} />
    </EditorScreen>
  );
};

const styles = StyleSheet.create({
  block: { marginHorizontal: SPACING.default, marginTop: SPACING.default },
});

export default ReserveIPRangeScreen;
