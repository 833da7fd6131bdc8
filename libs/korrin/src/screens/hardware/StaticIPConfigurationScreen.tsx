import { readNow } from '@korrin/api/changes';
import { refreshAfter } from '@korrin/api/queries';
import { useManagementInterface, useMutateManagementInterface } from '@korrin/api/resources/deviceOperations';
import { IPAddressInputRow, SubnetMaskSelectionRow } from '@korrin/components/addressRows';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { InputRow } from '@korrin/components/InputRow';
import { RadioSelectionRow } from '@korrin/components/RadioSelectionRow';
import { useEditor } from '@korrin/components/useEditor';
import { KEYBOARD_TYPE } from '@korrin/domain/constants';
import { IPConfiguration } from '@korrin/domain/enums';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { staticIpFormOf, withOwnChanges } from './staticIpForm';
import { useSwitchSettings } from './switchSettings';

const t = makeTranslator({ scope: 'STATIC_IP_CONFIGURATION' });

const DEFAULT_VLAN = 1;

const addressFields = [
  ['staticIp', 'IP'],
  ['staticGatewayIp', 'GATEWAY'],
  ['primaryStaticDns', 'PRIMARY_DNS'],
  ['secondaryStaticDns', 'SECONDARY_DNS'],
] as const;

/** Lets a device ask for its address, or gives it one of its own. */
const StaticIPConfigurationScreen = ({ serialNumber }: { serialNumber: string }) => {
  const { updateManagementInterface } = useActions();
  const addressing = useManagementInterface({ serial: serialNumber });
  const { data: switchSettings } = useSwitchSettings();
  const editor = useEditor({
    stored: addressing.data && staticIpFormOf(addressing.data.wan1),
    reading: addressing,
    savesUnchanged: true,
    save: async (form, changes) => {
      const { wan1 } = await readNow(useManagementInterface, { serial: serialNumber });
      await updateManagementInterface(serialNumber, withOwnChanges(staticIpFormOf(wan1), form, changes));
      await refreshAfter(useMutateManagementInterface);
    },
  });
  useEditorHeader(editor, { discardsChanges: true });

  const { draft, edit } = editor;
  if (!draft) return <EditorScreen editor={editor} />;
  const { usingStaticIp } = draft;
  const [address, ...servers] = addressFields.map(([field, label]) => (
    <IPAddressInputRow
      key={field}
      title={t(label)}
      cidrAddress={draft[field]}
      // What is typed comes back at each key, and must not empty the parts.
      leaveEditableBlank={false}
      onAddressChange={(typed) => edit({ [field]: typed })}
    />
  ));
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
