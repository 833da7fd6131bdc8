import { CheckBox } from '@korrin/components/CheckBox';
import { DropDownRow } from '@korrin/components/DropDownRow';
import { EditableNameHeader } from '@korrin/components/EditableNameHeader';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { CancelButton, SaveButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { ListRow } from '@korrin/components/ListRow';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SwitchRow } from '@korrin/components/switchRows';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useEditor } from '@korrin/components/useEditor';
import { useEditorExit } from '@korrin/components/useEditorExit';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { Slider } from '@korrin/design/Slider';
import {
  blockOn,
  type ClientAccess,
  freeOn,
  isBlockedBy,
  isLimitedBy,
  limitOn,
  WIRED,
} from '@korrin/domain/clientAccess';
import { CLIENT, SPACING } from '@korrin/domain/constants';
import { showActionSheet, showFailure } from '@korrin/domain/dialogs';
import { getLimitByIndex, TRAFFIC_SHAPING_USAGE_INCREMENTS } from '@korrin/domain/shaping';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { followClient, unfollowClients, useChangeAlertSettings } from '@korrin/store/alertSettings';
import { useAppSelector } from '@korrin/store/hooks';
import { clientAccess } from '@korrin/store/selectors/clientConnections';
import { clientName } from '@korrin/store/selectors/clientDescriptors';
import { getClientDataByMac } from '@korrin/store/selectors/clients';
import { qzDeviceSelector } from '@korrin/store/selectors/devices';
import { getTrackedClientsList, isClientConnectivityEnabled } from '@korrin/store/selectors/health';
import { encryptedNetworkIdSelector, getWirelessNodeGroupEid } from '@korrin/store/selectors/organizations';
import { timespanState } from '@korrin/store/selectors/preferences';
import { slimSsidsByIdSelector } from '@korrin/store/selectors/ssids';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { policyWithStep, stepOf, useUsageLimits } from '../guest/usageLimits';
import { accessQuestion } from './accessQuestion';
import { NoClientData } from './emptyStates';

const block = makeTranslator({ scope: 'BLOCK_CLIENT' });
const limit = makeTranslator({ scope: 'THROTTLE_CLIENT' });
const track = makeTranslator({ scope: 'TRACK_CLIENT' });

/** The fastest limits share their example. */
const LAST_EXAMPLE = 6;

interface SelectAllRowProps {
  label: string;
  selected: boolean;
  onPress: () => void;
  testID: string;
}

const SelectAllRow = ({ label, selected, onPress, testID }: SelectAllRowProps) => (
  <ListRow
    rowStyles={styles.row}
    onPress={onPress}
    accessory={<CheckBox selected={selected} />}
    testID={testID}
  >
    {label}
  </ListRow>
);

/** Renames a client, follows it, and says where it is blocked and how much it may use. */
const BlockClientScreen = ({ id }: { id: string }) => {
  const navigation = useScreenNavigation();
  const actions = useActions();
  const { text } = useThemeColors();
  const found = useAppSelector((state) => getClientDataByMac(state, { id })).client;
  // The list of clients is emptied before it is read anew.
  const [client, hold] = useState(found);
  if (found && found !== client) hold(found);
  const ssids = Object.values(useAppSelector(slimSsidsByIdSelector));
  const gateway = useAppSelector(qzDeviceSelector);
  const networkEid = useAppSelector(encryptedNetworkIdSelector);
  const wirelessEid = useAppSelector(getWirelessNodeGroupEid);
  const isTrackingOn = useAppSelector(isClientConnectivityEnabled);
  const trackedClients = useAppSelector(getTrackedClientsList);
  const timespan = useAppSelector(timespanState);
  const { policies, idFor } = useUsageLimits();

  const numbers = ssids.map(({ number }) => number);
  const onAir = numbers.map(String);
  const connections = [...onAir, WIRED];
  const accessOf = (record: Parameters<typeof clientAccess>[0]): ClientAccess => {
    const access = clientAccess(record, numbers);
    // Nobody could lift a block on a cable that leads nowhere.
    return gateway ? access : { ...access, ...(isBlockedBy(access[WIRED]) && freeOn(access, [WIRED])) };
  };
  const stored = client && accessOf(client);

  const stepOfPolicy = (policy: string) =>
    stepOf(policies.data?.find(({ groupPolicyId }) => groupPolicyId === policy));
  const limitsOf = (access: ClientAccess = {}) => onAir.map((number) => access[number]).filter(isLimitedBy);
  // Groups of another kind are no step, and must not move those that are to the lowest one.
  const heldStep = (access?: ClientAccess) =>
    limitsOf(access)
      .map(stepOfPolicy)
      .find((step) => step !== undefined);
  const [chosenIndex, setLimitIndex] = useState<number>();
  const limitIndex = chosenIndex ?? heldStep(stored) ?? 0;

  const save = async (_: ClientAccess, changes: Partial<ClientAccess>) => {
    try {
      const { response } = await actions.getBlockedClients();
      // The user has gone to another network.
      if (!response) return;
      const access = { ...accessOf(response[id]), ...changes } as ClientAccess;
      const follows = (policy: string) => policy === '' || stepOfPolicy(policy) !== undefined;
      const limited = onAir.filter((number) => isLimitedBy(access[number]) && follows(access[number]));
      // Whoever only blocks must not undo the limit that somebody else has set meanwhile.
      const isLimitChosen = chosenIndex !== undefined || Object.values(changes).some(isLimitedBy);
      const step = isLimitChosen ? limitIndex : (heldStep(access) ?? limitIndex);
      const custom_policy =
        limited.length > 0 ? { ...access, ...limitOn(limited, await idFor(step)) } : access;
      await actions.setManyPolicies(wirelessEid ?? networkEid ?? '', {
        access: 'custom',
        custom_policy,
        ids: [id],
        blocked_msg: '',
      });
    } finally {
      // What the lists show is of no concern to this screen.
      actions.getClients().catch(() => {});
    }
  };
  const editor = useEditor<ClientAccess>({ stored, reading: policies, save });
  const { draft = {}, edit, canSave } = editor;
  const exit = useEditorExit(editor);

  const name = client ? clientName(client) : '';
  const confirm = () => {
    const { answer, title } = accessQuestion(draft, name, { ssids, gateway });
    showActionSheet([answer], exit.save, { title });
  };
  const onConfirm = useEffectEvent(confirm);
  const onClose = useEffectEvent(exit.close);
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => <CancelButton onPress={() => onClose()} />,
      headerRight: () => <SaveButton disabled={!canSave} onPress={() => onConfirm()} />,
    });
  }, [navigation, canSave]);

  const networkId = useCurrentNetworkId();
  const { mutateAsync: changeAlerts } = useChangeAlertSettings();
  const [isTracking, setIsTracking] = useState(false);
  const isTrackingBusy = useRef(false);
  const setTracked = async (isWanted: boolean) => {
    if (isTrackingBusy.current || !client?.mac) return;
    isTrackingBusy.current = true;
    setIsTracking(true);
    const { mac, description } = client;
    const change = isWanted ? followClient({ mac, name: description || mac }) : unfollowClients([mac]);
    const failure = await changeAlerts({ networkId, change }).then(
      () => undefined,
      (reason: unknown) => ({ reason }),
    );
    if (!isWanted) actions.deleteConnectivityEvents(mac.toUpperCase());
    isTrackingBusy.current = false;
    setIsTracking(false);
    if (failure) await showFailure(failure.reason);
  };

  if (!stored) return <NoClientData timespan={timespan} />;
  const isPending = editor.isPending || isTracking;
  const shownConnections = gateway ? connections : onAir;
  const isAllBlocked = shownConnections.every((connection) => isBlockedBy(draft[connection]));
  const isAllLimited = onAir.every((number) => isLimitedBy(draft[number]));
  const limitPolicy = policyWithStep(policies.data ?? [], limitIndex)?.groupPolicyId ?? '';
  const limitText = getLimitByIndex(limitIndex);
  const blockedOnes = connections.filter((connection) => isBlockedBy(draft[connection]));
  const limitedOnes = onAir.filter((number) => isLimitedBy(draft[number]));

  const setBlocked = (chosen: readonly string[], isBlocked: boolean) =>
    edit(isBlocked ? blockOn(chosen) : freeOn(stored, chosen));
  const setLimited = (chosen: readonly string[], isLimited: boolean) =>
    edit(isLimited ? limitOn(chosen, limitPolicy) : freeOn(stored, chosen));
  return (
    <EditorScreen editor={{ isPending }}>
      <EditableNameHeader
        title={name}
        entity={I18n.t(CLIENT)}
        save={(description) => actions.updateClient({ id, description })}
        testID="CLIENT_NAME"
      />
      {gateway && (
        <View style={styles.section}>
          <View style={styles.heading}>
            <KvoText textStyle="subheading" accessibilityRole="header">
              {track('HEADING')}
            </KvoText>
            <TavrinIcon name="tracked" size="s" color={text.heading.color} />
          </View>
          <SwitchRow
            value={isTrackingOn && trackedClients.some(({ mac }) => mac === client?.mac)}
            onValueChange={setTracked}
            disabled={isPending}
            testID="TRACK_CLIENT"
          >
            {track('SUBHEADING')}
          </SwitchRow>
        </View>
      )}
      {shownConnections.length > 0 && (
        <DropDownRow
          noMargin
          title={block('HEADING')}
          openInitially={connections.some((connection) => isBlockedBy(stored[connection]))}
          testID="BLOCK_CLIENT"
        >
          <KvoText screenStyles={styles.text}>{block('SUBHEADING')}</KvoText>
          {gateway && (
            <SwitchRow
              value={isBlockedBy(draft[WIRED])}
              onValueChange={(isBlocked) => setBlocked([WIRED], isBlocked)}
              disabled={isPending}
              testID="BLOCK_CLIENT.WIRED"
            >
              {gateway.name || gateway.serial}
            </SwitchRow>
          )}
          {ssids.map((ssid) => (
            <SwitchRow
              key={ssid.number}
              value={isBlockedBy(draft[ssid.number])}
              onValueChange={(isBlocked) => setBlocked([String(ssid.number)], isBlocked)}
              disabled={isPending}
              testID={`BLOCK_CLIENT.${ssid.number}`}
            >
              {ssid.name}
            </SwitchRow>
          ))}
          <SelectAllRow
            label={block('SELECT_ALL_CHECKBOX')}
            selected={isAllBlocked}
            onPress={() => setBlocked(isAllBlocked ? blockedOnes : connections, !isAllBlocked)}
            testID="BLOCK_CLIENT.ALL"
          />
        </DropDownRow>
      )}
      {ssids.length > 0 && (
        <View style={styles.nextSection}>
          <DropDownRow
            noMargin
            title={limit('HEADING')}
            openInitially={limitsOf(stored).length > 0}
            testID="THROTTLE_CLIENT"
          >
            <KvoText screenStyles={styles.text}>{limit('SUBHEADING')}</KvoText>
            <View style={styles.slider}>
              <Slider
                aria-label={limit('SUBTITLE')}
                minimumValue={0}
                maximumValue={TRAFFIC_SHAPING_USAGE_INCREMENTS}
                step={1}
                value={limitIndex}
                valueFormatter={getLimitByIndex}
                onValueChange={setLimitIndex}
              />
            </View>
            <KvoText screenStyles={styles.example}>
              {I18n.t(`SET_USAGE.LIMIT_EXAMPLES.STEP_${Math.min(limitIndex, LAST_EXAMPLE)}`, {
                limit: limitText,
              })}
            </KvoText>
            {ssids.map((ssid) => (
              <SwitchRow
                key={ssid.number}
                value={isLimitedBy(draft[ssid.number])}
                onValueChange={(isLimited) => setLimited([String(ssid.number)], isLimited)}
                disabled={isPending}
                testID={`THROTTLE_CLIENT.${ssid.number}`}
              >
                {ssid.name}
              </SwitchRow>
            ))}
            <SelectAllRow
              label={limit('SELECT_ALL_CHECKBOX')}
              selected={isAllLimited}
              onPress={() => {
                if (!isAllLimited) setBlocked(blockedOnes, false);
                setLimited(isAllLimited ? limitedOnes : onAir, !isAllLimited);
              }}
              testID="THROTTLE_CLIENT.ALL"
            />
          </DropDownRow>
        </View>
      )}
    </EditorScreen>
  );
};

const styles = StyleSheet.create({
  section: { marginBottom: SPACING.default },
  nextSection: { marginVertical: SPACING.default },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: SPACING.small,
    marginHorizontal: SPACING.default,
  },
  text: { marginHorizontal: SPACING.default, marginVertical: SPACING.small },
  slider: { marginHorizontal: SPACING.default, marginVertical: SPACING.default },
  example: { textAlign: 'center', marginVertical: SPACING.default },
  row: { paddingHorizontal: SPACING.default },
});

export default BlockClientScreen;
