/*
 * Edits a single DHCP option, though options are stored only as part of their VLAN. Saving and
 * deleting therefore both go through changeVlan with a function that takes the newest VLAN and
 * returns it with a changed list, leaving its other settings as they were. Both then pass through
 * closeAfter, which closes the sheet only on success and only if this form is still mounted.
 */
import type { DHCPOption } from '@korrin/api/resources/vlans';
import { ContentSheet } from '@korrin/components/newer/ContentSheet';
import { useEditor } from '@korrin/components/useEditor';
import { useTask } from '@korrin/components/useTask';
import { BottomSheet, type BottomSheetMethods, useKeepSheet } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Form } from '@korrin/design/form';
import { List } from '@korrin/design/List';
import { withEntry, withoutEntry } from '@korrin/domain/sameContent';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { type Ref, useEffect, useRef } from 'react';
import { DHCPOptionTypes, findOptionFault, TYPE_LABELS } from '../../network/dhcpOptions';
import { useChangeVlan } from '../../network/vlanChanges';

const t = makeTranslator({ scope: 'DHCP_OPTION.INPUTS' });

/**
 * The empty code and value keep the save button disabled until both are filled in.
 */
const newOption: DHCPOption = { code: '', type: DHCPOptionTypes.text, value: '' };

interface OptionFormProps {
  vlanId: number;
  /** `undefined` for a new option. */
  option?: DHCPOption;
  onClose: () => void;
}

const OptionForm = ({ vlanId, option, onClose }: OptionFormProps) => {
  const changeVlan = useChangeVlan(vlanId);
  /** The option that the user has tried to save before. It may be stored although the response was lost. */
  const sent = useRef<DHCPOption>(undefined);
  // The opened option overrides the blank one field by field. For a new option the second spread
  // adds nothing.
  const editor = useEditor({
    stored: { ...newOption, ...option },
    // The opened option goes along with the draft, so that the check can tell a change to it from
    // a new entry.
    check: (draft) => findOptionFault(draft, option),
    save: (changed) =>
      changeVlan(({ dhcpOptions = [], ...newest }) => {
        // Needs the option from the previous attempt, so it must run before the next line replaces
        // that. On the first attempt there is none.
        const next = withEntry(dhcpOptions, changed, { opened: option, sent: sent.current });
        // Recorded before the changed VLAN is returned for writing, so it's there for a second try
        // even if the response never arrives.
        sent.current = changed;
        return { ...newest, dhcpOptions: next };
      }),
  });
  // Receives the option as it was opened, not the draft, so unsaved edits in the form don't affect
  // which entry is removed.
  const deletion = useTask((deleted: DHCPOption) =>
    changeVlan(({ dhcpOptions = [], ...newest }) => ({
      ...newest,
      dhcpOptions: withoutEntry(dhcpOptions, deleted),
    })),
  );
  const { draft, edit, canSave, isSaving } = editor;
  // When the response arrives, the sheet may already be open for another option, and must not close.
  const isOpen = useRef(false);
  // The flag is set in the effect and not just as a starting value, because React's strict mode
  // runs the cleanup once and then the effect again in development. Without this line the flag
  // would stay false there.
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);
  // Passes the result on, so a caller also learns whether the work succeeded. After false the
  // sheet stays open with the draft.
  const closeAfter = async (work: Promise<boolean>) => {
    const isDone = await work;
    if (isDone && isOpen.current) onClose();
    return isDone;
  };
  // Hands over the same save as the button uses, so both ways of saving close the sheet under the
  // same conditions.
  useKeepSheet(editor.isChanged, () => closeAfter(editor.save()));
  return (
    <>
      <BottomSheet.Header title={t('OPTION')} cancelLabel={I18n.t('CANCEL')} onCancelPress={onClose} />
      <BottomSheet.Content>
        <Box gap="sm">
          <Form {...editor.form}>
            <Form.Input name="code" label={t('CODE')} inputMode="numeric" />
            <Form.Input name="value" label={t('VALUE')} autoCapitalize="none" autoCorrect={false} />
          </Form>
          <List label={t('TYPE')}>
            {Object.values(DHCPOptionTypes).map((type) => (
              <List.RadioItem
                key={type}
                title={TYPE_LABELS[type]}
                radioValue={type}
                checkedRadioValue={draft?.type}
                onRadioValueChange={() => edit({ type })}
              />
            ))}
          </List>
          <Button
            text={I18n.t('SAVE')}
            disabled={!canSave || !draft?.code || !draft.value || deletion.isPending}
            loading={isSaving}
            onPress={() => void closeAfter(editor.save())}
          />
          {option && (
            <Button
              kind="secondaryDestructive"
              text={I18n.t('DELETE')}
              disabled={isSaving}
              loading={deletion.isPending}
              onPress={() => void closeAfter(deletion.run(option))}
            />
          )}
        </Box>
      </BottomSheet.Content>
    </>
  );
};

/** Adds, changes or deletes a DHCP option: data that the gateway sends to clients together with their IP address. */
export const DHCPOptionSheet = ({ ref, ...form }: OptionFormProps & { ref?: Ref<BottomSheetMethods> }) => (
  <ContentSheet ref={ref}>
    <OptionForm {...form} />
  </ContentSheet>
);
