/*
 * Shows the technical settings of the SSID from useSSIDContext and saves the ones that can be
 * changed in place. Mode, radio and WPA rows navigate to their own screens by SSID number, while
 * the broadcast and VLAN rows open bottom sheets through refs. The two toggles and the VLAN sheet
 * all save through one task, `saving`, which passes a change callback to useChangeSsid. That
 * callback has faultOf compare the wanted changes with the SSID it is handed, and throws the error
 * text if they don't fit.
 */
import { useDevices } from '@korrin/api/resources/devices';
import { type Ssid, useChangeSsid } from '@korrin/api/resources/ssids';
import { useNewerNavigation } from '@korrin/components/navigation';
import { useTask } from '@korrin/components/useTask';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Button } from '@korrin/design/Button';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Toggle } from '@korrin/design/Toggle';
import { IP_ASSIGNMENT, validateVlanId } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useRef, useState } from 'react';
import { BroadcastingBottomSheet } from './BroadcastingBottomSheet';
import { EntrySheet } from './EntrySheet';
import { LearnMoreRow } from './LearnMoreRow';
import { useSSIDContext } from './ssidContext';

const t = makeTranslator({ scope: 'SSID_SCREEN.TABS.SETTINGS' });

const gear = <Icon name="Gear" size={22} />;

const useBroadcastText = (ssid?: Ssid) => {
  // Hooks must run in the same order on each render, so the devices are read before the early
  // return below. Until they arrive the list is empty and the count is 0.
  const { data: devices = [] } = useDevices({
    organizationId: useCurrentOrganizationId(),
    networkId: useCurrentNetworkId(),
  });
  if (ssid?.availableOnAllAps) return t('BROADCAST.ALL_AVAILABLE');
  // Counts wireless devices that share at least one tag with the SSID. With availabilityTags
  // ['outdoor', 'roof'], a device tagged with both counts once and one tagged ['indoor'] doesn't
  // count.
  const numberOfAPs = devices.filter(
    ({ productType, tags }) =>
      productType === 'wireless' && ssid?.availabilityTags?.some((tag) => tags.includes(tag)),
  ).length;
  // A count of 0 takes the ONE_AP text too, with 0 as its number.
  return t(numberOfAPs > 1 ? 'BROADCAST.MANY_AP' : 'BROADCAST.ONE_AP', { numberOfAPs });
};

/** Returns an error text if a change needs the other mode (NAT or bridge), or would let guests reach each other. */
const faultOf = ({ useVlanTagging, c2cEnabled }: Partial<Ssid>, held: Ssid): string | undefined => {
  // The mode comes from `held`, not from the changes, because the callers here never change the
  // mode together with these fields. Turning either setting off passes in both modes.
  const isNAT = held.ipAssignmentMode === IP_ASSIGNMENT.NAT;
  if (useVlanTagging && isNAT) return I18n.t('MUST_BE_IN_BRIDGE_ERROR');
  if (c2cEnabled && held.isGuestNetwork) return t('DEVICES_COMMUNICATION.DESCRIPTION');
  return c2cEnabled && !isNAT ? I18n.t('MUST_BE_IN_NAT_ERROR') : undefined;
};

/** The technical settings of a Wi-Fi network. */
export const SettingsTab = () => {
  const { ssid } = useSSIDContext();
  const ssidNumber = ssid?.number;
  const networkId = useCurrentNetworkId();
  const { navigate } = useNewerNavigation();
  const broadcastSheet = useRef<BottomSheetMethods>(null);
  const vlanSheet = useRef<BottomSheetMethods>(null);
  const broadcast = useBroadcastText(ssid);
  const { mutateAsync } = useChangeSsid();

  const storedVlan = ssid?.defaultVlanId?.toString();
  /** `undefined` as long as the field shows the stored id. */
  const [typedVlan, setTypedVlan] = useState<string>();
  // `??` falls back on undefined only, so a field the user has emptied stays empty. With 20
  // stored, undefined shows "20" and '' shows ''.
  const vlan = typedVlan ?? storedVlan ?? '';

  // Shared by both toggles and the VLAN sheet, so `isPending` is also true in the sheet while a
  // toggle is being saved.
  const saving = useTask(async (changes: Partial<Ssid>) => {
    if (!ssid) throw new Error(I18n.t('SERVER_ERROR_TEXT'));
    await mutateAsync({
      networkId,
      ssidNumber,
      change: (held) => {
        // Checked inside the callback, against the SSID passed to it, since the one on the screen
        // may differ by then.
        const fault = faultOf(changes, held);
        if (fault) throw new Error(fault);
        return changes;
      },
    });
    // Reached only after the save succeeded, so a failed one leaves the sheet open with the typed
    // id. After a toggle it has no open sheet to close.
    vlanSheet.current?.dismiss();
  });
  // Saves the id and turns tagging on in one change, so faultOf refuses an id in NAT mode. The
  // typed text is dropped only after success, and the field then shows the stored id again.
  const saveVlan = async () => {
    const isSaved = await saving.run({ useVlanTagging: true, defaultVlanId: Number(vlan) });
    if (isSaved) setTypedVlan(undefined);
  };
  // The broadcast sheet is mounted once the SSID is known; before that its ref is null and a press
  // does nothing. Validation gets the VLAN text only if it is all digits: "12" is passed on, while
  // "12a" and an empty field become undefined.
  return (
    <Screen addDefaultPadding>
      <List>
        <List.Item
          title={t('WIRELESS_MODE.TITLE')}
          value={ssid?.ipAssignmentMode}
          leftAccessory={gear}
          onPress={() => ssid && navigate('WirelessMode', { ssidNumber: ssid.number })}
        />
        <List.Item
          title={t('RADIO_SETTINGS.TITLE')}
          value={ssid?.bandSelection}
          leftAccessory={gear}
          onPress={() => ssid && navigate('RadioSettings', { ssidNumber: ssid.number })}
        />
        <List.Item
          title={t('WPA_SETTINGS.TITLE')}
          value={ssid?.wpaEncryptionMode}
          leftAccessory={gear}
          onPress={() => ssid && navigate('WPASettings', { ssidNumber: ssid.number })}
        />
      </List>
      <List>
        <List.Item
          title={t('BROADCAST.TITLE')}
          value={broadcast}
          leftAccessory={gear}
          onPress={() => broadcastSheet.current?.present()}
        />
      </List>
      <List>
        <List.Item
          title={t('VLAN_TAGGING.TITLE')}
          description={t('VLAN_TAGGING.DESCRIPTION')}
          leftAccessory={gear}
          rightAccessory={
            <Toggle
              checked={ssid?.useVlanTagging}
              onValueChange={() => void saving.run({ useVlanTagging: !ssid?.useVlanTagging })}
            />
          }
        />
        <List.Item
          title={storedVlan ?? 'Not Added'}
          rightAccessory={
            <Button.Icon
              icon="Pencil"
              aria-label={`${I18n.t('EDIT')} VLAN ID`}
              onPress={() => vlanSheet.current?.present()}
            />
          }
        />
      </List>
      <List>
        <List.Item
          title={t('DEVICES_COMMUNICATION.TITLE')}
          description={t('DEVICES_COMMUNICATION.DESCRIPTION')}
          leftAccessory={gear}
          rightAccessory={
            <Toggle
              checked={ssid?.c2cEnabled}
              onValueChange={() => void saving.run({ c2cEnabled: !ssid?.c2cEnabled })}
            />
          }
        />
        <LearnMoreRow topic="natIsolation" />
      </List>
      {ssid && <BroadcastingBottomSheet ref={broadcastSheet} ssid={ssid} />}
      <EntrySheet
        ref={vlanSheet}
        title="VLAN ID"
        placeholder={I18n.t('VLAN_TAGGING.VLAN_ID.PLACEHOLDER')}
        inputMode="numeric"
        entry={vlan}
        onChange={setTypedVlan}
        fault={validateVlanId(/^\d+$/.test(vlan) ? vlan : undefined)}
        onCancel={() => vlanSheet.current?.dismiss()}
        onReset={() => setTypedVlan(undefined)}
        onSave={saveVlan}
        isSaving={saving.isPending}
      />
    </Screen>
  );
};
