import { inTurn, readNow } from '@korrin/api/changes';
import { fewAtATime, queryInTurn } from '@korrin/api/fewAtATime';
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
import { isSameContent } from '@korrin/domain/sameContent';
import { getSSIDtoAdd, maxSsidsMessage, newNetworkFault, slotForNew } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { openAtNetwork } from '@korrin/store/actions/openRoute';
import { type AppThunk, useAppDispatch } from '@korrin/store/hooks';
import { getOrgNetworkById } from '@korrin/store/selectors/organizations';
import { currentNetworkState } from '@korrin/store/selectors/root';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { useQueries } from '@tanstack/react-query';
import { useRef } from 'react';

const t = makeTranslator({ scope: 'CONFIGURE.CREATE.SSID' });

const readFew = fewAtATime();

/** The sites of the company, with their Wi-Fi networks by the id of the site. */
const useSites = () => {
  const { data: networks = [], isLoading } = useOrgNetworks({ organizationId: useCurrentOrganizationId() });
  const lists = useQueries({
    queries: networks.map(({ id }) => queryInTurn(readFew, useSsids, { networkId: id })),
  });
  return {
    networks,
    isLoading: isLoading || lists.some((list) => list.isLoading),
    ssids: new Map(networks.map(({ id }, index) => [id, lists[index]?.data])),
  };
};

interface Draft {
  name: string;
  networkId: string;
  enabled: boolean;
}

const networkOf = ({ name, enabled }: Draft) => ({ name, enabled, authMode: 'open' }) as const;

interface Place {
  networkId: string;
  ssidNumber: number;
}

/** Shows how people get into a network; from there the way back leads to its own page, and to the settings of its site. */
const openPassword =
  ({ networkId, ssidNumber }: Place): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const current = currentNetworkState(getState());
    // No screen names the chosen site: the next change would be made at this one without a word.
    if (current && current !== networkId) {
      await ask(I18n.t('NETWORK_CHOOSE.HEADER.TITLE'), getOrgNetworkById(getState(), networkId)?.name);
    }
    const params = { ssidNumber };
    const routes = [{ name: 'Configure' }, { name: 'Ssid', params }, { name: 'PasswordSettings', params }];
    dispatch(openAtNetwork(networkId, 'ConfigureTab', { state: { routes } }));
  };

/** Creates a Wi-Fi network on one of the company's sites. */
export const AddSSIDScreen = () => {
  const sites = useSites();
  // The lists of all sites are on show here, and the open network would wait for the slowest of them.
  const { mutateAsync } = useUpdateSsid({ refreshesLater: true });
  const dispatch = useAppDispatch();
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
        await mutateAsync({ networkId, ssidNumber, body: { name, enabled } }).finally(() =>
          readNow(useSsids, { networkId }).catch(() => undefined),
        );
        unguarded.current = enabled ? { networkId, ssidNumber } : undefined;
      }),
    savesUnchanged: true,
  });
  const { name = '', enabled = false } = editor.draft ?? {};
  /** A site whose networks could not be read may have room. */
  const isFull = (networkId: string) => {
    const ssids = sites.ssids.get(networkId);
    return ssids !== undefined && slotOf({ name, enabled, networkId }, ssids) < 0;
  };
  useEditorHeader(editor, {
    discardsChanges: true,
    staysOpen: enabled,
    onSaved: () => unguarded.current && dispatch(openPassword(unguarded.current)),
  });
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
            options={sites.networks.map(({ id, name }) => ({ value: id, title: name }))}
            isLoading={sites.isLoading}
            required={t('NETWORK.REQUIRED')}
            check={(id) => (isFull(id) ? maxSsidsMessage() : undefined)}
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
