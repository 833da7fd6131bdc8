/*
 * Edits the name, id, address, subnet and IPv6 switch of a VLAN. The outer screen reads the VLAN
 * once and keeps it, and the form works on that copy through `useVlanEditor`, which also reports
 * failures and a changed id back to the form. A new id is written into the params of the open
 * routes, because they identify the VLAN by it.
 */
import { useVlan, type Vlan } from '@korrin/api/resources/vlans';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { Waiting } from '@korrin/components/newer/Waiting';
import { Box } from '@korrin/design/Box';
import { Form } from '@korrin/design/form';
import { List } from '@korrin/design/List';
import { Notification } from '@korrin/design/Notification';
import { Screen } from '@korrin/design/Screen';
import { PickerCard } from '@korrin/design/shared/PickerCard';
import { Heading, Text } from '@korrin/design/Text';
import { Toggle } from '@korrin/design/Toggle';
import { DEFAULT_VLAN } from '@korrin/domain/constants';
import { showFailure } from '@korrin/domain/dialogs';
import { errorMessageParser } from '@korrin/domain/failures';
import { isIPv4 } from '@korrin/domain/ipv4';
import { calculateNumberOfIPAddresses, SUBNET_VALUES } from '@korrin/domain/subnets';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { CommonActions } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { subnetOf, useVlanEditor } from '../../network/useVlanEditor';

const t = makeTranslator({ scope: 'EDIT_VLAN_SCREEN' });

const highSheet = ['95%'];
/**
 * The values are strings because the draft holds `subnetMask` as a string and the picker's
 * selection is found with `===`. A length of 24 becomes '24' here and is turned back into a number
 * only to count the addresses.
 */
const PREFIXES = SUBNET_VALUES.map((length) => ({ value: String(length), label: String(length) }));

/** Returns a function that passes a VLAN's new id to all open screens that show the VLAN. */
const useShowingMoved = () => {
  const navigation = useNewerNavigation();
  // Without `source`, `setParams` would apply to the focused route alone. If VLAN 10 becomes 20,
  // each route of this navigator whose `vlanId` is 10 gets 20, and routes without params or with
  // another id stay as they are. A route that carries a whole `vlan` object instead of a `vlanId`
  // isn't updated.
  return (before: number, vlanId: number) => {
    for (const { key, params } of navigation.getState().routes) {
      if (params && 'vlanId' in params && params.vlanId === before) {
        navigation.dispatch({ ...CommonActions.setParams({ vlanId }), source: key });
      }
    }
  };
};

const VlanForm = ({ opened }: { opened: Vlan }) => {
  const navigation = useNewerNavigation();
  const [message, setMessage] = useState<string>();
  // A save can fail after the user has gone to another screen, where a notification in this form
  // wouldn't be seen. So the focus is checked at the moment of the failure: the message appears in
  // the form if it is in front, and in a dialog otherwise.
  const { editor, vlan } = useVlanEditor(opened, {
    tellFailure: (reason) =>
      navigation.isFocused() ? setMessage(errorMessageParser(reason)) : showFailure(reason),
    onMoved: useShowingMoved(),
  });
  const { draft, edit, isPending } = editor;
  // Replaces the editor's own `canSave`, so the header's save action depends only on whether
  // something is pending.
  useEditorHeader({ ...editor, canSave: !isPending });
  const title = vlan?.name;
  // The title follows the name of `vlan`, not the draft, so it doesn't change with each typed
  // character. A layout effect sets it before the screen is painted.
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);

  if (!draft) return null;
  // Compares the id that was opened, not the typed one. Otherwise typing the default VLAN's id
  // while editing another VLAN would disable the input in the middle of the edit.
  const isDefault = opened.id === DEFAULT_VLAN;
  return (
    <Screen addDefaultPadding>
      {message && (
        <Notification.Inline status="negative" message={message} onDismiss={() => setMessage(undefined)} />
      )}
      <Form {...editor.form}>
        <Form.Input name="name" label="Name" rules={{ required: I18n.t('CONFIGURE_VLAN.NAME_REQUIRED') }} />
        <Form.Input
          name="id"
          label="id"
          helperText={isDefault ? I18n.t('CONFIGURE_VLAN.BANNER') : t('ID_DESCRIPTION')}
          disabled={isDefault}
          inputMode="numeric"
          rules={{
            required: I18n.t('CONFIGURE_VLAN.ID_REQUIRED'),
            pattern: { value: /^\d+$/, message: I18n.t('VLAN_TAGGING.VLAN_ID.INVALID') },
          }}
        />
        <Heading>{t('IP4_CONFIGURATION')}</Heading>
        <Form.Input
          name="applianceIp"
          label={t('QZ_IP')}
          helperText={t('QZ_DESCRIPTION')}
          inputMode="decimal"
          rules={{ validate: (typed: string) => isIPv4(typed) || I18n.t('CONFIGURE_VLAN.IP.ERROR') }}
        />
      </Form>
      <PickerCard
        title="Subnet"
        options={PREFIXES}
        selectedOption={PREFIXES.find(({ value }) => value === draft.subnetMask)}
        onSelectOption={(subnetMask) => edit({ subnetMask })}
        snapPoints={highSheet}
      />
      <Text>{t('SUBNET_DESCRIPTION')}</Text>
      <Box alignItems="center">
        <Text>
          {t('ADDRESS_SPACE', { address_count: calculateNumberOfIPAddresses(Number(draft.subnetMask)) })}
        </Text>
        <Text>{t('SUBNET_TEXT', { subnet: subnetOf(draft) })}</Text>
      </Box>
      <Heading>{t('IP6_CONFIGURATION')}</Heading>
      <List>
        <List.Item
          title={t('ENABLE_IPV6')}
          rightAccessory={<Toggle checked={draft.useIpv6} onValueChange={(useIpv6) => edit({ useIpv6 })} />}
        />
      </List>
    </Screen>
  );
};

/** Changes a VLAN of the current site. */
export const EditVlanScreen = () => {
  const { vlanId } = useScreenParams<'EditVlan'>();
  const query = useVlan({ networkId: useCurrentNetworkId(), vlanId });
  // After its id has changed, the VLAN can't be found by the old id, so keep the VLAN that was opened.
  const [opened, setOpened] = useState<Vlan>();
  // Setting state during rendering is allowed here because the condition turns false at once:
  // React renders again with `opened` set. Later readings don't replace it, so a refetch can't
  // exchange the VLAN under the form.
  if (!opened && query.data) setOpened(query.data);
  // Once there is an opened VLAN, the state of the query no longer matters, so a failed reading
  // can't remove the form and what was typed in it.
  return opened ? <VlanForm opened={opened} /> : <Waiting reading={query} />;
};

export default EditVlanScreen;
