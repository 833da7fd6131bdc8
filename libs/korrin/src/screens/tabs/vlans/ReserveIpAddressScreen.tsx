/*
 * Edits one reserved range of a VLAN, or adds one if the route has no index. The index serves only
 * to find the range in the first reading; from then on the range itself identifies what is
 * replaced or deleted. Each input checks its own address, and the editor's `check` then judges
 * start and end together. Saving also remembers what was sent, so that a repeated attempt can be
 * told from a new range.
 */
import { type ReservedIpRange, useVlan } from '@korrin/api/resources/vlans';
import { useScreenParams } from '@korrin/components/navigation';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { Waiting } from '@korrin/components/newer/Waiting';
import { useDeletion } from '@korrin/components/useDeletion';
import { useEditor } from '@korrin/components/useEditor';
import { Button } from '@korrin/design/Button';
import { Form } from '@korrin/design/form';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { isIPv4, isIpReservationConflicting, validateIpRange } from '@korrin/domain/ipv4';
import { getAddressPlaceholder } from '@korrin/domain/subnets';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useRef, useState } from 'react';
import { useChangeVlan } from '../../network/vlanChanges';
import { withoutRange, withRange } from '../../network/vlanSettings';

const t = makeTranslator({ scope: 'RESERVE_IP_RANGE' });

/**
 * Starting values for a new range, and for the renders before the opened one has been found.
 */
const blank: ReservedIpRange = { comment: '', start: '', end: '' };

/** Reserves a range of a VLAN's addresses, which its DHCP server then doesn't give out, or removes such a range. */
export const ReserveIpAddressScreen = () => {
  const { vlanId, reservedIpIndex } = useScreenParams<'ReserveIpAddress'>();
  const query = useVlan({ networkId: useCurrentNetworkId(), vlanId });
  // The hooks below run before the VLAN has been read and need strings, hence the defaults. No
  // input is shown until there is data, so nothing is validated against an empty subnet.
  const { reservedIpRanges, subnet = '', applianceIp = '' } = query.data ?? {};
  const changeVlan = useChangeVlan(vlanId);
  // Ranges have no id, and another range may get this index while the user edits, so keep the range that was opened.
  const [opened, setOpened] = useState<ReservedIpRange>();
  // Undefined for a new range, while the VLAN is being read, and if the list has no range at this
  // index any more.
  const found = reservedIpIndex === undefined ? undefined : reservedIpRanges?.[reservedIpIndex];
  // Sets state while rendering, which ends after one repetition because `opened` is then filled.
  // For a new range it stays undefined, and that is also what hides the delete button.
  if (!opened && found) setOpened(found);
  const { comment, start, end } = opened ?? blank;

  /** The range that the user has tried to save before. It may be stored although the response was lost. */
  const sent = useRef<ReservedIpRange>(undefined);
  const editor = useEditor({
    stored: { comment, start, end },
    // The editor takes `undefined` to mean that there is no fault, so a `null` result is
    // converted.
    check: (range) => validateIpRange(range.start, range.end, subnet, applianceIp) ?? undefined,
    save: (range) =>
      changeVlan((newest) => {
        // `sent.current` has to be read before the next line overwrites it. Say a new range ending
        // in .20 is sent and the response is lost, and the user then saves it with .30:
        // `withRange` is told about the range ending in .20 and can recognise it in the newest
        // VLAN.
        const next = withRange(newest, range, { opened, sent: sent.current });
        // Recorded before the outcome is known. Waiting for success would miss the very case this
        // is for, a range that was stored without the app hearing of it.
        sent.current = range;
        return next;
      }),
  });
  const deletion = useDeletion(async () => {
    // Removes the range as it was opened, not as it now stands in the form, because that is the
    // one the VLAN holds.
    if (opened) await changeVlan((newest) => withoutRange(newest, opened));
  });
  useEditorHeader({ ...editor, canSave: editor.canSave && !deletion.isDeleting }, { discardsChanges: true });

  const address = {
    placeholder: getAddressPlaceholder(applianceIp),
    inputMode: 'decimal',
    showClear: false,
    rules: {
      required: t('VARAz3.IP_EMPTY_ERROR'),
      // Looks at one address alone. Whether the two ends fit together is left to `check`, as an
      // input doesn't know the other's value.
      validate: (typed: string) =>
        isIPv4(typed)
          ? (isIpReservationConflicting(typed, subnet, applianceIp) ?? true)
          : t('VARAz3.INVALID_IP'),
    },
  } as const;
  if (!query.data) return <Waiting reading={query} />;
  return (
    <Screen addDefaultPadding>
      <Text>{t('SUBTITLE')}</Text>
      <Form {...editor.form}>
        <Form.Input
          name="comment"
          label={I18n.t('NAME')}
          helperText={t('PLACEHOLDER')}
          showClear={false}
          rules={{ required: t('VARAz3.NAME_EMPTY_ERROR') }}
        />
        <Form.Input {...address} name="start" label={t('FIRST_IP')} />
        <Form.Input {...address} name="end" label={t('LAST_IP')} />
      </Form>
      {opened && (
        <Button
          kind="secondaryDestructive"
          text={I18n.t('DELETE')}
          disabled={editor.isPending}
          loading={deletion.isDeleting}
          onPress={deletion.remove}
        />
      )}
    </Screen>
  );
};

export default ReserveIpAddressScreen;
