import { workFor } from '@korrin/api/belonging';
import { inTurn, readNow } from '@korrin/api/changes';
import {
  mapFromPrivateToPublicEndpoint,
  usePoliciesByClient,
  usePrivateClientListJson,
} from '@korrin/api/resources/clients';
import { useEditor } from '@korrin/components/useEditor';
import {
  type ClientAccess,
  freeOn,
  isBlockedBy,
  isLimitedBy,
  limitOn,
  WIRED,
} from '@korrin/domain/clientAccess';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { clientAccess } from '@korrin/store/selectors/clientConnections';
import { getClientDataByMac } from '@korrin/store/selectors/clients';
import { qzDeviceSelector } from '@korrin/store/selectors/devices';
import { encryptedNetworkIdSelector, getWirelessNodeGroupEid } from '@korrin/store/selectors/organizations';
import { slimSsidsByIdSelector } from '@korrin/store/selectors/ssids';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useState } from 'react';
import { policyWithStep, stepOf, useUsageLimits } from '../guest/usageLimits';

/** Edits where a client is blocked and where it is limited, over Wi-Fi and over its cable, and to which step. */
export const useAccessEditor = (id: string) => {
  const actions = useActions();
  const found = useAppSelector((state) => getClientDataByMac(state, { id })).client;
  // The list of clients is emptied before it is read anew.
  const [client, hold] = useState(found);
  if (found && found !== client) hold(found);
  const ssids = Object.values(useAppSelector(slimSsidsByIdSelector));
  const gateway = useAppSelector(qzDeviceSelector);
  const networkId = useCurrentNetworkId();
  const networkEid = useAppSelector(encryptedNetworkIdSelector);
  const wirelessEid = useAppSelector(getWirelessNodeGroupEid);
  const { policies, idFor } = useUsageLimits();
  // The screen begins anew at another site, whose clients this one must not join.
  const [ownWork] = useState(() => workFor('network'));

  const numbers = ssids.map(({ number }) => number);
  const onAir = numbers.map(String);
  const accessOf = (record: Parameters<typeof clientAccess>[0]): ClientAccess => {
    const access = clientAccess(record, numbers);
    // Nobody could lift a block on a cable that leads nowhere.
    return gateway ? access : { ...access, ...(isBlockedBy(access[WIRED]) && freeOn(access, [WIRED])) };
  };
  const stored = client && accessOf(client);

  const stepOfPolicy = (policy: string) =>
    stepOf(policies.data?.find(({ groupPolicyId }) => groupPolicyId === policy));
  // A group policy of another kind has no step on the slider. The first one that has is shown.
  const heldStep = (access: ClientAccess = {}) =>
    onAir
      .map((number) => access[number])
      .filter(isLimitedBy)
      .map(stepOfPolicy)
      .find((step) => step !== undefined);
  const [chosenIndex, setLimitIndex] = useState<number>();
  const limitIndex = chosenIndex ?? heldStep(stored) ?? 0;

  const write = async (changes: Partial<ClientAccess>) => {
    // The store's actions read the network that is chosen by now, and the user may have gone to another one.
    const listed = await readNow(usePrivateClientListJson, { networkEid, filter: 'listed' });
    const held = mapFromPrivateToPublicEndpoint(listed)[id];
    const access = { ...accessOf(held), ...changes } as ClientAccess;
    const follows = (policy: string) => policy === '' || stepOfPolicy(policy) !== undefined;
    const limited = onAir.filter((number) => isLimitedBy(access[number]) && follows(access[number]));
    // Whoever only blocks must not undo the limit that somebody else has set meanwhile.
    const isLimitChosen = chosenIndex !== undefined || Object.values(changes).some(isLimitedBy);
    const step = isLimitChosen ? limitIndex : (heldStep(access) ?? limitIndex);
    const custom_policy = limited.length > 0 ? { ...access, ...limitOn(limited, await idFor(step)) } : access;
    const change = { access: 'custom', custom_policy, ids: [id], blocked_msg: '' };
    await actions.setManyPolicies(wirelessEid ?? networkEid ?? '', change, ownWork);
  };
  const editor = useEditor<ClientAccess>({
    stored,
    reading: policies,
    save: (_, changes) =>
      inTurn(usePoliciesByClient, networkId, () => write(changes)).finally(() => {
        // For the lists of clients; this screen doesn't wait for it.
        actions.getClients().catch(() => {});
      }),
  });
  return {
    client,
    stored,
    editor,
    ssids,
    gateway,
    /** The numbers of the SSIDs. */
    onAir,
    limitIndex,
    setLimitIndex,
    /** Empty when the network has no group for this limit yet. */
    limitPolicy: policyWithStep(policies.data ?? [], limitIndex)?.groupPolicyId ?? '',
  };
};

export type AccessEditor = ReturnType<typeof useAccessEditor>;
