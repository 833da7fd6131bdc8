import { type Work, workFor } from '@korrin/api/belonging';
import { inTurn, readNow } from '@korrin/api/changes';
import { refreshAfter } from '@korrin/api/queries';
import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { type Ssid, useSsids, useUpdateSsid } from '@korrin/api/resources/ssids';
import { ChoiceField } from '@korrin/components/newer/ChoiceField';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { useEditor } from '@korrin/components/useEditor';
import { Box } from '@korrin/design/Box';
import { Form } from '@korrin/design/form';
import { List } from '@korrin/design/List';
import { Loader } from '@korrin/design/Loader';
import { Screen } from '@korrin/design/Screen';
import { Status } from '@korrin/design/Status';
import { ask } from '@korrin/domain/dialogs';
import { afterExitQuestions, isBeingAsked, isLeaving } from '@korrin/domain/exitQuestions';
import { isSameContent } from '@korrin/domain/sameContent';
import { getSSIDtoAdd, maxSsidsMessage, newNetworkFault, slotForNew } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { openAtNetwork } from '@korrin/store/actions/openRoute';
import { type AppThunk, useAppDispatch } from '@korrin/store/hooks';
import { getOrgNetworkById } from '@korrin/store/selectors/organizations';
import { currentNetworkState } from '@korrin/store/selectors/root';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { useNavigation } from '@react-navigation/native';
import { useRef } from 'react';

const t = makeTranslator({ scope: 'CONFIGURE.CREATE.SSID' });

interface Draft {
  name: string;
  networkId: string;
  enabled: boolean;
}

const LOOK_EVERY = 300;

const networkOf = ({ name, enabled }: Draft) => ({ name, enabled, authMode: 'open' }) as const;

interface Place {
  networkId: string;
  ssidNumber: number;
}

/** Shows how people get into a network; from there the way back leads to its own page, and to the settings of its site. */
const openPassword =
  ({ networkId, ssidNumber }: Place, { isWanted }: Work, wasLeaving: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // The user may be in another form by now, and be asked about unsaved changes there.
    while (isBeingAsked()) await new Promise((resolve) => setTimeout(resolve, LOOK_EVERY));
    if (!isWanted()) return;
    const current = currentNetworkState(getState());
    // No screen names the chosen site: the next change would be made at this one without a word.
    if (wasLeaving || (current && current !== networkId)) {
      await ask(I18n.t('NETWORK_CHOOSE.HEADER.TITLE'), getOrgNetworkById(getState(), networkId)?.name);
      if (!isWanted()) return;
    }
    const params = { ssidNumber };
    const routes = [{ name: 'Configure' }, { name: 'Ssid', params }, { name: 'PasswordSettings', params }];
    const open = () => dispatch(openAtNetwork(networkId, 'ConfigureTab', { state: { routes } }));
    // Whoever has left the form may have begun another one on this tab.
    if (current === networkId) afterExitQuestions(open);
    else open();
  };

/** Creates a Wi-Fi network on one of the company's sites. */
export const AddSSIDScreen = () => {
  const sites = useOrgNetworks({ organizationId: useCurrentOrganizationId() });
  // The list of another site may be on show, and the open network would wait for it.
  const { mutateAsync } = useUpdateSsid({ refreshesLater: true });
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  /** What was sent last. When that has failed, only the answer may have been lost, and the next try finds its own network. */
  const sent = useRef<Draft>(undefined);
  const slotOf = (draft: Draft, ssids: Ssid[]) =>
    isSameContent(draft, sent.current) ? slotForNew(ssids, networkOf(draft)) : getSSIDtoAdd(ssids);
  /** The new network, if it is on the air already: anybody can get in, and into the shop's own network. */
  const unguarded = useRef<Place>(undefined);
  const editor = useEditor<Draft>({
    stored: { name: '', networkId: '', enabled: false },
    save: (draft) =>
      inTurn(useSsids, draft.networkId, async () => {
        // Somebody else may have taken the slot meanwhile.
        const { networkId, name, enabled } = draft;
        const ssids = await readNow(useSsids, { networkId });
        const ssidNumber = slotOf(draft, ssids);
        const fault = newNetworkFault(ssids, ssidNumber, networkOf(draft));
        if (fault) throw new Error(fault);
        sent.current = draft;
        const body = { name, enabled };
        const [write] = await Promise.allSettled([mutateAsync({ networkId, ssidNumber, body })]);
        // It is there as it was sent when only the answer was lost.
        const held = await readNow(useSsids, { networkId }).catch(() => {
          // The lists on show would go on without it.
          void refreshAfter(useUpdateSsid);
          return [];
        });
        const isMade = held.some((ssid) => isSameContent({ ...ssid, ...body, number: ssidNumber }, ssid));
        if (write.status === 'rejected' && !isMade) throw write.reason;
        unguarded.current = enabled ? { networkId, ssidNumber } : undefined;
      }),
    savesUnchanged: true,
  });
  const { name = '', networkId = '', enabled = false } = editor.draft ?? {};
  const { data: ssids, isLoading } = useSsids({ networkId: networkId || undefined });
  /** A site whose networks could not be read may have room. */
  const isFull = () => ssids !== undefined && slotOf({ name, enabled, networkId }, ssids) < 0;

  /** An open network still wants a password: whoever saves on the way out stays for it, and whoever has left comes back. */
  const save = async () => {
    const work = workFor('organization');
    const wasLeaving = isLeaving();
    const isSaved = await editor.save();
    const place = unguarded.current;
    if (!isSaved || !place) return isSaved;
    // Whoever has asked for the save goes on first.
    setTimeout(() => {
      // Emptied by now, the form would say what is missing.
      if (navigation.isFocused()) navigation.goBack();
      void dispatch(openPassword(place, work, wasLeaving));
    });
    return false;
  };
  useEditorHeader({ ...editor, save, canSave: editor.canSave && !isLoading }, { discardsChanges: true });
  const state = enabled ? 'ENABLED' : 'DISABLED';
  return (
    <Screen addDefaultPadding>
      <Form {...editor.form}>
        <Box gap="sm">
          {editor.isSaving && <Loader.Spinner />}
          <Form.Input
            name="name"
            label={t('NAME.LABEL')}
            placeholder={t('NAME.PLACEHOLDER')}
            disabled={sites.isLoading}
            rules={{ required: t('NAME.REQUIRED') }}
          />
          <ChoiceField
            name="networkId"
            label={t('NETWORK.LABEL')}
            options={sites.data?.map(({ id, name }) => ({ value: id, title: name })) ?? []}
            isLoading={sites.isLoading}
            required={t('NETWORK.REQUIRED')}
            check={(id) => (id === networkId && isFull() ? maxSsidsMessage() : undefined)}
          />
          <List>
            <List.Item
              title={t(`${state}.LABEL`)}
              description={t(`${state}.DESCRIPTION`)}
              leftAccessory={<Status status={state === 'ENABLED' ? 'positive' : 'disabled'} size={22} />}
              rightAccessory={<Form.Toggle name="enabled" />}
            />
          </List>
        </Box>
      </Form>
    </Screen>
  );
};

export default AddSSIDScreen;
