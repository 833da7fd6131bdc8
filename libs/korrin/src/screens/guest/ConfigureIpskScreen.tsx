import { readNow } from '@korrin/api/changes';
import {
  type IdentityPskResponse,
  refuseDeletedSsid,
  useChangeIdentityPsk,
  useCreateIpsksForSsid,
  useDeleteIpskForSsid,
  useIdentityPsk,
  useIdentityPsks,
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
import { useTask } from '@korrin/components/useTask';
import { SPACING } from '@korrin/domain/constants';
import { ask, showActionSheet } from '@korrin/domain/dialogs';
import { errorMessageParser, isSessionEnd } from '@korrin/domain/failures';
import { getLimitByIndex } from '@korrin/domain/shaping';
import { validatePSK } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { canDeleteIdentityPsk } from '../wireless/identityPsks';
import { DatePickerRow } from './DatePickerRow';
import { GroupPolicySlider } from './GroupPolicySlider';
import { stepOf, useUsageLimits } from './usageLimits';

const t = makeTranslator({ scope: 'CONFIGURE_IPSK' });

export interface ConfigureIpskParams {
  ssidNumber: number;
  /** The password to change; `undefined` for a new one. */
  ipsk?: IdentityPskResponse;
}

interface Draft {
  name: string;
  passphrase: string;
  /** The slider's position. */
  limitIndex: number;
  expiresAt: Date | null;
}

/** The cloud's error texts say "WPA2-PSK key" for what this screen calls a passphrase. */
const tellFailure = async (failure: unknown) => {
  if (isSessionEnd(failure)) return;
  await ask('ERROR', errorMessageParser(failure)?.replace('WPA2-PSK key', 'Passphrase'));
};

/** Rounds a time down to the full hour. If that hour has passed, rounds up, so that the password doesn't expire at once. */
const onTheHour = (date: Date): Date => {
  const hour = new Date(date);
  hour.setMinutes(0, 0, 0);
  if (hour <= new Date()) hour.setHours(hour.getHours() + 1);
  return hour;
};

/** The expiry time that the form proposes when the user turns the expiry on. */
const inAWeek = (): Date => {
  const date = onTheHour(new Date());
  date.setDate(date.getDate() + 7);
  return date;
};

/** Creates, changes or deletes a personal Wi-Fi password, with a speed limit and an expiry time. */
export const ConfigureIpskScreen = ({ ssidNumber, ipsk }: ConfigureIpskParams) => {
  const navigation = useScreenNavigation();
  const logEvent = useAnalytics();
  const ssid = { networkId: useCurrentNetworkId(), ssidNumber };
  const { mutateAsync: create } = useCreateIpsksForSsid();
  const { mutateAsync: update } = useChangeIdentityPsk();
  const { mutateAsync: remove } = useDeleteIpskForSsid();
  const { policies, idFor } = useUsageLimits();

  // Loads the password again, since the list that `ipsk` comes from may be outdated.
  const reading = useIdentityPsk({ ...ssid, identityPskId: ipsk?.id }, { enabled: ipsk !== undefined });
  const held = reading.data ?? ipsk;
  const heldStep = stepOf(policies.data?.find(({ groupPolicyId }) => groupPolicyId === held?.groupPolicyId));
  const stored: Draft = {
    name: held?.name ?? '',
    passphrase: held?.passphrase ?? '',
    limitIndex: heldStep ?? 0,
    expiresAt: held?.expiresAt ? new Date(held.expiresAt) : null,
  };

  const make = async (draft: Draft) => {
    const { name, passphrase, expiresAt } = draft;
    const groupPolicyId = await idFor(draft.limitIndex);
    const end = expiresAt && { expiresAt: expiresAt.toISOString() };
    const identityPsk = { name, passphrase, groupPolicyId, ...end };
    // If an earlier press of Save has created the password and only the response was lost, the password is updated, because the
    // user may have changed its limit or expiry time meanwhile.
    const others = await readNow(useIdentityPsks, ssid);
    const made = others.find((other) => other.name === name && other.passphrase === passphrase);
    if (!made) await create({ ...ssid, identityPsk });
    else {
      const change = () => ({ expiresAt: null, ...identityPsk });
      await update({ ...ssid, identityPskId: made.id, change });
    }
  };
  const change = async (identityPskId: string, draft: Draft, changes: Partial<Draft>) => {
    // Without the policies, the slider can't show the stored limit. Then the limit is kept unless the user moves the slider.
    const keepsLimit = changes.limitIndex === undefined && (!policies.data || heldStep !== undefined);
    const limit = !keepsLimit && { groupPolicyId: await idFor(draft.limitIndex) };
    await update({
      ...ssid,
      identityPskId,
      // Another administrator may have changed the password meanwhile, so the user's changes are applied to its current fields.
      change: (current) => {
        const { name, passphrase, expiresAt } = { ...current, ...changes };
        const end = expiresAt ? new Date(expiresAt).toISOString() : null;
        return { name, passphrase, groupPolicyId: current.groupPolicyId, expiresAt: end, ...limit };
      },
    });
  };
  const editor = useEditor<Draft>({
    stored,
    reading: ipsk ? reading : [],
    // If the slider can't show the stored limit, saving replaces that limit with the one that is shown.
    savesUnchanged: held !== undefined && policies.data !== undefined && heldStep === undefined,
    check: ({ passphrase }) => (passphrase === stored.passphrase ? undefined : validatePSK(passphrase)),
    save: async (draft, changes) => {
      await refuseDeletedSsid(ssid);
      await (held ? change(held.id, draft, changes) : make(draft));
      const name = held ? 'update_ipsk_group' : 'create_ipsk_group';
      void logEvent(name, { has_expiration: draft.expiresAt !== null });
    },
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
    // Wait until the policies are read again, because the cached ones may not include a limit that was set elsewhere.
    { ...editor, canSave: editor.canSave && !policies.isFetching && isComplete, save: saveAndTell },
    { LeaveButton: CancelButton, discardsChanges: true },
  );
  const title = `${ipsk ? I18n.t('EDIT') : t('NEW')} ${t('PASSWORD')}`;
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);

  /** The expiry time before the user turned the expiry off. Turning the expiry on shows it again, unless it has passed. */
  const [lastEnd, setLastEnd] = useState(stored.expiresAt);
  const toggle = (isOn: boolean) => {
    if (!isOn) setLastEnd(draft.expiresAt);
    const isAhead = lastEnd !== null && lastEnd > new Date();
    edit({ expiresAt: isOn ? (isAhead ? lastEnd : inAWeek()) : null });
  };

  const deletion = useTask(async () => {
    if (!ipsk) return;
    // If only the response to an earlier deletion was lost, the password is already deleted.
    if (await canDeleteIdentityPsk(ssid, ipsk.id)) await remove({ ...ssid, identityPskId: ipsk.id });
    void logEvent('delete_ipsk_group');
    if (navigation.isFocused()) navigation.goBack();
  }, tellFailure);
  const askToDelete = () =>
    showActionSheet([t('DELETE_ALERT.TITLE', { name: draft.name })], () => deletion.run(), {
      title: t('DELETE_ALERT.MESSAGE'),
      destructiveButtonIndex: 0,
    });
  return (
    <EditorScreen editor={{ isPending: editor.isPending || deletion.isPending || policies.isLoading }}>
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
      <SwitchRow
        value={draft.expiresAt !== null}
        onValueChange={toggle}
        subtitle={t('EXPIRATION.TOGGLE_SUBTITLE')}
      >
        {t('EXPIRATION.TOGGLE_TITLE')}
      </SwitchRow>
      <View style={styles.end}>
        {draft.expiresAt && (
          <DatePickerRow
            expiresAt={draft.expiresAt}
            onConfirm={(picked) => edit({ expiresAt: onTheHour(picked) })}
          />
        )}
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
  /** Keeps its height while the date is hidden, so that nothing below jumps. */
  end: { minHeight: 48, justifyContent: 'center', marginHorizontal: SPACING.default },
  button: { margin: SPACING.default },
});

export default ConfigureIpskScreen;
