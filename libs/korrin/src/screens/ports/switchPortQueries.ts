import { type BatchStatus, buildBatchMutationUrl } from '@korrin/api/actionBatches';
import { readNow } from '@korrin/api/changes';
import { createMutation } from '@korrin/api/mutations';
import { createQuery, queryClient } from '@korrin/api/queries';
import { request } from '@korrin/api/request';
import {
  BatchUpdateSwitchPortsSchema,
  type SwitchPort,
  SwitchPortSchema,
  SwitchPortsSchema,
} from '@korrin/api/resources/switchPorts';
import { buildUrl, type MaybeId } from '@korrin/api/urls';
import { useEditor } from '@korrin/components/useEditor';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { useQueries } from '@tanstack/react-query';
import { useState } from 'react';

export const switchQueryKeys = { switchPort: ['switchPort'] } as const;

/** What the cloud alone says of a port. */
export const IMMUTABLE_SWITCH_PORT_KEYS = ['portId', 'linkNegotiationCapabilities'] as const;

export type EditableSwitchPort = Omit<SwitchPort, (typeof IMMUTABLE_SWITCH_PORT_KEYS)[number]>;

export const createEditableSwitchPort = <Port extends Partial<SwitchPort>>({
  portId: _,
  linkNegotiationCapabilities: __,
  ...editable
}: Port) => editable;

/** Ports of modules and stacks have other ids, and places of their own. */
const isOrdinaryPort = ({ portId }: SwitchPort) => String(Number.parseInt(portId, 10)) === portId;

const fetchAllPorts = async ({ serial }: { serial: string }) => {
  const ports = await request(
    SwitchPortsSchema,
    'GET',
    buildUrl('/api/v1/devices/{serial}/switch/ports/', { serial }),
  );
  for (const port of ports.filter(isOrdinaryPort)) {
    queryClient.setQueryData(usePort.queryKey({ serial, portId: port.portId }), port);
  }
  return ports;
};

const portUrl = (serial: string, portId: string) => {
  // The cloud takes an empty id for all ports.
  if (!portId) throw new Error('A switch port without an id');
  return buildUrl('/devices/{serial}/switch/ports/{portId}', { serial, portId });
};

const usePort = createQuery({
  baseQueryKey: switchQueryKeys.switchPort,
  queryFn: ({ serial, portId }: { serial: string; portId: string }) =>
    request(SwitchPortSchema, 'GET', `/api/v1${portUrl(serial, portId)}`),
  requiredVariables: ['serial', 'portId'],
});

const useAllPorts = createQuery({
  baseQueryKey: switchQueryKeys.switchPort,
  queryFn: fetchAllPorts,
  requiredVariables: ['serial'],
});

/** For those who changed a port through the store, which this cache doesn't hear of. */
export const refreshSwitchPorts = (serial: string) =>
  queryClient.invalidateQueries({ queryKey: useAllPorts.queryKey({ serial }), exact: true });

/** The numbered ports of a switch. */
export const useAllSwitchPorts = (serial: MaybeId) =>
  useAllPorts({ serial }, { select: (ports) => ports.filter(isOrdinaryPort) });

export const useSwitchPort = (serial: MaybeId, portId: MaybeId) =>
  usePort({ serial, portId }, { enabled: Boolean(serial && portId) });

/** One result for each id, in their order. */
export const useSwitchPorts = (serial: string, portIds: readonly string[]) =>
  useQueries({
    queries: portIds.map((portId) => ({
      queryKey: usePort.queryKey({ serial, portId }),
      queryFn: usePort.queryFn({ serial, portId }),
      enabled: Boolean(serial && portId),
    })),
  });

interface PortsUpdate {
  organizationId: MaybeId;
  serial: string;
  portIds: readonly string[];
  /** The fields that the user changed, and no others: every port gets them. */
  changes: Partial<EditableSwitchPort>;
}

type PortBody = { portId: string; body: Partial<EditableSwitchPort> };

const sendInOneBatch = async (organizationId: string, serial: string, ports: PortBody[]) => {
  const actions = ports.map(({ portId, body }) => ({
    resource: portUrl(serial, portId),
    operation: 'update',
    body,
  }));
  const answer = await request(
    BatchUpdateSwitchPortsSchema,
    'POST',
    buildBatchMutationUrl({ organizationId }),
    {
      body: JSON.stringify({ confirmed: true, synchronous: true, actions }),
    },
  );
  // An answer that doesn't fit its schema comes as it is, perhaps without a status.
  const status: BatchStatus | undefined = answer.status;
  if (!status?.completed || status.failed) {
    throw new Error(`Unable to update switch ports, ${status?.errors?.join(',') ?? ''}`);
  }
  return answer.actions.map(({ body }) => body);
};

const sendOneByOne = (serial: string, ports: PortBody[]) =>
  Promise.all(
    ports.map(({ portId, body }) =>
      request(SwitchPortSchema, 'PUT', `/api/v1${portUrl(serial, portId)}`, { body: JSON.stringify(body) }),
    ),
  );

/** Each port keeps what the user didn't change. Screens show the new values at once, and the old ones after a failure. */
const updatePorts = async ({ organizationId, serial, portIds, changes }: PortsUpdate) => {
  if (!organizationId) {
    throw new Error('Unable to batch update switch ports, there is no current organization set in the store');
  }
  // Whole ports are sent. What somebody else has changed since they were shown must stay.
  await readNow(useAllPorts, { serial });
  const before = portIds.map((portId) => {
    const queryKey = usePort.queryKey({ serial, portId });
    return { portId, queryKey, port: queryClient.getQueryData<SwitchPort>(queryKey) };
  });
  for (const { queryKey, port } of before) {
    if (port) queryClient.setQueryData(queryKey, { ...port, ...changes });
  }
  const ports = before.map(({ portId, port }) => ({
    portId,
    body: { ...createEditableSwitchPort(port ?? {}), ...changes },
  }));
  try {
    return await (__TAVRIN_LUMO__
      ? sendInOneBatch(organizationId, serial, ports)
      : sendOneByOne(serial, ports));
  } catch (error) {
    for (const { queryKey, port } of before) if (port) queryClient.setQueryData(queryKey, port);
    throw error;
  }
};

const useUpdatePorts = createMutation({
  baseMutationKey: switchQueryKeys.switchPort,
  mutationFn: updatePorts,
  // Whoever saves again before the first save has ended would read the ports as they were, and write that back.
  scope: { id: 'switch ports' },
  refreshes: () => [useAllPorts],
});

/** Saves the same changes to one or several ports: `await updatePorts({ enabled: false })`. */
export const useUpdateSwitchPorts = (serial: string, portIds: readonly string[]) => {
  const organizationId = useCurrentOrganizationId();
  const { mutateAsync } = useUpdatePorts();
  return (changes: Partial<EditableSwitchPort>) => mutateAsync({ organizationId, serial, portIds, changes });
};

/** The cache tells its screens of new data only after this. */
const nextTask = () => new Promise((resolve) => setTimeout(resolve));

interface EditPortOptions {
  savesUnchanged?: boolean;
  check?: (draft: EditableSwitchPort) => string | undefined;
  /** Called after a save, even when the user has left the editor in the middle of it. */
  onSaved?: () => void;
}

/**
 * The editor of one or several ports. It shows the first one; what the user changes there goes to all of them, and each
 * keeps the rest. Nothing can be saved before all of them were read.
 */
export const useEditSwitchPort = (
  serial: string,
  portIds: readonly string[],
  { onSaved, ...options }: EditPortOptions = {},
) => {
  const reading = useSwitchPorts(serial, portIds);
  const update = useUpdateSwitchPorts(serial, portIds);
  const port = reading[0]?.data;
  const stored = port && createEditableSwitchPort(port);
  // The cache holds the new values while they are sent. A failure must not take them from the user with them.
  const [unsaved, setUnsaved] = useState<EditableSwitchPort>();
  const editor = useEditor<EditableSwitchPort>({
    ...options,
    stored: unsaved ?? stored,
    reading,
    save: async (_, changes) => {
      setUnsaved(stored);
      try {
        await update(changes);
        onSaved?.();
      } finally {
        await nextTask();
        setUnsaved(undefined);
      }
    },
  });
  return { ...editor, port, reading };
};
