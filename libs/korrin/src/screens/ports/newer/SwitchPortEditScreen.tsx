/*
 * Shows the settings of one switch port as a form. `useEditFirstPort` supplies the loaded port, a
 * draft of it and `edit`; the fields read the draft and send partial changes back through `edit`.
 * The VLAN section and the screens opened from the rows report through the same `edit`, so all
 * changes meet in one draft until the header saves it. The user's rights come from the store and
 * decide separately whether saving is possible.
 */
import { PortVlanTypes } from '@korrin/api/schemas';
import { useScreenNavigation } from '@korrin/components/navigation';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Input } from '@korrin/design/Input';
import { List } from '@korrin/design/List';
import { Loader } from '@korrin/design/Loader';
import { Notification } from '@korrin/design/Notification';
import { Screen } from '@korrin/design/Screen';
import { Toggle } from '@korrin/design/Toggle';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { fetchNetworkAccessRoles } from '@korrin/store/actions/organizations';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { accessRoles, getIsReadOnlyUser } from '@korrin/store/selectors/root';
import { useEffect, useLayoutEffect } from 'react';
import { NumberOfRules } from '../../devices/ports/NumberOfRules';
import { linkNegotiationChoice, stpGuardChoice, stpGuardLabel } from '../portChoices';
import type { SwitchPortSettingsParams } from '../SwitchPortEditWrapper';
import type { SwitchPortDraft } from '../switchPortQueries';
import { TagsInputComponent } from '../TagsInputCard';
import { useEditFirstPort } from '../useEditFirstPort';
import { useVlanTexts } from '../useVlanTexts';

const t = makeTranslator({ scope: 'SWITCH_PORT_EDIT' });

/**
 * The index can serve as the key here, because the eight placeholders never change their order.
 */
const PageLoading = () => (
  <Box gap="md">
    {Array.from({ length: 8 }, (_, index) => (
      <Loader.Skeleton key={index} height="large" />
    ))}
  </Box>
);

interface SectionProps {
  /**
   * The draft with the user's changes, not the port as it was loaded.
   */
  port: SwitchPortDraft;
  /**
   * Takes only the fields that change, for example `{ allowedVlans: '1,10' }`.
   */
  edit: (changes: Partial<SwitchPortDraft>) => void;
}

/**
 * The voice VLAN field depends on whether the draft has the key `voiceVlan` at all, not on its
 * value. A port whose voice VLAN is present but empty therefore still gets the field, while a port
 * without the key doesn't.
 */
const AccessFields = ({ port, edit }: SectionProps) => {
  const { vlanText, voiceText } = useVlanTexts(port, edit);
  return (
    <Box gap="sm" padding="sm">
      <Input label={t('VLAN.TITLE')} placeholder={t('VLAN.PLACEHOLDER')} {...vlanText} inputMode="numeric" />
      {'voiceVlan' in port && (
        <Input
          label={t('VOICE_VLAN.TITLE')}
          placeholder={t('VOICE_VLAN.PLACEHOLDER')}
          {...voiceText}
          inputMode="numeric"
        />
      )}
    </Box>
  );
};

/**
 * The hook may be called inside the JSX because it runs on each render of this component, without
 * a condition. Moving it into a conditional part would break React's order of hooks. The allowed
 * VLANs go into the draft as the text that was typed, with no check at this point.
 */
const TrunkFields = ({ port, edit }: SectionProps) => (
  <Box gap="sm" padding="sm">
    <Input
      label={t('NATIVE_VLAN.TITLE')}
      placeholder={t('NATIVE_VLAN.PLACEHOLDER')}
      {...useVlanTexts(port, edit).vlanText}
      inputMode="numeric"
    />
    <Input
      label={t('ALLOWED_VLANS.TITLE')}
      placeholder={t('ALLOWED_VLANS.PLACEHOLDER')}
      value={port.allowedVlans}
      autoCapitalize="none"
      onChangeText={(allowedVlans) => edit({ allowedVlans })}
    />
  </Box>
);

/**
 * Each type has its fields directly below its radio row, and only those of the chosen type are
 * mounted. Switching from access to trunk calls `edit` with nothing but the type, so the VLAN
 * values aren't cleared here. It also unmounts `AccessFields` and mounts `TrunkFields`, each with
 * its own call of `useVlanTexts`.
 */
const VlanSection = ({ port, edit }: SectionProps) => {
  const radio = { checkedRadioValue: port.type, onRadioValueChange: (type: PortVlanTypes) => edit({ type }) };
  return (
    <List label={t('VLAN.TITLE')}>
      <List.RadioItem {...radio} title={t('ACCESS')} radioValue={PortVlanTypes.access} />
      {port.type === 'access' && <AccessFields port={port} edit={edit} />}
      <List.RadioItem {...radio} title={t('TRUNK')} radioValue={PortVlanTypes.trunk} />
      {port.type === 'trunk' && <TrunkFields port={port} edit={edit} />}
    </List>
  );
};

/** Edits a port of a switch. Of several ports, only the first is edited. Read-only for users who may not change the site. */
export const SwitchPortEditScreen = (params: SwitchPortSettingsParams) => {
  const navigation = useScreenNavigation();
  const { navigate } = navigation;
  const dispatch = useAppDispatch();
  const isReadOnly = useAppSelector(getIsReadOnlyUser);
  // `undefined` means that the rights haven't been read, which differs from rights that were read
  // and forbid changes. Only the first case leads to a new request.
  const areRightsKnown = useAppSelector(accessRoles) !== undefined;
  // Runs when the screen opens and whenever the rights become known or unknown. A failed request
  // leaves `areRightsKnown` at false, so the effect doesn't run again and there is no endless loop
  // of requests. The empty `catch` keeps the failure from becoming an unhandled rejection.
  useEffect(() => {
    // The request for the user's rights may have failed. Without them, the screen would stay read-only.
    if (!areRightsKnown) dispatch(fetchNetworkAccessRoles()).catch(() => undefined);
  }, [areRightsKnown]);
  // `port` and `draft` can both be missing, so the form below checks for them before it reads any
  // field.
  const { editor, port, draft, edit } = useEditFirstPort(params, { savesUnchanged: true });
  // Saving needs the consent of both sides: the editor must allow it, and the user must not be
  // read-only. The spread comes first, because otherwise the editor's own `canSave` would replace
  // the combined one.
  useEditorHeader({ ...editor, canSave: editor.canSave && !isReadOnly }, { discardsChanges: isReadOnly });
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => <Button.Nav text={I18n.t('CANCEL')} onPress={() => navigation.goBack()} />,
    });
  }, [navigation]);

  // While the editor is pending, the placeholders replace the form, even if a port and a draft are
  // already there. The MAC allow list has a row only for access ports; changing the draft's type
  // to trunk removes the row at once, before anything is saved.
  return (
    <Screen addDefaultPadding gap="md">
      {isReadOnly && <Notification.Inline status="informational" message="Read-Only View" />}
      {editor.isPending && <PageLoading />}
      {port && draft && !editor.isPending && (
        <>
          <List label={t('BASIC')}>
            <List.Item>
              <Input
                label={t('NAME.TITLE')}
                placeholder={t('NAME.PLACEHOLDER')}
                value={draft.name ?? ''}
                onChangeText={(name) => edit({ name })}
              />
            </List.Item>
            <List.Item
              title={t('ENABLED')}
              rightAccessory={
                <Toggle checked={draft.enabled} onValueChange={(enabled) => edit({ enabled })} />
              }
            />
            <List.Item
              title={t('POE')}
              rightAccessory={
                <Toggle checked={draft.poeEnabled} onValueChange={(poeEnabled) => edit({ poeEnabled })} />
              }
            />
            <List.Item
              title={t('LINK_NEGOTIATION.TITLE')}
              description={draft.linkNegotiation}
              onPress={() => navigate('Selection', linkNegotiationChoice(port, draft, edit))}
            />
          </List>
          <VlanSection port={draft} edit={edit} />
          <List label={t('ADDITIONAL_CONFIGURATIONS')}>
            <List.Item title={t('TAGS.TITLE')}>
              <TagsInputComponent
                placeholder={t('TAGS.PLACEHOLDER')}
                tags={draft.tags}
                onUpdate={(tags) => edit({ tags })}
              />
            </List.Item>
            <List.Item
              title={t('ISOLATION')}
              rightAccessory={
                <Toggle
                  checked={draft.isolationEnabled}
                  onValueChange={(isolationEnabled) => edit({ isolationEnabled })}
                />
              }
            />
            <List.Item
              title={t('RSTP_GUARD')}
              rightAccessory={
                <Toggle checked={draft.rstpEnabled} onValueChange={(rstpEnabled) => edit({ rstpEnabled })} />
              }
            />
            <List.Item
              title={t('STP_GUARD')}
              description={stpGuardLabel(draft.stpGuard)}
              onPress={() => navigate('Selection', stpGuardChoice(draft, edit))}
            />
            {draft.type === 'access' && (
              <List.Item
                title={I18n.t('PORTS.SETTINGS.SWITCH_PORT_ALLOW_LIST.TITLE')}
                rightAccessory={<NumberOfRules numberOfRules={draft.macAllowList.length} />}
                onPress={() =>
                  navigate('MACAllowList', {
                    macAllowList: draft.macAllowList,
                    portIds: [port.portId],
                    // A result without a list counts as an empty one. Otherwise `undefined` would
                    // get into the draft, and reading `draft.macAllowList.length` for the number
                    // of rules would throw.
                    onSave: ({ macAllowList = [] }) => edit({ macAllowList }),
                  })
                }
              />
            )}
          </List>
        </>
      )}
    </Screen>
  );
};

export default SwitchPortEditScreen;
