import { readNow } from '@korrin/api/changes';
import {
  type IdentityPskResponse,
  useCreateIpsksForSsid,
  useDeleteIpskForSsid,
  useIdentityPsk,
  useUpdateIpsksForSsid,
} from '@korrin/api/resources/ssids';
import { ConfigHeader } from '@korrin/components/ConfigHeader';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton } from '@korrin/components/headerButtons';
import { InputRow } from '@korrin/components/InputRow';
import { useScreenNavigation } from '@korrin/components/navigation';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { SwitchRow } from '@korrin/components/switchRows';
import { useAnalytics } from '@korrin/components/useAnalytics';
import { useEditor } from '@korrin/components/useEditor';
import { SPACING } from '@korrin/domain/constants';
import { ask, showActionSheet } from '@korrin/domain/dialogs';
import { errorMessageParser, isSessionEnd } from '@korrin/domain/failures';
import { getLimitByIndex } from '@korrin/domain/shaping';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DatePickerRow } from './DatePickerRow';
import { GroupPolicySlider } from './GroupPolicySlider';
import { stepOf, useUsageLimits } from './usageLimits';

const t = makeTranslator({ scope: 'CONFIGURE_IPSK' });

export interface ConfigureIpskParams {
  ssidNumber: number;
  /** The password to change; a new one is made without it. */
  ipsk?: IdentityPskResponse;
}

interface Draft {
  name: string;
  passphrase: string;
  /** The slider's position. */
  limitIndex: number;
  expiresAt: Date | null;
  isDeleted: boolean;
}

/** The cloud speaks of a key where the screen has a password. */
const tellFailure = async (failure: unknown) => {
  if (isSessionEnd(failure)) return;
  await ask('ERROR', errorMessageParser(failure)?.replace('WPA2-PSK key', 'Passphrase'));
};

/** Gives one person a password of their own, with a limit and an end, and takes it away again. */
export const ConfigureIpskScreen = ({ ssidNumber, ipsk }: ConfigureIpskParams) => {
  const navigation = useScreenNavigation();
  const logEvent = useAnalytics();
  const ssid = { networkId: useCurrentNetworkId(), ssidNumber };
  const { mutateAsync: create } = useCreateIpsksForSsid();
  const { mutateAsync: update } = useUpdateIpsksForSsid();
  const { mutateAsync: remove } = useDeleteIpskForSsid();
  const { policies, idFor } = useUsageLimits();

  // The list may have been read long ago, and the whole record is written back.
  const reading = useIdentityPsk({ ...ssid, identityPskId: ipsk?.id }, { enabled: ipsk !== undefined });
  const held = reading.data ?? ipsk;
  const heldStep = stepOf(policies.data?.find(({ groupPolicyId }) => groupPolicyId === held?.groupPolicyId));
  const stored: Draft = {
    name: held?.name ?? '',
    passphrase: held?.passphrase ?? '',
    limitIndex: heldStep ?? 0,
    expiresAt: held?.expiresAt ? new Date(held.expiresAt) : null,
    isDeleted: false,
  };

  const write = async (draft: Draft, changes: Partial<Draft>) => {
    // Others may have changed it while this screen was open. What the user left alone stays as they made it.
    const current = held && (await readNow(useIdentityPsk, { ...ssid, identityPskId: held.id }));
    const untouched = current ? { expiresAt: null, ...current } : draft;
    const { name, passphrase, expiresAt } = { ...untouched, ...changes };
    // Without the policies nobody knows what the slider's first position stands for.
    const keepsLimit = changes.limitIndex === undefined && (!policies.data || heldStep !== undefined);
    const groupPolicyId = current && keepsLimit ? current.groupPolicyId : await idFor(draft.limitIndex);
    const identityPsk = { name, passphrase, groupPolicyId };
    const end = expiresAt && { expiresAt: expiresAt.toISOString() };
    if (held) {
      const changed = { ...identityPsk, expiresAt: null, ...end };
      await update({ ...ssid, identityPskId: held.id, identityPsk: changed });
    } else await create({ ...ssid, identityPsk: { ...identityPsk, ...end } });
    void logEvent(held ? 'update_ipsk_group' : 'create_ipsk_group', { has_expiration: Boolean(expiresAt) });
  };
  const end = async ({ id }: IdentityPskResponse) => {
    await remove({ ...ssid, identityPskId: id });
    void logEvent('delete_ipsk_group');
  };
  const editor = useEditor<Draft>({
    stored,
    reading: ipsk ? reading : [],
    // A limit that the slider doesn't have is replaced by the one that it shows.
    savesUnchanged: held !== undefined && policies.data !== undefined && heldStep === undefined,
    save: (draft, changes) => (held && draft.isDeleted ? end(held) : write(draft, changes)),
    tellFailure,
  });
  const { draft = stored, edit } = editor;

  const saveAndTell = async () => {
    if (!(await editor.save())) return false;
    await ask(
      t('SUCCESS_ALERT.TITLE'),
      t(ipsk ? 'SUCCESS_ALERT.MESSAGE_UPDATE' : 'SUCCESS_ALERT.MESSAGE_NEW'),
    );
    return true;
  };
  const isComplete = ipsk !== undefined || (draft.name !== '' && draft.passphrase !== '');
  useEditorHeader(
    // A limit that was set elsewhere may be missing among those that were read earlier.
    { ...editor, canSave: editor.canSave && !policies.isFetching && isComplete, save: saveAndTell },
    { LeaveButton: CancelButton, discardsChanges: true },
  );
  const title = `${ipsk ? I18n.t('EDIT') : t('NEW')} ${t('PASSWORD')}`;
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);

  const [isExpiring = draft.expiresAt !== null, setIsExpiring] = useState<boolean>();
  /** Comes back with the switch. */
  const [lastEnd, setLastEnd] = useState(stored.expiresAt);
  const toggle = (isOn: boolean) => {
    setIsExpiring(isOn);
    if (!isOn) setLastEnd(draft.expiresAt);
    edit({ expiresAt: isOn ? lastEnd : null });
  };
  const expireAt = (picked: Date) => {
    const hour = new Date(picked);
    hour.setMinutes(0);
    edit({ expiresAt: hour });
  };

  const askToDelete = () =>
    showActionSheet(
      [t('DELETE_ALERT.TITLE', { name: draft.name })],
      async () => {
        if ((await editor.apply({ isDeleted: true })) && navigation.isFocused()) navigation.goBack();
      },
      { title: t('DELETE_ALERT.MESSAGE'), destructiveButtonIndex: 0 },
    );
  return (
    <EditorScreen editor={{ isPending: editor.isPending || policies.isLoading }}>
      <InputRow
        value={draft.name}
        description={t('NAME.DESCRIPTION')}
        placeholder={t('NAME.PLACEHOLDER')}
        onChangeText={(name) => edit({ name })}
      >
        {t('NAME.LABEL')}
      </InputRow>
      <InputRow
        value={draft.passphrase}
        description={t('PASSPHRASE.DESCRIPTION')}
        placeholder={t('PASSPHRASE.PLACEHOLDER')}
        secureTextEntry
        revealable
        onChangeText={(passphrase) => edit({ passphrase })}
      >
        {t('PASSPHRASE.LABEL')}
      </InputRow>
      <GroupPolicySlider
        limitIndex={draft.limitIndex}
        limitSpeed={getLimitByIndex(draft.limitIndex)}
        onValueChange={(limitIndex) => edit({ limitIndex })}
      />
      <ConfigHeader title={t('EXPIRATION.TITLE')} description={t('EXPIRATION.DESCRIPTION')} />
      <SwitchRow value={isExpiring} onValueChange={toggle} subtitle={t('EXPIRATION.TOGGLE_SUBTITLE')}>
        {t('EXPIRATION.TOGGLE_TITLE')}
      </SwitchRow>
      <View style={styles.end}>
        {isExpiring && <DatePickerRow expiresAt={draft.expiresAt} onConfirm={expireAt} />}
      </View>
      {ipsk && (
        <>
          <ConfigHeader title={t('DELETE.TITLE')} description={t('DELETE.DESCRIPTION')} />
          <RoundedButton
            buttonType={ButtonType.destructive}
            containerStyles={styles.button}
            onPress={askToDelete}
          >
            {t('DELETE.BUTTON')}
          </RoundedButton>
        </>
      )}
    </EditorScreen>
  );
};

const styles = StyleSheet.create({
  /** The switch moves nothing below it. */
  end: { minHeight: 48, justifyContent: 'center', marginHorizontal: SPACING.default },
  button: { margin: SPACING.default },
});

export default ConfigureIpskScreen;
