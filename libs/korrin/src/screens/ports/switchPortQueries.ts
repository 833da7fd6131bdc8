import { queryClient } from '@korrin/api/queries';
import {
  createEditableSwitchPort,
  type EditableSwitchPort,
  type SwitchPort,
  useChangeSwitchPorts,
  useSwitchPorts,
} from '@korrin/api/resources/switchPorts';
import type { MaybeId } from '@korrin/api/urls';
import { useEditor } from '@korrin/components/useEditor';
import { isString } from '@korrin/domain/guards';
import { makeTranslator } from '@korrin/i18n/scoped';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { changeList, commonFields, type ListChange, shareLists, UNCHANGED_LIST } from './severalPorts';

const t = makeTranslator({ scope: 'VLAN_CONFIGURATION' });

/** Whether the port's id is a plain number. Ports of modules and stacks have other ids. */
const isOrdinaryPort = ({ portId }: SwitchPort) => String(Number.parseInt(portId, 10)) === portId;

/** The numbered ports of a switch. */
export const useAllSwitchPorts = (serial: MaybeId) =>
  useSwitchPorts({ serial }, { select: (ports) => ports.filter(isOrdinaryPort) });

/** Call this after changing a port through the store, which doesn't update this query cache. */
export const refreshSwitchPorts = (serial: string) =>
  queryClient.invalidateQueries({ queryKey: useSwitchPorts.queryKey({ serial }), exact: true });

type SingleFields = Omit<EditableSwitchPort, 'tags' | 'accessPolicyType' | 'macAllowList'>;

/** What an editor shows of its ports. Fields in which they differ have no value. */
export type SwitchPortDraft = Partial<SingleFields> & { tags: string[]; macAllowList: string[] };

/** The user's changes. Each port has its own lists, so only additions and removals are stored for them. */
type Changes = Partial<SingleFields> & { tags?: ListChange; macAllowList?: ListChange };

/** A port with a list lets in only these MAC addresses. When the last address is removed, the port lets in all clients. */
const protectionOf = ({ macAllowList = [] }: SwitchPort, change: ListChange): Partial<SwitchPort> => {
  const allowed = changeList(macAllowList, change);
  return allowed.length > 0
    ? { accessPolicyType: 'MAC allow list', macAllowList: allowed }
    : { accessPolicyType: 'Open', macAllowList: undefined };
};

const changePort = (port: SwitchPort, { tags, macAllowList, ...fields }: Changes): SwitchPort => {
  const changed = { ...port, ...fields };
  if (('vlan' in fields || 'type' in fields) && !changed.vlan) {
    // Only a trunk can do without a native VLAN.
    if (changed.type !== 'trunk') throw new Error(t('VLAN_ERROR_MESSAGE'));
    changed.vlan = null;
  }
  return {
    ...changed,
    ...(tags && { tags: changeList(port.tags, tags) }),
    ...(macAllowList && protectionOf(port, macAllowList)),
  };
};

/** If the cloud refuses a batch, the `cause` of the error contains the reasons. */
const tellReasons = (failure: unknown): never => {
  if (!(failure instanceof Error && isString(failure.cause))) throw failure;
  throw new Error(['Unable to update switch ports', failure.cause].filter(Boolean).join(', '));
};

interface EditPortOptions {
  savesUnchanged?: boolean;
  /** Called after a save, even if the user leaves the editor before the save has finished. */
  onSaved?: () => void;
}

/**
 * Edits one port of a switch, or several at once. The editor shows the values that all of these ports share. A change applies to
 * all of them, and each port keeps its other values.
 */
export const useEditSwitchPort = (
  serial: string,
  portIds: readonly string[],
  { savesUnchanged, onSaved }: EditPortOptions = {},
) => {
  const organizationId = useCurrentOrganizationId();
  const reading = useSwitchPorts({ serial });
  const { mutateAsync } = useChangeSwitchPorts();
  const ports = portIds.flatMap((id) => reading.data?.find(({ portId }) => portId === id) ?? []);
  const { accessPolicyType: _, ...common } = commonFields(ports.map(createEditableSwitchPort));
  const editor = useEditor<Changes>({
    stored: ports.length > 0 ? { ...common, tags: UNCHANGED_LIST, macAllowList: UNCHANGED_LIST } : undefined,
    reading,
    savesUnchanged,
    save: async (_draft, changes) => {
      if (!organizationId) throw new Error();
      await mutateAsync({
        serial,
        // Without `organizationId`, each port is saved by a request of its own. The enterprise app edits only one port at a time.
        organizationId: __TAVRIN_LUMO__ ? organizationId : undefined,
        change: (held) =>
          held.map((port) => (portIds.includes(port.portId) ? changePort(port, changes) : port)),
      }).catch(tellReasons);
      onSaved?.();
    },
  });

  const { draft } = editor;
  const tags = shareLists(
    ports.map((port) => port.tags),
    draft?.tags,
  );
  const macAllowList = shareLists(
    ports.map((port) => port.macAllowList ?? []),
    draft?.macAllowList,
  );
  const shown: SwitchPortDraft | undefined = draft && {
    ...draft,
    tags: tags.entries,
    macAllowList: macAllowList.entries,
  };
  const edit = ({ tags: newTags, macAllowList: newAddresses, ...fields }: Partial<SwitchPortDraft>) =>
    editor.edit({
      ...fields,
      ...(newTags && { tags: tags.changeTo(newTags) }),
      ...(newAddresses && { macAllowList: macAllowList.changeTo(newAddresses) }),
    });
  return {
    editor,
    /** The first of the ports, as the cloud has it. */
    port: ports[0],
    draft: shown,
    edit,
    /** Whether some ports have further entries, which aren't shown. */
    hasOwn: { tags: tags.hasMore, macAllowList: macAllowList.hasMore },
  };
};
