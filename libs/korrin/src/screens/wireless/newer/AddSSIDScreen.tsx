import { useOrgNetworks } from '@korrin/api/resources/organizations';
import {
  fetchSsids,
  type Ssid,
  UNCONFIGURED_REGEX,
  useSsids,
  useUpdateSsid,
} from '@korrin/api/resources/ssids';
import { ChoiceField } from '@korrin/components/newer/ChoiceField';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { useEditor } from '@korrin/components/useEditor';
import { Box } from '@korrin/design/Box';
import { Form } from '@korrin/design/form';
import { List } from '@korrin/design/List';
import { Loader } from '@korrin/design/Loader';
import { Screen } from '@korrin/design/Screen';
import { Status } from '@korrin/design/Status';
import { isUnconfiguredSSID } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { useQueries } from '@tanstack/react-query';

const t = makeTranslator({ scope: 'CONFIGURE.CREATE.SSID' });

const MOST_SSIDS = 4;

/** The first free slot; none when the site has as many networks as it may. */
const freeSlotOf = (ssids: readonly Ssid[] = []): Ssid | undefined => {
  const configured = ssids.filter(({ name }) => !UNCONFIGURED_REGEX.test(name));
  return configured.length < MOST_SSIDS ? ssids.find(isUnconfiguredSSID) : undefined;
};

/** The sites of the company, and those of them that have room for another Wi-Fi network. */
const useSites = () => {
  const { data: networks = [], isLoading } = useOrgNetworks({ organizationId: useCurrentOrganizationId() });
  const lists = useQueries({
    queries: networks.map(({ id }) => ({
      queryKey: useSsids.queryKey({ networkId: id }),
      queryFn: useSsids.queryFn({ networkId: id }),
    })),
  });
  return {
    networks,
    isLoading: isLoading || lists.some((list) => list.isLoading),
    withRoom: new Set(networks.filter((_, index) => freeSlotOf(lists[index]?.data)).map(({ id }) => id)),
  };
};

/** Creates a Wi-Fi network on one of the company's sites. */
export const AddSSIDScreen = () => {
  const sites = useSites();
  const { mutateAsync } = useUpdateSsid();
  const editor = useEditor({
    stored: { name: '', networkId: '', enabled: false },
    save: async ({ networkId, name, enabled }) => {
      // Somebody else may have taken the slot meanwhile.
      const slot = freeSlotOf(await fetchSsids({ networkId }));
      if (!slot) throw new Error(I18n.t('MAX_SSIDS_ERROR.MESSAGE'));
      await mutateAsync({ networkId, ssidNumber: slot.number, body: { name, enabled } });
    },
    savesUnchanged: true,
  });
  useEditorHeader(editor, { discardsChanges: true });
  const state = editor.draft?.enabled ? 'ENABLED' : 'DISABLED';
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
            check={(id) => (sites.withRoom.has(id) ? undefined : I18n.t('MAX_SSIDS_ERROR.MESSAGE'))}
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
