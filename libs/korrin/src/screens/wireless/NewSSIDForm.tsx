/*
 * Supplies the state and the input fields for creating a Wi-Fi network. `useNewSSID` builds an
 * editor around a locally held starting value, and `NewSSIDForm` shows that editor's draft and
 * reports typing through `edit`. Saving dispatches `createSSID` and then makes the saved draft the
 * stored value. The form doesn't save by itself: the caller passes it the editor and decides what
 * `onSubmit` does.
 */
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { InputRow } from '@korrin/components/InputRow';
import { KvoText } from '@korrin/components/KvoText';
import type { KvoTextInputHandle } from '@korrin/components/KvoTextInput';
import { type Editor, useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { SPACING } from '@korrin/domain/constants';
import { generateSSIDName } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { currentOrganization } from '@korrin/store/selectors/organizations';
import { configuredSSIDsSelector } from '@korrin/store/selectors/ssids';
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { createSSID } from './createSSID';

const t = makeTranslator({ scope: 'CREATE_SSID' });

export interface NewSSID {
  name: string;
  /** Empty for an open network. */
  psk: string;
  /**
   * `NewSSIDForm` has no field for this, so it stays at its initial `false` unless the owner of
   * the editor changes it.
   */
  isGuestNetwork: boolean;
}

/** Edits the data of a new Wi-Fi network. Saving creates the network. */
export const useNewSSID = ({ isGuided = false } = {}): Editor<NewSSID> => {
  const dispatch = useAppDispatch();
  const { loadNodesAndStatuses, getSsids } = useActions();
  const networkId = useRequiredNetworkId('CreateSSID');
  const organizationName = useAppSelector(currentOrganization).name ?? '';
  // Used to skip the request for the SSIDs when some configured ones are already in the store.
  const hasSsids = useAppSelector(configuredSSIDsSelector).length > 0;
  // The initializer runs once, on mount. The generated name therefore stays the same across
  // renders, and isn't generated again if the organization's name arrives later.
  const [stored, setStored] = useState<NewSSID>(() => ({
    name: generateSSIDName(organizationName),
    psk: '',
    isGuestNetwork: false,
  }));
  // The nodes are requested in each case, the SSIDs just when the flow isn't guided and none are
  // configured in the store: a guided flow makes one request, an unguided one with an empty store
  // makes two. `savesUnchanged` matters because a user may accept the generated name and leave the
  // password empty, so the draft still equals `stored`.
  return useEditor({
    stored,
    // The form also works if these requests fail.
    reading: useReading(
      () =>
        Promise.allSettled([
          loadNodesAndStatuses(networkId),
          ...(isGuided || hasSsids ? [] : [getSsids(networkId)]),
        ]),
      networkId,
    ),
    // `setStored` has to follow the awaited dispatch. If creation rejects, `stored` keeps its old
    // value and the typed draft still counts as different from it.
    save: async (draft) => {
      await dispatch(createSSID(draft.name, draft.psk, draft.isGuestNetwork));
      setStored(draft);
    },
    savesUnchanged: true,
  });
};

interface NewSSIDFormProps {
  editor: Editor<NewSSID>;
  /** Called when the user presses the keyboard's "go" key in the last field. */
  onSubmit: () => void;
}

/** The name and the password of a new Wi-Fi network. */
export const NewSSIDForm = ({ editor: { draft, edit }, onSubmit }: NewSSIDFormProps) => {
  // Lets the "next" key of the name field move the focus to the password field. The optional call
  // does nothing if that field isn't mounted.
  const passwordField = useRef<KvoTextInputHandle>(null);
  return (
    <>
      <DefaultHeader title={t('TITLE')} />
      <InputRow
        value={draft?.name}
        placeholder={t('NAME.PLACEHOLDER')}
        returnKeyType="next"
        onChangeText={(name) => edit({ name })}
        onSubmitEditing={() => passwordField.current?.focus()}
      >
        {t('NAME.TITLE')}
      </InputRow>
      <InputRow
        ref={passwordField}
        value={draft?.psk}
        placeholder={t('PASSWORD.PLACEHOLDER')}
        secureTextEntry
        revealable
        autoComplete="new-password"
        returnKeyType="go"
        onChangeText={(psk) => edit({ psk })}
        onSubmitEditing={onSubmit}
      >
        {t('PASSWORD.TITLE')}
      </InputRow>
      <KvoText textStyle="smallSecondary" screenStyles={styles.note}>
        {t('PASSWORD.SUBTITLE')}
      </KvoText>
    </>
  );
};

const styles = StyleSheet.create({ note: { margin: SPACING.default, marginTop: SPACING.small } });
