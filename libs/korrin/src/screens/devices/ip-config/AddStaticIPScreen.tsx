/*
 * Edits the static address of a device's `wan1` interface and saves it. The stored settings are
 * converted to a form of texts, which the editor holds as a draft. A check looks for faults in
 * that draft, and a second conversion turns it into the request body. The save button in the
 * header also depends on the required fields being filled. The subnet mask is chosen from a sheet,
 * unlike the other fields, which are typed.
 */
import { useMutateManagementInterface, type WAN } from '@korrin/api/resources/deviceOperations';
import { useScreenParams } from '@korrin/components/navigation';
import { ContentSheet } from '@korrin/components/newer/ContentSheet';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { Waiting } from '@korrin/components/newer/Waiting';
import { useEditor } from '@korrin/components/useEditor';
import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { Form } from '@korrin/design/form';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { dottedDecimalFromSubnetMask, isIPv4, subnetMaskFromDottedDecimal } from '@korrin/domain/ipv4';
import { documentationQueryUrl } from '@korrin/domain/links';
import { SUBNET_VALUES } from '@korrin/domain/subnets';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useRef } from 'react';
import { PickField } from '../PickField';
import { useAddressing } from './useAddressing';
import { readVlan } from './vlanId';

const t = makeTranslator({ scope: 'IP_CONFIG.ADD_STATIC_IP' });
const general = makeTranslator({ scope: 'IP_CONFIG' });

const ADDRESS_EXAMPLE = '192.168.128.20';
/**
 * The `g` flag makes `replace` remove all dots. Without it '...' would become '..' and no longer
 * count as blank.
 */
const DOT_REGEX = /\./g;
const highSheet = ['95%'];

/** Converts a device's address settings to form values. All are texts, and the subnet mask is a prefix length. */
const formOf = ({ vlan, staticIp, staticSubnetMask, staticGatewayIp, staticDns = [] }: Partial<WAN>) => ({
  vlanID: String(vlan ?? ''),
  IP: staticIp ?? '',
  subnetMask: staticSubnetMask ? String(subnetMaskFromDottedDecimal(staticSubnetMask)) : '',
  gateway: staticGatewayIp ?? '',
  primaryDNS: staticDns[0] ?? '',
  secondaryDNS: staticDns[1] ?? '',
});

/**
 * Derived from `formOf`, so a field added there is also part of the draft, the check and the
 * request body. The `name` of each `Form.Input` refers to one of these keys.
 */
type AddressForm = ReturnType<typeof formOf>;

/** Whether a field contains no address. Typed dots alone don't count. */
const isBlank = (address: string) => address.replace(DOT_REGEX, '') === '';

const bodyOf = (form: AddressForm) => ({
  wan1: {
    usingStaticIp: true,
    staticIp: form.IP,
    staticSubnetMask: dottedDecimalFromSubnetMask(Number.parseInt(form.subnetMask, 10)),
    staticGatewayIp: form.gateway,
    staticDns: [form.primaryDNS, ...(isBlank(form.secondaryDNS) ? [] : [form.secondaryDNS])],
    vlan: readVlan(form.vlanID),
  },
});

/**
 * Returns the message for the first fault, or undefined if there is none. The subnet mask isn't
 * checked here, because it is picked from fixed values and `isComplete` requires one.
 */
const faultOf = ({ vlanID, IP, gateway, primaryDNS, secondaryDNS }: AddressForm): string | undefined => {
  if (!readVlan(vlanID)) return t('VLAN_ID_HELPER');
  // The second DNS server may be blank, so both '' and '...' pass. Anything else in it must be a
  // full address, just as in the other three fields.
  const areAddresses =
    [IP, gateway, primaryDNS].every(isIPv4) && (isBlank(secondaryDNS) || isIPv4(secondaryDNS));
  return areAddresses ? undefined : I18n.t('STATIC_IP_CONFIGURATION.IP_ERROR');
};

interface SubnetFieldProps {
  /**
   * The prefix length as text, such as '24', as the form holds it. The radio items compare it with
   * their own text, which is why `SUBNET_VALUES` is mapped to strings.
   */
  value: string;
  onChange: (prefixLength: string) => void;
}

/** Chooses the size of the subnet, and explains what that is. */
const SubnetField = ({ value, onChange }: SubnetFieldProps) => {
  // Two separate sheets belong to this field: one with the possible lengths and one with the
  // explanation. Each has its own ref, and picking a length only reports it through `onChange`.
  const choices = useRef<BottomSheetMethods>(null);
  const explanation = useRef<BottomSheetMethods>(null);
  const title = t('SUBNET');
  return (
    <Box gap="2xs">
      <PickField label={title} value={value} placeholder="24" onPress={() => choices.current?.present()} />
      <Box alignItems="flex-start">
        <Button kind="tertiary" text={t('SUBNET_BUTTON')} onPress={() => explanation.current?.present()} />
      </Box>
      <BottomSheet.Modal ref={choices} index={0} snapPoints={highSheet}>
        <BottomSheet.Header
          title={title}
          cancelLabel={I18n.t('CLOSE')}
          onCancelPress={() => choices.current?.dismiss()}
        />
        <BottomSheet.ScrollView addDefaultPadding>
          <Box gap="sm">
            <Text size="p2">{t('SUBNET_CHOOSE')}</Text>
            <List>
              {SUBNET_VALUES.map(String).map((length) => (
                <List.RadioItem
                  key={length}
                  title={length}
                  radioValue={length}
                  checkedRadioValue={value}
                  onRadioValueChange={onChange}
                />
              ))}
            </List>
          </Box>
        </BottomSheet.ScrollView>
      </BottomSheet.Modal>
      <ContentSheet ref={explanation}>
        <BottomSheet.Header title={title} />
        <BottomSheet.Content>
          <Card gap="sm">
            <Card.Header title={t('SUBNET_BUTTON')} />
            <Text size="p2">{t('SUBNET_TEXT')}</Text>
            <Box alignItems="flex-end">
              <Button kind="tertiary" text={t('LEARN_MORE')} onPress={() => documentationQueryUrl('VLAN')} />
            </Box>
            <Button text={t('OK')} onPress={() => explanation.current?.dismiss()} />
          </Card>
        </BottomSheet.Content>
      </ContentSheet>
    </Box>
  );
};

/** Gives a device a static IP address. */
export const AddStaticIPScreen = () => {
  const { serial } = useScreenParams<'AddStaticIP'>().device;
  const addressing = useAddressing(serial);
  const { mutateAsync } = useMutateManagementInterface();
  // `stored` is undefined until the settings have loaded. `savesUnchanged` matters because
  // `bodyOf` always sets `usingStaticIp`, which isn't a form field: saving can switch a device to
  // its static address even if no text was edited.
  const editor = useEditor({
    stored: addressing.data && formOf(addressing.data),
    reading: addressing,
    savesUnchanged: true,
    check: faultOf,
    save: (form) => mutateAsync({ serial, body: bodyOf(form) }),
  });
  const { draft, edit } = editor;
  // Requires a text in each field but `secondaryDNS`, so another optional field would need an
  // exception here too. Dots alone pass this test and are left to `faultOf`. Before loading there
  // are no entries and the result is true, so `editor.canSave` is needed as well.
  const isComplete = Object.entries(draft ?? {}).every(([name, text]) => text || name === 'secondaryDNS');
  // Overrides `canSave` after spreading the editor, as the later property wins. This is a hook, so
  // it must stay above the early return.
  useEditorHeader({ ...editor, canSave: editor.canSave && isComplete }, { discardsChanges: true });

  // Past this line the draft exists, which the subnet field relies on when it reads
  // `draft.subnetMask`.
  if (!draft) return <Waiting reading={addressing} />;
  return (
    <Screen addDefaultPadding gap="md">
      <Form {...editor.form}>
        <Form.Input
          name="vlanID"
          label={general('VLAN_ID')}
          helperText={t('VLAN_ID_HELPER')}
          placeholder="1"
          keyboardType="numeric"
        />
        <Form.Input name="IP" label="IP" placeholder={ADDRESS_EXAMPLE} />
        <SubnetField value={draft.subnetMask} onChange={(subnetMask) => edit({ subnetMask })} />
        <Form.Input name="gateway" label={t('GATEWAY')} placeholder={ADDRESS_EXAMPLE} />
        <Form.Input name="primaryDNS" label={t('PRIMARY_DNS')} placeholder={ADDRESS_EXAMPLE} />
        <Form.Input name="secondaryDNS" label={t('SECONDARY_DNS')} placeholder={ADDRESS_EXAMPLE} />
      </Form>
    </Screen>
  );
};

export default AddStaticIPScreen;
