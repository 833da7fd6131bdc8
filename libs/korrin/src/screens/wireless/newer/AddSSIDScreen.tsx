import { inTurn, readNow } from '@korrin/api/changes';
import { fewAtATime, queryInTurn } from '@korrin/api/fewAtATime';
import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { useSsids, useUpdateSsid } from '@korrin/api/resources/ssids';
import { ChoiceField } from '@korrin/components/newer/ChoiceField';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { useEditor } from '@korrin/components/useEditor';
import { Box } from '@korrin/design/Box';
import { Form } from '@korrin/design/form';
import { List } from '@korrin/design/List';
import { Loader } from '@korrin/design/Loader';
import { Screen } from '@korrin/design/Screen';
import { Status } from '@korrin/design/Status';
import { maxSsidsMessage, newNetworkFault, slotForNew } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { useQueries } from '@tanstack/react-query';

const t = makeTranslator({ scope: 'CONFIGURE.CREATE.SSID' });

const inTurnOfSites = fewAtATime();

/** The sites of the company, with their Wi-Fi networks by the id of the site. */
const useSites = () => {
  const { data: networks = [], isLoading } = useOrgNetworks({ organizationId: useCurrentOrganizationId() });
  const lists = useQueries({
    queries: networks.map(({ id }) => queryInTurn(inTurnOfSites, useSsids, { networkId: id })),
  });
  return {
    networks,
    isLoading: isLoading || lists.some((list) => list.isLoading),
    ssids: new Map(networks.map(({ id }, index) => [id, lists[index]?.data])),
  };
};

/** Creates a Wi-Fi network on one of the company's sites. */
export const AddSSIDScreen = () => {
  const sites = useSites();
  const { mutateAsync } = useUpdateSsid();
  const editor = useEditor({
    stored: { name: '', networkId: '', enabled: false },
    save: ({ networkId, name, enabled }) =>
      inTurn(useSsids, networkId, async () => {
        // Somebody else may have taken the slot meanwhile.
        const ssids = await readNow(useSsids, { networkId });
        const wanted = { name, enabled, authMode: 'open' } as const;
        const ssidNumber = slotForNew(ssids, wanted);
        const fault = newNetworkFault(ssids, ssidNumber, wanted);
        if (fault) throw new Error(fault);
        await mutateAsync({ networkId, ssidNumber, body: { name, enabled } });
      }),
    savesUnchanged: true,
  });
  const { name = '', enabled = false } = editor.draft ?? {};
  /** A site whose networks could not be read may have room. */
  const isFull = (networkId: string) => {
    const ssids = sites.ssids.get(networkId);
    return ssids !== undefined && slotForNew(ssids, { name, enabled, authMode: 'open' }) < 0;
  };
  useEditorHeader(editor, { discardsChanges: true });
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
