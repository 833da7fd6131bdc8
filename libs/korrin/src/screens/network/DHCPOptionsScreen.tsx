/*
 * Edits a single DHCP option and gives the result to the callbacks of the screen that opened it,
 * without making a request of its own. Choosing a known option sets code and type together, and
 * only a custom option lets the user change them separately. The input for the value depends on
 * the type and on whether the value fits a single address.
 */
import type { DHCPOption } from '@korrin/api/resources/vlans';
import { IPAddressInputRow } from '@korrin/components/addressRows';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { InputRow } from '@korrin/components/InputRow';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { PickerModalRow } from '@korrin/components/PickerModal';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { useEditor } from '@korrin/components/useEditor';
import { SPACING } from '@korrin/domain/constants';
import { fitsAddressInput } from '@korrin/domain/ipv4';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import {
  DHCPOptions,
  DHCPOptionTypes,
  findOptionFault,
  KNOWN_OPTIONS,
  knownOptionFor,
  TYPE_LABELS,
} from './dhcpOptions';

const t = makeTranslator({ scope: 'DHCP_OPTION' });

/**
 * Stands in for the option when none was passed in, so the draft and the check have an option to
 * start from in both cases.
 */
const NEW_OPTION: DHCPOption = { code: DHCPOptions.timeOffset, type: DHCPOptionTypes.text, value: '' };

/**
 * The types that the picker offers. The subtitle of its row reads TYPE_LABELS directly, so it
 * doesn't need the current type to be in this list.
 */
const chosenTypes = [DHCPOptionTypes.text, DHCPOptionTypes.ip, DHCPOptionTypes.hex];
const TYPE_ROWS = chosenTypes.map((value) => ({ value, label: TYPE_LABELS[value] }));

export interface DHCPOptionParams {
  /** Left out for a new option. */
  option?: DHCPOption;
  /**
   * Receives the whole draft, not just the fields that were changed.
   */
  onSave: (option: DHCPOption) => void;
  /**
   * Without this callback, the screen has no Delete button.
   */
  onRemove?: () => void;
}

/** Edits a DHCP option: data that the gateway sends to clients along with their address. */
const DHCPOptionsScreen = ({ option = NEW_OPTION, onSave, onRemove }: DHCPOptionParams) => {
  const navigation = useScreenNavigation();
  const editor = useEditor<DHCPOption>({
    stored: { code: option.code, type: option.type, value: option.value },
    savesUnchanged: true,
    check: (draft) => findOptionFault(draft, option),
    // The async wrapper turns the plain callback into a promise, so an error thrown by it becomes
    // a rejection.
    save: async (draft) => onSave(draft),
  });
  useEditorHeader(editor, { discardsChanges: true });
  // Kept as state, because the user may type the code of a known option as a custom code.
  const [chosen, setChosen] = useState(knownOptionFor(option.code));
  const [openPicker, setOpenPicker] = useState<'option' | 'type'>();

  const { draft = option, edit } = editor;
  // Unlocks the code and the type. For a known option, both stay as choose has set them.
  const isCustom = chosen.value === DHCPOptions.custom;
  // An option can contain several addresses. The input for a single address would cut them off.
  const isOneAddress =
    draft.type === DHCPOptionTypes.ip && [option.value, draft.value].every(fitsAddressInput);
  const closePicker = () => setOpenPicker(undefined);
  // Code and type change in one edit, so the draft doesn't pair a new code with the type of the
  // previous option. Choosing the custom option clears the code for the user to type. The value is
  // kept in both cases.
  const choose = (code: string) => {
    const known = knownOptionFor(code);
    setChosen(known);
    edit({ code: known.value === DHCPOptions.custom ? '' : known.value, type: known.type });
    closePicker();
  };
  // Bypasses the editor, so an option can be deleted even while its draft would fail the check.
  const remove = () => {
    // The second of two quick presses would also close the screen behind this one.
    if (!navigation.isFocused()) return;
    onRemove?.();
    navigation.goBack();
  };

  // The input for one address needs both the opened and the current value to fit. An option that
  // was opened with two addresses therefore keeps the plain text input, even after the user has
  // deleted one of them.
  return (
    <EditorScreen editor={editor}>
      <KvoText screenStyles={styles.text}>{t('DESCRIPTION')}</KvoText>
      <PickerModalRow
        label={t('INPUTS.OPTION')}
        title={t('INPUTS.OPTION')}
        subtitle={chosen.label}
        items={KNOWN_OPTIONS}
        selectedValue={chosen.value}
        visible={openPicker === 'option'}
        onPress={() => setOpenPicker('option')}
        onExit={closePicker}
        onValueSelect={(code) => choose(code ?? chosen.value)}
        testID="DHCP_OPTION"
      />
      <KvoText textStyle="smallSecondary" screenStyles={styles.text}>
        {t('INPUTS.OPTION_DESCRIPTION')}
      </KvoText>
      <InputRow value={draft.code} editable={isCustom} onChangeText={(code) => edit({ code })}>
        {t('INPUTS.CODE')}
      </InputRow>
      <PickerModalRow
        label={t('INPUTS.TYPE')}
        title={t('INPUTS.TYPE')}
        subtitle={TYPE_LABELS[draft.type]}
        items={TYPE_ROWS}
        selectedValue={draft.type}
        visible={openPicker === 'type'}
        onPress={isCustom ? () => setOpenPicker('type') : undefined}
        onExit={closePicker}
        onValueSelect={(type) => {
          // Looking up the row narrows the picker's value to one of the offered types. If no row
          // matches, the type stays as it was, and the picker closes all the same.
          const row = TYPE_ROWS.find(({ value }) => value === type);
          if (row) edit({ type: row.value });
          closePicker();
        }}
        testID="DHCP_OPTION_TYPE"
      />
      {isOneAddress ? (
        <IPAddressInputRow
          title={t('INPUTS.VALUE')}
          cidrAddress={draft.value}
          leaveEditableBlank={false}
          onAddressChange={(value) => edit({ value })}
        />
      ) : (
        <InputRow value={draft.value} onChangeText={(value) => edit({ value })}>
          {t('INPUTS.VALUE')}
        </InputRow>
      )}
      {onRemove && (
        <RoundedButton buttonType={ButtonType.destructive} onPress={remove} containerStyles={styles.text}>
          {I18n.t('DELETE')}
        </RoundedButton>
      )}
    </EditorScreen>
  );
};

const styles = StyleSheet.create({ text: { margin: SPACING.default } });

export default DHCPOptionsScreen;
