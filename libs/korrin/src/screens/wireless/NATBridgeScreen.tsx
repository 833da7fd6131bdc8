/*
 * Offers bridge and NAT mode as radio options, plus a switch for client isolation, and hands each
 * choice straight to `editor.apply`. The current values come from the store, `getSsids` loads them
 * and `setSsid` writes them. Both controls are bound to the stored values instead of the editor's
 * draft, so they move when the store changes, not when they are pressed. Guest networks can't
 * select bridge mode or change the switch.
 */
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { RadioSelectionList } from '@korrin/components/RadioSelectionList';
import { SwitchRow } from '@korrin/components/switchRows';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { SPACING } from '@korrin/domain/constants';
import { IP_ASSIGNMENT } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { unfilteredSsidsByIdSelector } from '@korrin/store/selectors/ssids';
import { useLayoutEffect } from 'react';
import { StyleSheet } from 'react-native';

const t = makeTranslator({ scope: 'NAT_BRIDGE' });
const isolation = makeTranslator({ scope: 'CLIENT_ISOLATION' });

/** Selects where the clients of a Wi-Fi network get their IP addresses: from the site's own network or the access points. */
const NATBridgeScreen = ({ ssidNumber, ssidName }: { ssidNumber: number; ssidName?: string }) => {
  const navigation = useCloseButton({ side: 'headerLeft' });
  const { getSsids, setSsid, setWarnInvalidBridgeMode } = useActions();
  const networkId = useRequiredNetworkId('NATBridge');
  const ssid = useAppSelector(unfilteredSsidsByIdSelector)[ssidNumber];
  // While the network isn't in the store, the mode is undefined and `isGuestNetwork` is false. No
  // radio option is selected then, and the switch is disabled because an undefined mode isn't NAT.
  const { ipAssignmentMode, c2cEnabled, isGuestNetwork = false } = ssid ?? {};
  const editor = useEditor({
    stored: ssid && { ipAssignmentMode, c2cEnabled },
    reading: useReading(() => getSsids(networkId), networkId, ssid !== undefined),
    // Sends `changes` with the network's number and leaves out the draft in the first argument.
    // The warning flag is set after the write has succeeded: if `setSsid` rejects, that line isn't
    // reached. It is set after a change of the isolation switch too, not just after a change of
    // mode.
    save: async (_, changes) => {
      await setSsid(networkId, { number: ssidNumber, ...changes });
      setWarnInvalidBridgeMode(true);
    },
  });
  // Runs again when the name changes, for instance after a rename, and sets the title before the
  // screen is painted.
  useLayoutEffect(() => navigation.setOptions({ title: ssidName }), [navigation, ssidName]);

  // The switch needs both conditions: a normal network in NAT mode can change it, while the same
  // network in bridge mode, or a guest network in either mode, sees it disabled.
  return (
    <EditorScreen editor={editor}>
      <DefaultHeader title={t('TITLE')} description={t('SUBTITLE')} />
      <RadioSelectionList
        screenStyles={styles.options}
        // Shows the saved mode, not the chosen one. A change disconnects clients, so it must not look done before it is.
        selectedValue={ipAssignmentMode}
        onSelect={(mode) => void editor.apply({ ipAssignmentMode: mode })}
        options={[
          {
            value: IP_ASSIGNMENT.BRIDGE,
            label: t('BRIDGE.TITLE'),
            sublabel: t(isGuestNetwork ? 'BRIDGE.GUEST.SUBTITLE' : 'BRIDGE.SUBTITLE'),
            context: 'bridgeVsNATMode',
            disabled: isGuestNetwork,
          },
          {
            value: IP_ASSIGNMENT.NAT,
            label: t('NAT.TITLE'),
            sublabel: t(isGuestNetwork ? 'NAT.GUEST.SUBTITLE' : 'NAT.SUBTITLE'),
          },
        ]}
      />
      <SwitchRow
        value={c2cEnabled}
        disabled={isGuestNetwork || ipAssignmentMode !== IP_ASSIGNMENT.NAT}
        context="natIsolation"
        subtitle={isolation('DESCRIPTION')}
        onValueChange={(isAllowed) => void editor.apply({ c2cEnabled: isAllowed })}
      >
        {isolation('SWITCH')}
      </SwitchRow>
    </EditorScreen>
  );
};

const styles = StyleSheet.create({ options: { marginHorizontal: SPACING.default } });

export default NATBridgeScreen;
