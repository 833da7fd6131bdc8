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

/** Opens a Wi-Fi network's password page. Going back leads to the network's own page, and then to its site's settings. */
const openPassword =
  ({ networkId, ssidNumber }: Place, { isWanted }: Work, wasLeaving: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // By now, another form may be asking the user about unsaved changes.
    while (isBeingAsked()) await new Promise((resolve) => setTimeout(resolve, LOOK_EVERY));
    if (!isWanted()) return;
    const current = currentNetworkState(getState());
    // Says which site becomes the current one. No screen shows that, and the user may expect another site.
    if (wasLeaving || (current && current !== networkId)) {
      await ask(I18n.t('NETWORK_CHOOSE.HEADER.TITLE'), getOrgNetworkById(getState(), networkId)?.name);
      if (!isWanted()) return;
    }
    const params = { ssidNumber };
    const routes = [{ name: 'Configure' }, { name: 'Ssid', params }, { name: 'PasswordSettings', params }];
    const open = () => dispatch(openAtNetwork(networkId, 'ConfigureTab', { state: { routes } }));
    // The user may have opened another form. `openAtNetwork` only asks about its unsaved changes if the site changes.
    if (current === networkId) afterExitQuestions(open);
    else open();
  };

/** Creates a Wi-Fi network on one of the company's sites. */
export const AddSSIDScreen = () => {
  const sites = useOrgNetworks({ organizationId: useCurrentOrganizationId() });
  // Don't wait until the lists of networks are refreshed: the new network is open to everybody until it gets a password.
  const { mutateAsync } = useUpdateSsid({ refreshesLater: true });
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  /** The last draft that was sent. If only its response was lost, the next attempt finds the network that was created. */
  const sent = useRef<Draft>(undefined);
  const slotOf = (draft: Draft, ssids: Ssid[]) =>
    isSameContent(draft, sent.current) ? slotForNew(ssids, networkOf(draft)) : getSSIDtoAdd(ssids);
  /** Set if the new Wi-Fi network is already on. Without a password, anybody can use it to get into the shop's own network. */
  const unguarded = useRef<Place>(undefined);
  const editor = useEditor<Draft>({
    stored: { name: '', networkId: '', enabled: false },
    save: (draft) =>
      inTurn(useSsids, draft.networkId, async () => {
        // Another administrator may have taken the slot meanwhile.
        const { networkId, name, enabled } = draft;
        const ssids = await readNow(useSsids, { networkId });
        const ssidNumber = slotOf(draft, ssids);
        const fault = newNetworkFault(ssids, ssidNumber, networkOf(draft));
        if (fault) throw new Error(fault);
        sent.current = draft;
        const body = { name, enabled };
        const [write] = await Promise.allSettled([mutateAsync({ networkId, ssidNumber, body })]);
        // If only the response was lost, the network exists as it was sent.
        const held = await readNow(useSsids, { networkId }).catch(() => {
          // The lists on the screen may still lack the new network, so load them again.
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
  /** False if the site's Wi-Fi networks couldn't be loaded, since one of its slots may be free. */
  const isFull = () => ssids !== undefined && slotOf({ name, enabled, networkId }, ssids) < 0;

  /** Saves the network. If it's turned on, its password page then opens, even if the user has left the form or is about to. */
  const save = async () => {
    const work = workFor('organization');
    const wasLeaving = isLeaving();
    const isSaved = await editor.save();
    const place = unguarded.current;
    if (!isSaved || !place) return isSaved;
    // Lets the caller of `save` finish first.
    setTimeout(() => {
      // The fields are empty again, so the form would show errors if it stayed open.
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
