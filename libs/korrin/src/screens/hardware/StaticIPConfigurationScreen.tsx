/*
 * Edits how a device gets its management address: by DHCP or as a fixed address, with a VLAN in
 * either case. The loaded `wan1` is converted into a form, which the editor holds as its draft. On
 * saving, the user's changes are applied to the addressing the mutation passes in, and the result
 * is converted back into a `wan1` body. If a response has no `wan1`, the screen shows an error
 * rather than an empty form.
 */
import { useChangeManagementInterface, useManagementInterface } from '@korrin/api/resources/deviceOperations';
import { IPAddressInputRow, SubnetMaskSelectionRow } from '@korrin/components/addressRows';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { InputRow } from '@korrin/components/InputRow';
import { RadioSelectionRow } from '@korrin/components/RadioSelectionRow';
import { useEditor } from '@korrin/components/useEditor';
import { Waiting } from '@korrin/components/Waiting';
import { DEFAULT_VLAN, KEYBOARD_TYPE } from '@korrin/domain/constants';
import { IPConfiguration } from '@korrin/domain/enums';
import { createWan1Body, isIPv4 } from '@korrin/domain/ipv4';
import { makeTranslator } from '@korrin/i18n/scoped';
import { staticIpFormOf, withOwnChanges } from './staticIpForm';
import { useSwitchSettings } from './switchSettings';

const t = makeTranslator({ scope: 'STATIC_IP_CONFIGURATION' });

/** The error when the response lacks the addressing (`wan1`). The device may have a fixed address all the same. */
const NO_ADDRESSING = new Error();

/**
 * Pairs each field of the form with the key of its label. The order matters: the first entry is
 * shown above the subnet mask and the rest below it. `as const` keeps the names as literal types,
 * so `draft[field]` and `t(label)` are type-checked.
 */
const addressFields = [
  ['staticIp', 'IP'],
  ['staticGatewayIp', 'GATEWAY'],
  ['primaryStaticDns', 'PRIMARY_DNS'],
  ['secondaryStaticDns', 'SECONDARY_DNS'],
] as const;

/** Lets the user choose between DHCP and a fixed address for a device. */
const StaticIPConfigurationScreen = ({ serialNumber }: { serialNumber: string }) => {
  const { mutateAsync } = useChangeManagementInterface();
  const addressing = useManagementInterface({ serial: serialNumber });
  const wan1 = addressing.data?.wan1;
  // Used only for the DHCP placeholder of the VLAN field. The default VLAN is shown while these
  // settings are missing or have no VLAN.
  const { data: switchSettings } = useSwitchSettings();
  const editor = useEditor({
    stored: wan1 && staticIpFormOf(wan1),
    reading: addressing,
    savesUnchanged: true,
    // Only a fixed address is checked, and both the address and the gateway must be valid. The DNS
    // servers and the subnet mask aren't checked here. With DHCP, text left in the hidden fields
    // doesn't cause an error.
    check: ({ usingStaticIp, staticIp, staticGatewayIp }) =>
      usingStaticIp && ![staticIp, staticGatewayIp].every(isIPv4) ? t('IP_ERROR') : undefined,
    save: (form, changes) =>
      mutateAsync({
        serial: serialNumber,
        // `held` is tested again because it needn't be the response that filled the form. Throwing
        // here stops the save before a body is built from missing addressing. Otherwise
        // `held.wan1` is the base, and the form supplies the user's own changes.
        change: (held) => {
          if (!held.wan1) throw NO_ADDRESSING;
          return { wan1: createWan1Body(withOwnChanges(staticIpFormOf(held.wan1), form, changes)) };
        },
      }),
  });
  useEditorHeader(editor, { discardsChanges: true });

  const { draft, edit } = editor;
  if (!draft) {
    // Here the data has arrived but can never produce a draft. `data` is cleared and an error set,
    // so that `Waiting` gets a failed reading instead of a successful one. If there is no data
    // yet, the editor screen handles the loading or the failure.
    const isUnfit = addressing.data && !wan1;
    return isUnfit ? (
      <Waiting reading={{ ...addressing, data: undefined, error: NO_ADDRESSING }} />
    ) : (
      <EditorScreen editor={editor} />
    );
  }
  const { usingStaticIp } = draft;
  // Splits the rows so that the subnet mask can stand between the device's address and the
  // gateway.
  const [address, ...servers] = addressFields.map(([field, label]) => (
    <IPAddressInputRow
      key={field}
      title={t(label)}
      cidrAddress={draft[field]}
      // The default placeholders would look like an address that is set.
      placeholders={[]}
      // `cidrAddress` changes with every key press. By default, each change would empty the fields.
      leaveEditableBlank={false}
      onAddressChange={(typed) => edit({ [field]: typed })}
    />
  ));
  // Choosing a type edits `usingStaticIp` alone. With DHCP the address rows are simply not
  // rendered, and their fields aren't cleared.
  return (
    <EditorScreen editor={editor}>
      <RadioSelectionRow
        title={t('TYPE')}
        options={[
          { label: 'DHCP', value: IPConfiguration.dhcp },
          { label: t('STATIC_IP'), value: IPConfiguration.staticIp },
        ]}
        selectedValue={usingStaticIp ? IPConfiguration.staticIp : IPConfiguration.dhcp}
        onSelect={(type) => edit({ usingStaticIp: type === IPConfiguration.staticIp })}
      />
      <InputRow
        value={draft.vlan}
        keyboardType={KEYBOARD_TYPE.numeric}
        placeholder={
          usingStaticIp
            ? t('STATIC_VLAN_PLACEHOLDER')
            : t('DHCP_VLAN_PLACEHOLDER', { manageVlan: switchSettings?.vlan || DEFAULT_VLAN })
        }
        onChangeText={(vlan) => edit({ vlan })}
      >
        VLAN
      </InputRow>
      {usingStaticIp && (
        <>
          {address}
          <SubnetMaskSelectionRow
            value={draft.staticSubnetMask}
            onApplySubnetMask={(staticSubnetMask) => edit({ staticSubnetMask })}
          />
          {servers}
        </>
      )}
    </EditorScreen>
  );
};

export default StaticIPConfigurationScreen;
