/*
 * Lets the user turn VLAN tagging on or off and enter the id, and saves both with one request. The
 * network in the store supplies the `stored` values, edits collect in the editor's draft, and
 * `check` and `save` work on that draft. The id field is shown only while the draft has tagging
 * on. A network in NAT mode gets an explanation in place of the switch.
 */
import { ConfigHeader } from '@korrin/components/ConfigHeader';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton } from '@korrin/components/headerButtons';
import { InputRow } from '@korrin/components/InputRow';
import { KvoText } from '@korrin/components/KvoText';
import { SwitchRow } from '@korrin/components/switchRows';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { SPACING } from '@korrin/domain/constants';
import { IP_ASSIGNMENT, validateVlanId } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { unfilteredSsidsByIdSelector } from '@korrin/store/selectors/ssids';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

const t = makeTranslator({ scope: 'VLAN_TAGGING' });

/** The VLAN id that the cloud expects while the traffic isn't tagged. */
const UNTAGGED = '1';

/** Puts the traffic of a Wi-Fi network into a VLAN. */
export const VlanTaggingScreen = ({ ssidNumber }: { ssidNumber: number }) => {
  const { getSsids, setSsid } = useActions();
  const networkId = useRequiredNetworkId('VlanTagging');
  const ssid = useAppSelector(unfilteredSsidsByIdSelector)[ssidNumber];
  // Undefined until the store has the network. The id becomes text because a text field edits it:
  // 30 turns into '30', and a missing id into ''.
  const stored = ssid && {
    useVlanTagging: ssid.useVlanTagging ?? false,
    vlanId: String(ssid.defaultVlanId ?? ''),
  };
  const editor = useEditor({
    stored,
    reading: useReading(() => getSsids(networkId), networkId, ssid !== undefined),
    // With tagging off, the id in the draft isn't checked, because `save` sends `UNTAGGED` in its
    // place.
    check: ({ useVlanTagging, vlanId }) => (useVlanTagging ? validateVlanId(vlanId) : undefined),
    save: ({ useVlanTagging, vlanId }) =>
      setSsid(networkId, {
        number: ssidNumber,
        useVlanTagging,
        defaultVlanId: useVlanTagging ? vlanId : UNTAGGED,
      }),
  });
  useEditorHeader(editor, { LeaveButton: CancelButton });
  const { draft, edit } = editor;

  // While tagging is off, the typed id must not count as a change. It comes back when the user turns tagging on again.
  const [unusedId, setUnusedId] = useState<string>();
  // With '10' stored and '30' typed, turning the switch off keeps '30' aside and puts '10' back
  // into the draft. Turning it on again restores '30'. If nothing was kept, the stored id is used.
  const toggle = (useVlanTagging: boolean) => {
    // The setter doesn't change `unusedId` within this call, so the next line can still read the
    // kept id although it is being cleared here.
    setUnusedId(useVlanTagging || draft?.vlanId === stored?.vlanId ? undefined : draft?.vlanId);
    edit({ useVlanTagging, vlanId: (useVlanTagging ? unusedId : undefined) ?? stored?.vlanId });
  };

  return (
    <EditorScreen editor={editor}>
      <ConfigHeader title={t('TITLE')} />
      {ssid?.ipAssignmentMode === IP_ASSIGNMENT.NAT ? (
        <KvoText screenStyles={styles.text}>{I18n.t('MUST_BE_IN_BRIDGE_ERROR')}</KvoText>
      ) : (
        <SwitchRow value={draft?.useVlanTagging} onValueChange={toggle}>
          {t('SUBTITLE')}
        </SwitchRow>
      )}
      {draft?.useVlanTagging && (
        <InputRow
          value={draft.vlanId}
          placeholder={t('VLAN_ID.PLACEHOLDER')}
          onChangeText={(vlanId) => edit({ vlanId })}
        >
          {t('VLAN_ID.SUBTITLE')}
        </InputRow>
      )}
    </EditorScreen>
  );
};

const styles = StyleSheet.create({ text: { margin: SPACING.default } });

export default VlanTaggingScreen;
