/*
 * Shows whether a device gets its address by DHCP or uses a static one, and lets the user change
 * between the two. The screen reads the wan1 settings through useAddressing, and its toggles and
 * the VLAN sheet write them back through one shared function. An editor holds the choice as a
 * draft from which both toggles are drawn, so they show opposite values. The VLAN sheet has an
 * editor of its own and closes only after a successful save. The static address itself is entered
 * on another screen, which this one opens.
 */
import { useMutateManagementInterface, type WAN } from '@korrin/api/resources/deviceOperations';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { ContentSheet } from '@korrin/components/newer/ContentSheet';
import { Waiting } from '@korrin/components/newer/Waiting';
import { useEditor } from '@korrin/components/useEditor';
import { BottomSheet, type BottomSheetMethods, useKeepSheet } from '@korrin/design/BottomSheet';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { Form } from '@korrin/design/form';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Heading } from '@korrin/design/Text';
import { Toggle } from '@korrin/design/Toggle';
import { DEFAULT_VLAN } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { type ReactNode, useRef } from 'react';
import { useDeviceBackButton } from '../useDeviceBackButton';
import { useAddressing } from './useAddressing';
import { readVlan } from './vlanId';

const t = makeTranslator({ scope: 'IP_CONFIG' });

interface VlanSheetProps {
  onSave: (vlan: number) => Promise<unknown>;
  onClose: () => void;
}

/** Chooses the VLAN in which the device asks for an address. */
const VlanSheet = ({ onSave, onClose }: VlanSheetProps) => {
  const editor = useEditor({
    stored: { vlan: '' },
    savesUnchanged: true,
    // A blank field passes as DEFAULT_VLAN, while "12a" reads as undefined and gets the helper
    // text. So does "0", because the test is for a truthy number.
    check: ({ vlan }) => (readVlan(vlan) ? undefined : t('ADD_STATIC_IP.VLAN_ID_HELPER')),
    // The draft holds text but onSave takes a number, so the text is read again: " 7 " is saved as
    // 7.
    save: ({ vlan }) => onSave(readVlan(vlan) ?? DEFAULT_VLAN),
  });
  // The result is returned as well as used here, because useKeepSheet gets this same function.
  const save = async () => {
    const isSaved = await editor.save();
    if (isSaved) onClose();
    return isSaved;
  };
  useKeepSheet(editor.isChanged, save);
  return (
    <>
      <BottomSheet.Header
        title={t('DHCP')}
        cancelLabel={I18n.t('CANCEL')}
        onCancelPress={onClose}
        resetLabel={I18n.t('RESET')}
        onResetPress={editor.reset}
      />
      <BottomSheet.Content>
        <Card gap="sm">
          <Form {...editor.form}>
            <Form.Input
              name="vlan"
              label={t('VLAN_ID')}
              placeholder={t('VLAN_ID_PLACEHOLDER')}
              keyboardType="numeric"
            />
          </Form>
          <Button text={t('SAVE')} loading={editor.isSaving} onPress={save} />
        </Card>
      </BottomSheet.Content>
    </>
  );
};

interface ModeProps {
  title: string;
  description: string;
  isOn: boolean;
  isBusy: boolean;
  /**
   * Takes no value. The screen inverts its own draft, so both modes can share one handler.
   */
  onToggle: () => void;
  /** The settings of the mode. */
  children: ReactNode;
}

const Mode = ({ title, description, isOn, isBusy, onToggle, children }: ModeProps) => (
  <List>
    <List.Item
      title={title}
      description={description}
      leftAccessory={<Icon name="Gear" size={22} />}
      rightAccessory={<Toggle checked={isOn} disabled={isBusy} onValueChange={onToggle} />}
    />
    {children}
  </List>
);

/** Switches a device between DHCP and a static IP address. */
export const IPConfigScreen = () => {
  const { device } = useScreenParams<'IPConfig'>();
  const { serial } = device;
  const navigation = useNewerNavigation();
  useDeviceBackButton(device);
  const addressing = useAddressing(serial);
  const { mutateAsync } = useMutateManagementInterface();
  // The Edit button of the DHCP list presents this sheet. What it saves also carries
  // usingStaticIp: false, so saving a VLAN there puts the device on DHCP.
  const vlanSheet = useRef<BottomSheetMethods>(null);

  // Without data the fallback object keeps this line from throwing. The false for isStatic is not
  // shown then, because the editor's stored value stays undefined.
  const { usingStaticIp: isStatic = false, vlan, staticIp } = addressing.data ?? {};
  const write = (changes: Partial<WAN>) => mutateAsync({ serial, body: { wan1: changes } });
  const openForm = () => navigation.navigate('AddStaticIP', { device });
  const editor = useEditor({
    stored: addressing.data && { usingStaticIp: isStatic },
    reading: addressing,
    // With no static address known, a failed change to static IP opens the form instead of
    // reporting an error. If an address is known, or the change was to DHCP, the failure is thrown
    // on to the editor.
    save: async ({ usingStaticIp }) => {
      try {
        // The VLAN goes along with the mode, so changing the mode keeps the VLAN that was read.
        await write({ usingStaticIp, vlan: vlan ?? DEFAULT_VLAN });
      } catch (failure) {
        // The cloud refuses a static IP while there is no address, so open the form that asks for one.
        if (!usingStaticIp || staticIp) throw failure;
        // The request may take a while. If the user has left the screen by then, the form must not
        // open on top of another one.
        if (navigation.isFocused()) openForm();
      }
    },
  });

  // This return has to stay below the hooks, since React needs them in the same order on each
  // render.
  if (!editor.draft) return <Waiting reading={addressing} />;
  const { usingStaticIp } = editor.draft;
  const mode = {
    isBusy: editor.isPending,
    // Turning DHCP off and turning static IP on are the same change, a flip of the one draft
    // value.
    onToggle: () => void editor.apply({ usingStaticIp: !usingStaticIp }),
  };
  return (
    <Screen addDefaultPadding gap="md">
      <Heading>{t('HEADER')}</Heading>
      <Mode title={t('DHCP')} description={t('DHCP_DESCRIPTION')} isOn={!usingStaticIp} {...mode}>
        <List.Item
          title={String(vlan ?? DEFAULT_VLAN)}
          description={t('VLAN_ID')}
          rightAccessory={
            <Button kind="tertiary" text={t('EDIT')} onPress={() => vlanSheet.current?.present()} />
          }
        />
      </Mode>
      <Mode title={t('STATIC_IP')} description={t('STATIC_IP_DESCRIPTION')} isOn={usingStaticIp} {...mode}>
        <List.Item
          title={staticIp ? String(vlan ?? DEFAULT_VLAN) : t('NOT_ENABLED')}
          description={staticIp}
          rightAccessory={
            <Button kind="tertiary" text={staticIp ? t('EDIT') : t('ADD')} onPress={openForm} />
          }
        />
      </Mode>
      <ContentSheet ref={vlanSheet}>
        <VlanSheet
          onSave={(newVlan) => write({ vlan: newVlan, usingStaticIp: false })}
          onClose={() => vlanSheet.current?.dismiss()}
        />
      </ContentSheet>
    </Screen>
  );
};

export default IPConfigScreen;
