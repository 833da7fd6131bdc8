/*
 * Edits one fixed address of a VLAN, identified by the client's MAC address, or adds one if the
 * route has no `mac`. The VLAN in the route supplies the starting values and the subnet for
 * validation, but saving and deleting both go through `changeVlan` and work on the newest VLAN.
 * Name and MAC address can be typed or taken from the client sheet. Saving and deleting block each
 * other, so only one of them can be started at a time.
 */
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenParams } from '@korrin/components/navigation';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { useDeletion } from '@korrin/components/useDeletion';
import { useEditor } from '@korrin/components/useEditor';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Form } from '@korrin/design/form';
import { Screen } from '@korrin/design/Screen';
import { isIPv4, isIpReservationConflicting } from '@korrin/domain/ipv4';
import { getImmutableAddressPart, isIpInSubnetRange } from '@korrin/domain/subnets';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useRef } from 'react';
import { useChangeVlan } from '../../network/vlanChanges';
import { MAC_PATTERN, withFixedIp, withoutFixedIp } from '../../network/vlanSettings';
import { SelectClientBottomSheet } from '../clients/SelectClientBottomSheet';

const t = makeTranslator({ scope: 'DEVICE_RESERVATIONS' });

const snapPoints = ['50%', '70%'] as const;

/** Reserves an IP address of a VLAN for a client, or removes such a reservation. */
export const ReserveDeviceScreen = () => {
  // `vlan` is a copy made when the screen was opened and isn't read again here. It mustn't be
  // written back as a whole, or changes made since then would be lost.
  const { vlan, mac: openedMac } = useScreenParams<'ReserveDevice'>();
  const { subnet, applianceIp, fixedIpAssignments } = vlan;
  const networkId = useCurrentNetworkId();
  const changeVlan = useChangeVlan(vlan.id);
  // Undefined for a new reservation, and also if the VLAN has none under `openedMac`. In both
  // cases the form starts without a name and MAC address, and the address input holds just the
  // part that the subnet prescribes.
  const held = openedMac === undefined ? undefined : fixedIpAssignments[openedMac];
  const clientSheet = useRef<BottomSheetMethods>(null);

  const editor = useEditor({
    stored: {
      name: held?.name ?? '',
      mac: held && openedMac ? openedMac : '',
      ip: held?.ip ?? getImmutableAddressPart(subnet),
    },
    save: ({ name, mac, ip }) =>
      changeVlan((newest) => {
        // Another MAC address means another client, so the first client loses its reservation.
        const isMoved = openedMac !== undefined && openedMac.toLowerCase() !== mac.toLowerCase();
        // Removal and addition happen in one change, so the VLAN isn't stored in between with
        // neither reservation. If the form was opened for a client ending in `:44` and is saved
        // with `:45`, the entry for `:44` is dropped and the one for `:45` added. A MAC address
        // that differs only in upper and lower case counts as the same client, and nothing is
        // removed first.
        const others = isMoved ? { ...newest, ...withoutFixedIp(newest, openedMac) } : newest;
        return withFixedIp(others, mac, { name, ip });
      }),
  });
  // Removes the reservation of the MAC address that was opened, whatever has been typed into the
  // input since.
  const deletion = useDeletion(async () => {
    if (openedMac !== undefined) await changeVlan((newest) => withoutFixedIp(newest, openedMac));
  });
  // This is one half of the mutual block: no saving during a deletion. The other half is the
  // delete button, which is disabled during a save.
  useEditorHeader({ ...editor, canSave: editor.canSave && !deletion.isDeleting }, { discardsChanges: true });

  const validateAddress = (typed: string) => {
    if (!isIPv4(typed)) return t('VARAz3.IP.INVALID');
    if (!isIpInSubnetRange(typed, subnet)) return t('VARAz3.IP.NOT_IN_RANGE');
    return isIpReservationConflicting(typed, subnet, applianceIp) ?? true;
  };
  // Values set from code don't count as user input by default. `shouldDirty` makes the choice a
  // change that can be saved, and `shouldValidate` replaces any error shown for the old values.
  // The IP address stays as it is.
  const choose = ({ name, mac }: { name: string; mac: string }) => {
    for (const [field, value] of Object.entries({ name, mac })) {
      editor.form.setValue(field, value, { shouldDirty: true, shouldValidate: true });
    }
  };
  return (
    <>
      <Screen addDefaultPadding>
        <Box alignItems="flex-end">
          <Button
            kind="tertiary"
            text={t('VARAz3.SELECT_DEVICE')}
            trailingIcon="Plus"
            onPress={() => clientSheet.current?.present()}
          />
        </Box>
        <Form {...editor.form}>
          <Form.Input
            name="name"
            label={t('DEVICE_NAME')}
            placeholder={t('NAME_PLACEHOLDER')}
            rules={{ required: t('VARAz3.NAME.REQUIRED') }}
          />
          <Form.Input
            name="mac"
            label={t('DEVICE_MAC_ADDRESS')}
            placeholder={t('MAC_PLACEHOLDER')}
            autoCapitalize="none"
            autoCorrect={false}
            rules={{
              required: t('VARAz3.MAC.REQUIRED'),
              pattern: { value: MAC_PATTERN, message: t('VARAz3.MAC.INVALID') },
            }}
          />
          <Form.Input
            name="ip"
            label={t('VARAz3.IP.LABEL')}
            placeholder="1"
            inputMode="decimal"
            helperText={t('VARAz3.IP.HELPER_TEXT', { subnet })}
            rules={{ required: t('VARAz3.IP.REQUIRED'), validate: validateAddress }}
          />
        </Form>
        {openedMac !== undefined && (
          <Button
            kind="primaryDestructive"
            text={I18n.t('DELETE')}
            disabled={editor.isSaving}
            loading={deletion.isDeleting}
            onPress={deletion.remove}
          />
        )}
        <SelectClientBottomSheet
          ref={clientSheet}
          snapPoints={snapPoints}
          networkId={networkId}
          onSelect={choose}
        />
      </Screen>
      <LoadingSpinner visible={editor.isSaving || deletion.isDeleting} />
    </>
  );
};

export default ReserveDeviceScreen;
