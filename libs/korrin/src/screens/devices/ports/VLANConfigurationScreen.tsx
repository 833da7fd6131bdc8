import { readNow } from '@korrin/api/changes';
import { useAllAppliancePorts, useUpdateAppliancePorts } from '@korrin/api/resources/appliance';
import { useSwitchPorts, useUpdateSwitchPorts } from '@korrin/api/resources/switchPorts';
import type { PortVlan, PortVlanTypes } from '@korrin/api/schemas';
import { useScreenParams } from '@korrin/components/navigation';
import { ContentSheet } from '@korrin/components/newer/ContentSheet';
import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Form, useForm, useWatch } from '@korrin/design/form';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Heading, Text } from '@korrin/design/Text';
import { Toggle } from '@korrin/design/Toggle';
import { ask, showFailure } from '@korrin/domain/dialogs';
import { isSameContent } from '@korrin/domain/sameContent';
import { removeSpaces, toList } from '@korrin/domain/units';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useRef } from 'react';
import { isAllowedVlans, isVlan, isVoiceVlan, toVlan } from './vlanRules';

const t = makeTranslator({ scope: 'VLAN_CONFIGURATION' });

interface VlanFields {
  type: PortVlanTypes;
  VLAN: string;
  voiceVLAN: string;
  allowedVLANs: string;
}

const vlanRules = { validate: (text: string) => isVlan(text) || t('VLAN_ERROR_MESSAGE') };
const nativeVlanRules = {
  validate: (text: string) => text === '' || isVlan(text) || t('VLAN_ERROR_MESSAGE'),
};
const voiceVlanRules = { validate: (text: string) => isVoiceVlan(text) || t('VOICE_VLAN_ERROR_MESSAGE') };
const allowedVlansRules = {
  validate: (text: string) => isAllowedVlans(text) || t('ALLOWED_VLAN_ERROR_MESSAGE'),
};

const fieldLook = { showClear: false, autoCapitalize: 'none', autoCorrect: false } as const;

const AccessFields = ({ hasVoice }: { hasVoice: boolean }) => (
  <>
    <Form.Input
      {...fieldLook}
      name="VLAN"
      rules={vlanRules}
      label={t('VLAN_LABEL_ACCESS')}
      helperText={t('VLAN_HELPER_ACCESS')}
    />
    {hasVoice && (
      <Form.Input
        {...fieldLook}
        name="voiceVLAN"
        rules={voiceVlanRules}
        label={t('VOICE_VLAN_LABEL')}
        helperText={t('VOICE_VLAN_HELPER')}
      />
    )}
  </>
);

const TrunkFields = () => (
  <>
    <Form.Input
      {...fieldLook}
      name="VLAN"
      rules={nativeVlanRules}
      label={t('VLAN_LABEL_TRUNK')}
      helperText={`${t('VLAN_HELPER_ACCESS')}\n${t('VLAN_HELPER_TRUNK')}`}
    />
    <Form.Input
      {...fieldLook}
      name="allowedVLANs"
      rules={allowedVlansRules}
      label={t('ALLOWED_VLANS_LABEL')}
      helperText={t('ALLOWED_VLANS_HELPER')}
    />
  </>
);

interface ModeListProps {
  title: string;
  isOn: boolean;
  onToggle: () => void;
  /** What the ports have in this mode. */
  vlan: string;
  others: string;
  onEdit: () => void;
}

const ModeList = ({ title, isOn, onToggle, vlan, others, onEdit }: ModeListProps) => (
  <List>
    <List.Item
      title={title}
      leftAccessory={<Icon name="Gear" size={22} />}
      rightAccessory={<Toggle checked={isOn} onValueChange={onToggle} />}
    />
    {isOn && (
      <List.Item
        title={vlan}
        description={others}
        rightAccessory={<Button kind="tertiary" text={I18n.t('EDIT')} onPress={onEdit} />}
      />
    )}
  </List>
);

interface PortVlansProps {
  labels: readonly string[];
  /** Of the first port. The others get what is chosen for it. */
  opened: Partial<PortVlan> & { type: PortVlanTypes };
  hasVoice: boolean;
  /** Gives whether the sheet may close. */
  save: (fields: VlanFields) => Promise<boolean>;
}

const PortVlans = ({ labels, opened, hasVoice, save }: PortVlansProps) => {
  const { type, vlan, voiceVlan, allowedVlans } = opened;
  const start: VlanFields = {
    type,
    VLAN: String(vlan ?? ''),
    voiceVLAN: String(voiceVlan ?? ''),
    allowedVLANs: allowedVlans ?? '',
  };
  const form = useForm<VlanFields>({ defaultValues: start });
  const fields = useWatch({ control: form.control });
  const sheet = useRef<BottomSheetMethods>(null);
  const isTrunk = fields.type === 'trunk';
  const { isSubmitting } = form.formState;

  const open = () => sheet.current?.present();
  const close = () => sheet.current?.dismiss();
  const reset = () => form.reset(start);
  const changeMode = () => {
    form.clearErrors();
    form.setValue('type', isTrunk ? 'access' : 'trunk');
    open();
  };
  const submit = form.handleSubmit(async (typed) => {
    try {
      if (await save(typed)) close();
    } catch (failure) {
      await showFailure(failure);
    }
  });

  const none = I18n.t('NONE');
  return (
    <Screen addDefaultPadding gap="md">
      <Heading>{t('TITLE')}</Heading>
      <Text>{t('DESCRIPTION', { portNumber: toList(labels) })}</Text>
      <ModeList
        title={t('ACCESS')}
        isOn={!isTrunk}
        onToggle={changeMode}
        vlan={t('LABEL_ACCESS', { vlanNumber: vlan ?? none })}
        others={t('VOICE_VLAN', { voiceVlanNumber: voiceVlan ?? none })}
        onEdit={open}
      />
      <ModeList
        title={t('TRUNK')}
        isOn={isTrunk}
        onToggle={changeMode}
        vlan={t('LABEL_TRUNK', { vlanNumber: vlan ?? none })}
        others={t('ALLOWED_VLANS', { allowedVlans: allowedVlans ?? none })}
        onEdit={open}
      />
      <Box>
        <ContentSheet ref={sheet}>
          <BottomSheet.Header
            title={isTrunk ? t('TRUNK') : t('ACCESS')}
            cancelLabel={I18n.t('CANCEL')}
            onCancelPress={() => {
              reset();
              close();
            }}
            resetLabel={I18n.t('RESET')}
            onResetPress={reset}
          />
          <BottomSheet.Content>
            <Box gap="sm">
              <Form {...form}>{isTrunk ? <TrunkFields /> : <AccessFields hasVoice={hasVoice} />}</Form>
              <Button
                text={I18n.t('SAVE')}
                disabled={isSameContent(fields, start)}
                loading={isSubmitting}
                onPress={submit}
              />
            </Box>
          </BottomSheet.Content>
        </ContentSheet>
      </Box>
    </Screen>
  );
};

/** Puts ports of a switch or a gateway into VLANs. */
export const VLANConfigurationScreen = () => {
  const { appliancePorts, switchPorts = [], serial } = useScreenParams<'VLANConfiguration'>();
  const organizationId = useCurrentOrganizationId();
  const networkId = useCurrentNetworkId();
  const { mutateAsync: updateAppliancePorts } = useUpdateAppliancePorts();
  const { mutateAsync: updateSwitchPorts } = useUpdateSwitchPorts();

  const [opened] = appliancePorts ?? switchPorts;
  const { type } = opened ?? {};
  if (!type) return null;

  const save = async ({ type, VLAN, voiceVLAN, allowedVLANs }: VlanFields) => {
    if (!organizationId || !networkId) return false;
    const vlans = { type, vlan: toVlan(VLAN), allowedVlans: removeSpaces(allowedVLANs) };
    // The other fields of the ports go along. A port that was switched off meanwhile must not come on again.
    if (appliancePorts) {
      const current = await readNow(useAllAppliancePorts, { networkId });
      const changed = appliancePorts.map((port) => ({
        ...port,
        ...current.find(({ number }) => number === port.number),
        ...vlans,
      }));
      await updateAppliancePorts({ organizationId, networkId, appliancePorts: changed });
      // The cloud keeps no VLANs of a port that is off, and takes the change all the same.
      const isTaken = changed.every(({ enabled }) => enabled);
      if (!isTaken) await ask(I18n.t('PORTS.SETTINGS.ENABLED.DISABLED'));
      return isTaken;
    }
    if (!serial) return false;
    const current = await readNow(useSwitchPorts, { serial });
    const changed = switchPorts.map((port) => ({
      ...port,
      ...current.find(({ portId }) => portId === port.portId),
      ...vlans,
      voiceVlan: toVlan(voiceVLAN),
    }));
    await updateSwitchPorts({ organizationId, serial, switchPorts: changed });
    return true;
  };
  return (
    <PortVlans
      labels={appliancePorts?.map(({ number }) => String(number)) ?? switchPorts.map(({ portId }) => portId)}
      opened={{ ...opened, type }}
      hasVoice={!appliancePorts}
      save={save}
    />
  );
};

export default VLANConfigurationScreen;
