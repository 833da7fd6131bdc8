/*
 * Edits the VLAN settings of one or more ports, either of a switch or of a gateway, with one form
 * for both. `VLANConfigurationScreen` works out which kind it has and builds the matching `save`.
 * `PortVlans` owns the form and the sheet, and `VlanSheet` shows the fields of the current mode.
 * The default values of the form stand for what is stored: a successful save replaces them, and
 * closing the sheet goes back to them. The order in `submit` relies on this.
 */
import { useChangeAppliancePorts } from '@korrin/api/resources/appliance';
import { type SwitchPort, useChangeSwitchPorts } from '@korrin/api/resources/switchPorts';
import type { PortVlan, PortVlanTypes } from '@korrin/api/schemas';
import { useScreenParams } from '@korrin/components/navigation';
import { ContentSheet } from '@korrin/components/newer/ContentSheet';
import { BottomSheet, type BottomSheetMethods, useKeepSheet } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Form, useForm, useWatch } from '@korrin/design/form';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Heading, Text } from '@korrin/design/Text';
import { Toggle } from '@korrin/design/Toggle';
import type { NumberedPort } from '@korrin/domain/appliancePorts';
import { ask, showFailure } from '@korrin/domain/dialogs';
import { isSameContent } from '@korrin/domain/sameContent';
import { removeSpaces, toList } from '@korrin/domain/units';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { useRef } from 'react';
import type { UseFormReturn } from 'react-hook-form';
import { isAllowedVlans, isVlan, isVoiceVlan, toVlan } from './vlanRules';

const t = makeTranslator({ scope: 'VLAN_CONFIGURATION' });

/**
 * The numbers are kept as text, because they are edited in text inputs. `save` converts them. The
 * names must match the `name` of each input.
 */
interface VlanFields {
  type: PortVlanTypes;
  VLAN: string;
  voiceVLAN: string;
  allowedVLANs: string;
}

/**
 * A rule returns true for valid text and otherwise the message to show.
 */
const vlanRules = { validate: (text: string) => isVlan(text) || t('VLAN_ERROR_MESSAGE') };
/**
 * On a trunk, the VLAN may be left empty, unlike in access mode.
 */
const nativeVlanRules = {
  validate: (text: string) => text === '' || isVlan(text) || t('VLAN_ERROR_MESSAGE'),
};
const voiceVlanRules = { validate: (text: string) => isVoiceVlan(text) || t('VOICE_VLAN_ERROR_MESSAGE') };
const allowedVlansRules = {
  validate: (text: string) => isAllowedVlans(text) || t('ALLOWED_VLAN_ERROR_MESSAGE'),
};

const fieldLook = { showClear: false, autoCapitalize: 'none', autoCorrect: false } as const;

/**
 * The voice VLAN is offered only if the caller asks for it, which the screen does for switches and
 * not for gateways.
 */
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

/**
 * Uses the same `VLAN` field as access mode, under another label and a looser rule, so a typed
 * number carries over when the mode changes.
 */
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
  /**
   * Gets no new value. Both lists use the same handler, which flips the mode, so turning one off
   * turns the other on.
   */
  onToggle: () => void;
  /** Says which VLAN the ports are in. */
  vlan: string;
  /**
   * The second line of the row: the voice VLAN in access mode, the allowed VLANs on a trunk.
   */
  others: string;
  onEdit: () => void;
}

/**
 * The row with the VLANs and the edit button appears only for the mode that is on.
 */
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

interface VlanSheetProps {
  form: UseFormReturn<VlanFields>;
  hasVoice: boolean;
  /**
   * Resolves to true only if the changes were saved.
   */
  onSave: () => Promise<boolean>;
  onClose: () => void;
}

/**
 * The form belongs to the parent, so typed values and errors don't live in the sheet. The fields
 * follow the watched mode.
 */
const VlanSheet = ({ form, hasVoice, onSave, onClose }: VlanSheetProps) => {
  const fields = useWatch({ control: form.control });
  const { defaultValues, isSubmitting } = form.formState;
  const isTrunk = fields.type === 'trunk';
  // The current mode is put into the stored values here, so a change of mode alone doesn't count
  // as unsaved input. The save button compares the mode too. With access and VLAN 10 stored,
  // switching to trunk gives false here, yet the button is enabled, because the mode itself can be
  // saved.
  useKeepSheet(!isSameContent(fields, { ...defaultValues, type: fields.type }), onSave);
  return (
    <>
      <BottomSheet.Header
        title={isTrunk ? t('TRUNK') : t('ACCESS')}
        cancelLabel={I18n.t('CANCEL')}
        onCancelPress={onClose}
        resetLabel={I18n.t('RESET')}
        onResetPress={() => form.reset()}
      />
      <BottomSheet.Content>
        <Box gap="sm">
          <Form {...form}>{isTrunk ? <TrunkFields /> : <AccessFields hasVoice={hasVoice} />}</Form>
          <Button
            text={I18n.t('SAVE')}
            disabled={isSameContent(fields, defaultValues)}
            loading={isSubmitting}
            onPress={onSave}
          />
        </Box>
      </BottomSheet.Content>
    </>
  );
};

interface PortVlansProps {
  labels: readonly string[];
  /** The form starts with the settings of the first chosen port. Saving changes all chosen ports. */
  opened: Partial<PortVlan> & { type: PortVlanTypes };
  hasVoice: boolean;
  /** Returns whether the sheet may close. */
  save: (fields: VlanFields) => Promise<boolean>;
}

/**
 * The toggles follow the mode in the form, which may be unsaved, while the texts beside them come
 * from the stored values.
 */
const PortVlans = ({ labels, opened, hasVoice, save }: PortVlansProps) => {
  const { type, vlan, voiceVlan, allowedVlans } = opened;
  // Missing numbers become empty text, and a VLAN of 10 becomes '10'. The defaults are read at the
  // first render, so later changes of `opened` don't overwrite what the user types.
  const form = useForm<VlanFields>({
    defaultValues: {
      type,
      VLAN: String(vlan ?? ''),
      voiceVLAN: String(voiceVlan ?? ''),
      allowedVLANs: allowedVlans ?? '',
    },
  });
  const isTrunk = useWatch({ control: form.control, name: 'type' }) === 'trunk';
  const saved = form.formState.defaultValues;
  const sheet = useRef<BottomSheetMethods>(null);

  const open = () => sheet.current?.present();
  const close = () => sheet.current?.dismiss();
  // Changes the mode in the form only and opens the sheet, where it must be saved. Errors are
  // cleared first, since they come from the rules of the other mode. If the sheet is closed
  // without saving, the reset puts the toggles back.
  const changeMode = () => {
    form.clearErrors();
    form.setValue('type', isTrunk ? 'access' : 'trunk');
    open();
  };
  // Returns whether the values were saved. `handleSubmit` doesn't pass on the result of its
  // callback, so it's carried out through `isSaved`. If a field is invalid, the callback doesn't
  // run and the result stays false.
  const submit = async () => {
    let isSaved = false;
    await form.handleSubmit(async (typed) => {
      try {
        isSaved = await save(typed);
        // A refused save leaves the sheet open with the typed values.
        if (!isSaved) return;
        // Must come before `close()`. Closing resets the form to its defaults, so without this
        // step the screen would go back to the values from before the save.
        form.reset(typed);
        close();
      } catch (failure) {
        // The failure is shown and not thrown further. `isSaved` is still false, so the sheet
        // stays open.
        await showFailure(failure);
      }
    })();
    return isSaved;
  };

  // Stands in for stored values that are empty text, as `||` is used below.
  const none = I18n.t('NONE');
  return (
    <Screen addDefaultPadding gap="md">
      <Heading>{t('TITLE')}</Heading>
      <Text>{t('DESCRIPTION', { portNumber: toList(labels) })}</Text>
      <ModeList
        title={t('ACCESS')}
        isOn={!isTrunk}
        onToggle={changeMode}
        vlan={t('LABEL_ACCESS', { vlanNumber: saved?.VLAN || none })}
        others={t('VOICE_VLAN', { voiceVlanNumber: saved?.voiceVLAN || none })}
        onEdit={open}
      />
      <ModeList
        title={t('TRUNK')}
        isOn={isTrunk}
        onToggle={changeMode}
        vlan={t('LABEL_TRUNK', { vlanNumber: saved?.VLAN || none })}
        others={t('ALLOWED_VLANS', { allowedVlans: saved?.allowedVLANs || none })}
        onEdit={open}
      />
      {/* However the sheet closes, unsaved changes are discarded, so that the screen shows what is stored. */}
      <ContentSheet ref={sheet} onDismiss={() => form.reset()}>
        <VlanSheet form={form} hasVoice={hasVoice} onSave={submit} onClose={close} />
      </ContentSheet>
    </Screen>
  );
};

/** Puts ports of a switch or a gateway into VLANs. */
export const VLANConfigurationScreen = () => {
  const params = useScreenParams<'VLANConfiguration'>();
  const organizationId = useCurrentOrganizationId();
  const { mutateAsync: changeAppliancePorts } = useChangeAppliancePorts();
  const { mutateAsync: changeSwitchPorts } = useChangeSwitchPorts();

  // Only the parameters for a gateway have `appliancePorts`. The check also tells TypeScript which
  // kind `params` is.
  const isGateway = 'appliancePorts' in params;
  const [opened] = isGateway ? params.appliancePorts : params.switchPorts;
  const { type } = opened ?? {};
  // There is nothing to edit if no port was passed or if the first one has no type. The check also
  // lets `opened` be passed on with a type that is certain.
  if (!type) return null;

  // Applies the same settings to each chosen port and returns whether the sheet may close. Errors
  // aren't caught here: `submit` catches and shows them.
  const save = async ({ type, VLAN, voiceVLAN, allowedVLANs }: VlanFields) => {
    if (!organizationId) throw new Error();
    const vlans = { type, vlan: toVlan(VLAN), allowedVlans: removeSpaces(allowedVLANs) };
    if (isGateway) {
      const { appliancePorts, networkId } = params;
      const isChosen = ({ number }: NumberedPort) => appliancePorts.some((port) => port.number === number);
      const ports = await changeAppliancePorts({
        organizationId,
        networkId,
        // The function returns the full list. Chosen ports get the new settings on top of their
        // other fields, and the rest pass through unchanged.
        change: (held) => held.map((port) => (isChosen(port) ? { ...port, ...vlans } : port)),
      });
      // For a disabled port, the cloud accepts the change but doesn't store it.
      const isTaken = ports.filter(isChosen).every(({ enabled }) => enabled);
      // One disabled port among the chosen ones is enough: with port 1 enabled and port 2
      // disabled, the message appears and false is returned, which keeps the sheet open.
      if (!isTaken) await ask(I18n.t('PORTS.SETTINGS.ENABLED.DISABLED'));
      return isTaken;
    }
    const { switchPorts, serial } = params;
    const isChosen = ({ portId }: SwitchPort) => switchPorts.some((port) => port.portId === portId);
    // Only switch ports get a voice VLAN, in line with `hasVoice`, which hides that field for a
    // gateway.
    const changes = { ...vlans, voiceVlan: toVlan(voiceVLAN) };
    await changeSwitchPorts({
      organizationId,
      serial,
      change: (held) => held.map((port) => (isChosen(port) ? { ...port, ...changes } : port)),
    });
    // For a switch, a change that doesn't throw counts as saved, whether or not the ports are
    // enabled.
    return true;
  };
  return (
    <PortVlans
      labels={
        isGateway
          ? params.appliancePorts.map(({ number }) => String(number))
          : params.switchPorts.map(({ portId }) => portId)
      }
      opened={{ ...opened, type }}
      hasVoice={!isGateway}
      save={save}
    />
  );
};

export default VLANConfigurationScreen;
