/*
 * Creates or edits a port forwarding rule and, if the user asked for it, reserves the address to
 * which the rule forwards. The opened rule is copied out of the list once and kept, so a reloaded
 * list can't replace what is being edited. Saving goes in a fixed order: the rule is merged into
 * the newest list and sent, the saved rule is remembered, and then the address is reserved. The
 * remembered state lets a repeated attempt continue with the same rule after a failure in either
 * step.
 */
import { readNow } from '@korrin/api/changes';
import { type PortForwardingRule, usePortForwardingRules } from '@korrin/api/resources/applianceFirewall';
import { useChangeVlanRecord, useVlans } from '@korrin/api/resources/vlans';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { FormItem } from '@korrin/components/FormItem';
import { type ConnectedClientsProps, withConnectedClients } from '@korrin/components/liveSubscriptions';
import { RadioSelectionList } from '@korrin/components/RadioSelectionList';
import { UnderlinedTextInput } from '@korrin/components/UnderlinedTextInput';
import { useEditor } from '@korrin/components/useEditor';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import { clientName } from '@korrin/store/selectors/clientDescriptors';
import { clientsSelector } from '@korrin/store/selectors/clients';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AllowedAddresses } from './AllowedAddresses';
import { type DeviceChoiceParams, findVlanWith } from './deviceChoice';
import { FormSection } from './FormSection';
import { ForwardingDevice } from './ForwardingDevice';
import { PortRangeTextInput } from './PortRangeTextInput';
import {
  type HeldRule,
  newPortForwardingRule,
  parsePortRangeString,
  useChangeRules,
  withRule,
  writePortRange,
} from './portForwardingRules';
import { takeSteps, useOpenedVlan } from './vlanChanges';
import { withFixedIp, withRange } from './vlanSettings';

const t = makeTranslator({ scope: 'PORT_FORWARDING_RULE' });
const deviceText = makeTranslator({ scope: 'PORT_FORWARDING_RULE.LOCAL_DEVICE_AND_PORT' });
const publicText = makeTranslator({ scope: 'PORT_FORWARDING_RULE.PUBLIC_PORT_AND_ALLOWED_CONNECTIONS' });

const protocols = () => [
  { value: 'tcp', label: t('RULE_DEFINITION.IP.TCP') },
  { value: 'udp', label: t('RULE_DEFINITION.IP.UDP') },
];

type Reservation = Parameters<DeviceChoiceParams['onAddClient']>[1];

/**
 * Used until a device is chosen. With both fields `null`, `reserve` does nothing.
 */
const noReservation: Reservation = { reservedClientDetails: null, manualIpReservation: null };

/** Returns a function that reserves the address to which a rule forwards, in the VLAN that the address belongs to. */
const useReserve = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync: changeVlan } = useChangeVlanRecord();
  return async ({ lanIp, name }: PortForwardingRule, reservation: Reservation): Promise<void> => {
    const { reservedClientDetails: client, manualIpReservation } = reservation;
    // The address is used as it is, so the VLANs needn't be read at all.
    if (!client && !manualIpReservation) return;
    // Reads the VLANs when saving and doesn't take them from a render. The VLAN is found by the
    // address, since the target may lie in another VLAN than the opened one.
    const vlan = findVlanWith(await readNow(useVlans, { networkId }), lanIp);
    if (!vlan) throw new Error(t('INVALID_IP'));
    await changeVlan({
      networkId,
      vlanId: vlan.id,
      change: (held) =>
        client
          ? withFixedIp(held, client.mac, { name: clientName(client), ip: lanIp })
          : withRange(held, { comment: name, start: lanIp, end: lanIp }),
    });
  };
};

/** Keeps the opened rule as it was, even if the list changes. `held` is `undefined` until the rule exists and is loaded. */
const useHeldRule = (ruleIndex: number | undefined) => {
  const query = usePortForwardingRules({ networkId: useCurrentNetworkId() });
  const [held, setHeld] = useState<HeldRule>();
  const opened = ruleIndex === undefined ? undefined : query.data?.rules[ruleIndex];
  // Setting state during rendering makes React render again at once with the new value. The
  // `!held` condition ends this after one round, and it also keeps later versions of the list from
  // replacing the held rule.
  if (!held && opened && ruleIndex !== undefined) setHeld({ place: ruleIndex, rule: opened });
  // A rule also counts as new if the list was loaded but has nothing at the index, such as index 3
  // in a list of three rules. While the list is loading, an index alone doesn't make it new.
  return { query, held, setHeld, isNew: ruleIndex === undefined || (query.isSuccess && !opened) };
};

/** Edits a rule by which the internet reaches a client of the site, at one port or several. */
const PortForwardingRuleScreen = ({
  ruleIndex,
  isClientConnected,
}: { ruleIndex?: number } & ConnectedClientsProps) => {
  const { query, held, setHeld, isNew } = useHeldRule(ruleIndex);
  const changeRules = useChangeRules();
  const vlan = useOpenedVlan().query;
  const reserve = useReserve();
  // All clients, even those that a search in the client list hides.
  const clients = useAppSelector(clientsSelector);
  // Kept outside the draft because it isn't part of the rule; it is used in a separate step after
  // the rule was saved.
  const [reservation, setReservation] = useState(noReservation);
  /** The rule that an earlier attempt has sent. It may have been saved although the response was lost. */
  const sent = useRef<PortForwardingRule>(undefined);

  const editor = useEditor<PortForwardingRule>({
    stored: held?.rule ?? (isNew ? newPortForwardingRule() : undefined),
    reading: query,
    savesUnchanged: true,
    save: async (rule, changes) => {
      // Set inside the callback below, where the newest list is known, and needed afterwards to
      // find the saved rule in the result.
      let place = 0;
      const rules = await changeRules((newest) => {
        const next = withRule(newest, { rule, changes, held, sent: sent.current });
        place = next.place;
        // Remembered before the list is returned for sending. If the request then fails, the next
        // attempt passes this rule to `withRule`, which can tell by it whether the rule has
        // already arrived.
        sent.current = next.rules[place];
        return next.rules;
      });
      // If the address can't be reserved, the next attempt must change this rule, and not add a second one.
      setHeld({ place, rule: rules[place] ?? rule });
      // Comes after the rule was saved, so a failure here leaves the rule in place. The title
      // names the step for `takeSteps`.
      await takeSteps([[I18n.t('MANUAL_DEVICE_INPUT.RESERVE_IP_TITLE'), () => reserve(rule, reservation)]]);
    },
  });
  const { draft, edit } = editor;
  // Address and reservation are replaced together, so a reservation for an earlier choice can't
  // remain. Removing the device passes an empty address and `noReservation`'s values, which makes
  // the rule incomplete again.
  const chooseDevice: DeviceChoiceParams['onAddClient'] = (lanIp, chosen) => {
    edit({ lanIp });
    setReservation(chosen);
  };
  // An empty text counts as missing, so saving is disabled until these five fields are filled in.
  // `allowedIps` isn't among them.
  const isComplete =
    draft && [draft.name, draft.protocol, draft.lanIp, draft.localPort, draft.publicPort].every(Boolean);
  useEditorHeader({ ...editor, canSave: editor.canSave && Boolean(isComplete) }, { discardsChanges: true });

  // There is no draft until the rule is loaded; the editor screen is then shown without fields.
  if (!draft) return <EditorScreen editor={editor} />;
  return (
    <EditorScreen editor={editor}>
      <View style={styles.form}>
        <FormSection title={t('RULE_DEFINITION.TITLE')} description={t('RULE_DEFINITION.DESCRIPTION')}>
          <UnderlinedTextInput
            title={t('RULE_DEFINITION.NAME.TITLE')}
            placeholder={t('RULE_DEFINITION.NAME.PLACEHOLDER')}
            showClearButton
            value={draft.name}
            onChangeText={(name) => edit({ name })}
          />
          <FormItem title={t('RULE_DEFINITION.IP.TITLE')}>
            <RadioSelectionList
              options={protocols()}
              selectedValue={draft.protocol}
              onSelect={(protocol) => edit({ protocol })}
            />
          </FormItem>
        </FormSection>

        <FormSection title={deviceText('TITLE')} description={deviceText('DESCRIPTION')}>
          <FormItem title={deviceText('DEVICE')}>
            <ForwardingDevice
              vlan={vlan}
              lanIp={draft.lanIp}
              reserved={reservation.reservedClientDetails}
              isOnline={(id) => clients.some((client) => client.id === id && isClientConnected(client))}
              onAddClient={chooseDevice}
            />
          </FormItem>
          <PortRangeTextInput
            title={deviceText('LOCAL_PORT')}
            {...parsePortRangeString(draft.localPort)}
            onPortsChange={(start, end) => edit({ localPort: writePortRange(start, end) })}
          />
        </FormSection>

        <FormSection title={publicText('TITLE')} description={publicText('DESCRIPTION')}>
          <PortRangeTextInput
            testID="PUBLIC_PORT"
            {...parsePortRangeString(draft.publicPort)}
            onPortsChange={(start, end) => edit({ publicPort: writePortRange(start, end) })}
          />
          <AllowedAddresses allowedIps={draft.allowedIps} onChange={(allowedIps) => edit({ allowedIps })} />
        </FormSection>
      </View>
    </EditorScreen>
  );
};

const styles = StyleSheet.create({ form: { marginHorizontal: SPACING.default } });

export default withConnectedClients(PortForwardingRuleScreen);
