/*
 * Edits how clients join one SSID, as a draft that reaches `setSsid` only on saving. The held SSID
 * supplies the stored values, while a separate reading of the access points decides if identity
 * PSKs can be chosen. Saving takes two stages: `checkAndSave` looks at the draft and explains a
 * fault in a dialog, then the editor's `save` compares the SSID as it is now with the one on the
 * screen before it writes. If identity PSKs turn out to be unsupported while they are selected, an
 * effect puts the draft back to the stored mode and shows a warning.
 */
import { readNow } from '@korrin/api/changes';
import { refuseUnseenAccess, type SSIDAuthMode, useIdentityPsks, useSsid } from '@korrin/api/resources/ssids';
import { ConfigHeader } from '@korrin/components/ConfigHeader';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton } from '@korrin/components/headerButtons';
import { IconBanner } from '@korrin/components/IconBanner';
import { RadioSelectionRow } from '@korrin/components/RadioSelectionRow';
import { UnderlinedTextInput } from '@korrin/components/UnderlinedTextInput';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { SPACING } from '@korrin/domain/constants';
import { ask } from '@korrin/domain/dialogs';
import { ProductType } from '@korrin/domain/networks';
import { supportsIpsk, validatePSK } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { productTypeDevicesSelector } from '@korrin/store/selectors/devices';
import type { SlimSsid } from '@korrin/store/selectors/ssids';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';
import { EditableSsidNameHeader } from './EditableSsidNameHeader';
import { IdentityPskList } from './IdentityPskList';
import { assertIdentityPsk, IDENTITY_PSK } from './identityPsks';
import { useHeldSsid } from './useHeldSsid';

const t = makeTranslator({ scope: 'SSID_CONFIGURATION.ACCESS_CONTROL.PASSWORD' });

const OPEN = 'open';
/**
 * This is the value of the authentication mode. The draft's `psk` field, in contrast, holds the
 * password itself.
 */
const PASSWORD = 'psk';

/**
 * The mode and the password are edited separately, so a typed password outlives a switch to
 * another mode and back.
 */
interface Draft {
  authMode: SSIDAuthMode;
  psk: string;
}

/** Checks if all access points that broadcast the network support identity PSKs, which are passwords for single users. */
const useIpskSupport = (networkId: string, ssid?: SlimSsid) => {
  const { loadNodes } = useActions();
  const accessPoints = useAppSelector((state) => productTypeDevicesSelector(state, ProductType.wireless));
  // Access points with this tag broadcast the Wi-Fi network. Further tags, which come from the console, are ignored.
  const tag = ssid?.availabilityTags?.[0];
  // With the tags ['lobby', 'bar'], only access points tagged 'lobby' are checked, unless the SSID
  // is available on all of them. An SSID with neither a tag nor that flag passes an empty list, as
  // does one that isn't held yet.
  const isSupported = supportsIpsk(
    accessPoints.filter(({ tags }) => ssid?.availableOnAllAps || (tag !== undefined && tags?.includes(tag))),
  );
  // Before identity PSKs are refused as unsupported, the devices are loaded again.
  const { isSuccess, isFetching } = useReading(() => loadNodes(networkId), networkId, isSupported);
  // Needs a successful load and a held SSID before it says "unsupported". If the load fails, the
  // result stays false, so the option isn't faded and can still be selected.
  return { isUnsupported: isSuccess && ssid !== undefined && !isSupported, isFetching };
};

/** Selects how users join a Wi-Fi network: without a password, with a shared password, or each with their own. */
export const SSIDPasswordScreen = ({ ssidNumber }: { ssidNumber: number }) => {
  const { getSsids, setSsid } = useActions();
  const networkId = useRequiredNetworkId('SSIDPasswordScreen');
  const ssid = useHeldSsid(ssidNumber);
  const ipsks = useIdentityPsks({ networkId, ssidNumber });
  const { isUnsupported, isFetching } = useIpskSupport(networkId, ssid);
  const [warning, setWarning] = useState('');
  // There is nothing stored until the SSID is held. An SSID without a mode is edited as open.
  const editor = useEditor<Draft>({
    stored: ssid && { authMode: ssid.authMode ?? OPEN, psk: ssid.psk ?? '' },
    reading: useReading(() => getSsids(networkId), networkId, ssid !== undefined),
    // The order matters: each check is awaited before `setSsid`, so one that throws ends the save
    // with nothing written.
    save: async ({ authMode, psk }, changes) => {
      // Saves nothing without a change. The password on the screen may be outdated, and saving it would lock out all clients.
      if (Object.keys(changes).length === 0) return;
      // `faultOf` judges the list of identity PSKs that the screen has loaded. This check runs at
      // the moment of saving, when that list may be out of date.
      if (authMode === IDENTITY_PSK) await assertIdentityPsk({ networkId, ssidNumber });
      // The password and the encryption go along only in the shared password mode. For an open
      // network the spread adds nothing, and `wanted` is just { authMode: 'open' }.
      const wanted = { authMode, ...(authMode === PASSWORD && { psk, encryptionMode: 'wpa' as const }) };
      // `held` is the SSID as read now, and `ssid` is what the screen shows. Both are needed to
      // notice a change that the user hasn't seen.
      const held = await readNow(useSsid, { networkId, ssidNumber });
      try {
        refuseUnseenAccess(held, ssid, wanted);
      } catch (reason) {
        // Loads the SSIDs again before the refusal is passed on, so that the user decides anew
        // from present values. If this load fails too, its error is thrown in place of `reason`.
        await getSsids(networkId);
        throw reason;
      }
      await setSsid(networkId, { number: ssidNumber, ...wanted });
    },
    savesUnchanged: true,
  });
  const { draft, edit } = editor;

  // Returns the title and the message for the dialog, or `undefined` if the draft may be saved.
  const faultOf = ({ authMode, psk }: Draft): [title: string, message: string] | undefined => {
    // A password that was set elsewhere may be the key itself, which is longer than `validatePSK` allows.
    const isKept = psk !== '' && psk === ssid?.psk;
    // Only the shared password mode validates the text, so a half-typed password doesn't stop a
    // user from switching to another mode.
    const fault = authMode === PASSWORD && !isKept && validatePSK(psk);
    if (fault) return [t('CONFIG.PASSWORD_INVALID'), fault];
    // A list that isn't loaded counts like an empty one: without `data` the length is `undefined`,
    // and `!undefined` is as true as `!0`.
    return authMode === IDENTITY_PSK && !ipsks.data?.length
      ? [t('CONFIG.CONFIG_INVALID'), t('CONFIG.IPSK.NO_IPSKS')]
      : undefined;
  };
  // Resolves to false after the dialog, without having called the editor's `save`. Without a draft
  // there is nothing to check, and the editor decides.
  const checkAndSave = async () => {
    const fault = draft && faultOf(draft);
    if (!fault) return editor.save();
    await ask(...fault);
    return false;
  };
  // The spread has to come first, so that `checkAndSave` replaces the editor's own `save`. The
  // password field's done key calls the returned `finish`, too.
  const finish = useEditorHeader({ ...editor, save: checkAndSave }, { LeaveButton: CancelButton });

  const warn = () => setWarning(t('CONFIG.IPSK.INVALID_BROADCAST'));
  const isImpossible = isUnsupported && draft?.authMode === IDENTITY_PSK;
  // As an effect event it reads the latest `ssid` and `edit` without being a dependency of the
  // effect below.
  const leaveIdentityPsk = useEffectEvent(() => {
    warn();
    // Not to "open": a user who presses Save without having chosen that would let everybody in.
    edit({ authMode: ssid?.authMode });
  });
  // Runs when `isImpossible` changes, not on each render. If the stored mode is itself the
  // identity PSK, the draft stays there and the value stays true, so the effect doesn't repeat.
  useEffect(() => {
    if (isImpossible) leaveIdentityPsk();
  }, [isImpossible]);

  // A refused choice only shows the warning and leaves the draft as it was.
  const select = (authMode: SSIDAuthMode) => {
    // The network's present mode can always be chosen again.
    if (authMode === IDENTITY_PSK && isUnsupported && ssid?.authMode !== IDENTITY_PSK) warn();
    else edit({ authMode });
  };
  const passwordField = () => (
    <UnderlinedTextInput
      value={draft?.psk}
      onChangeText={(psk) => edit({ psk })}
      placeholder={t('CONFIG.PASSWORD_PLACEHOLDER')}
      accessibilityLabel={t('CONFIG.PASSWORD_LABEL')}
      secureTextEntry
      revealable
      showClearButton
      autoCapitalize="none"
      autoCorrect={false}
      returnKeyType="done"
      onSubmitEditing={finish}
    />
  );
  return (
    <EditorScreen editor={{ isPending: editor.isPending || isFetching }}>
      <EditableSsidNameHeader title={ssid?.name} enabled={ssid?.enabled} />
      <ConfigHeader title={t('TITLE')} description={t('SUBTITLE')} />
      {warning !== '' && (
        <IconBanner bannerType="warning" alertText={warning.trim()} screenStyles={styles.banner} />
      )}
      <RadioSelectionRow<SSIDAuthMode>
        selectedValue={draft?.authMode}
        onSelect={select}
        options={[
          { value: OPEN, label: t('CONFIG.OPEN_LABEL') },
          {
            value: PASSWORD,
            label: t('CONFIG.PASSWORD_LABEL'),
            textInputComponent: draft?.authMode === PASSWORD ? passwordField : undefined,
          },
          {
            value: IDENTITY_PSK,
            label: t('CONFIG.IPSK.LABEL'),
            isFaded: isUnsupported,
            textInputComponent:
              draft?.authMode === IDENTITY_PSK && !isUnsupported
                ? () => <IdentityPskList ssidNumber={ssidNumber} reading={ipsks} />
                : undefined,
          },
        ]}
      />
    </EditorScreen>
  );
};

const styles = StyleSheet.create({ banner: { marginHorizontal: SPACING.default } });

export default SSIDPasswordScreen;
