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

/** Ports of modules and stacks have other ids, and places of their own. */
const isOrdinaryPort = ({ portId }: SwitchPort) => String(Number.parseInt(portId, 10)) === portId;

/** The numbered ports of a switch. */
export const useAllSwitchPorts = (serial: MaybeId) =>
  useSwitchPorts({ serial }, { select: (ports) => ports.filter(isOrdinaryPort) });

/** For those who changed a port through the store, which this cache doesn't hear of. */
export const refreshSwitchPorts = (serial: string) =>
  queryClient.invalidateQueries({ queryKey: useSwitchPorts.queryKey({ serial }), exact: true });

type SingleFields = Omit<EditableSwitchPort, 'tags' | 'accessPolicyType' | 'macAllowList'>;

/** What an editor shows of its ports. Fields in which they differ have no value. */
export type SwitchPortDraft = Partial<SingleFields> & { tags: string[]; macAllowList: string[] };

/** What the user has changed. Of the lists each port has its own. */
type Changes = Partial<SingleFields> & { tags?: ListChange; macAllowList?: ListChange };

/** A list of addresses protects a port. One that loses its last address is open to all. */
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

/** A batch that the cloud refuses brings its reasons along. */
const tellReasons = (failure: unknown): never => {
  if (!(failure instanceof Error && isString(failure.cause))) throw failure;
  throw new Error(['Unable to update switch ports', failure.cause].filter(Boolean).join(', '));
};

interface EditPortOptions {
  savesUnchanged?: boolean;
  /** Called after a save, even when the user has left the editor in the middle of it. */
  onSaved?: () => void;
}

/**
 * The editor of one or several ports of a switch. It shows what they have in common. What the user changes goes to all of
 * them, and each keeps the rest.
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
        // The enterprise flavour edits one port at a time, which needs no batch.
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
    /** The first of them, as the cloud has it. */
    port: ports[0],
    draft: shown,
    edit,
    /** Each port has entries of its own beside those on show. */
    hasOwn: { tags: tags.hasMore, macAllowList: macAllowList.hasMore },
  };
};
