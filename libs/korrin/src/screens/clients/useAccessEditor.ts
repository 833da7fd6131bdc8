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
import { isLimit, policyWithStep, stepOf, useUsageLimits } from '../guest/usageLimits';

/** Edits where a client is blocked, on which Wi-Fi networks it is limited, and to what speed. */
export const useAccessEditor = (id: string) => {
  const actions = useActions();
  const found = useAppSelector((state) => getClientDataByMac(state, { id })).client;
  // Keeps the client, because the store empties its list of clients when the user chooses another period.
  const [client, hold] = useState(found);
  if (found && found !== client) hold(found);
  const ssids = Object.values(useAppSelector(slimSsidsByIdSelector));
  const gateway = useAppSelector(qzDeviceSelector);
  const networkId = useCurrentNetworkId();
  const networkEid = useAppSelector(encryptedNetworkIdSelector);
  const wirelessEid = useAppSelector(getWirelessNodeGroupEid);
  const { policies, idFor } = useUsageLimits();
  // If the user switches to another site during a save, the client must not be added to that site's clients.
  const [ownWork] = useState(() => workFor('network'));

  const numbers = ssids.map(({ number }) => number);
  const onAir = numbers.map(String);
  const accessOf = (record: Parameters<typeof clientAccess>[0]): ClientAccess => {
    const access = clientAccess(record, numbers);
    // Without a gateway, the screen can't show a block on the wired connection, so saving removes the block.
    return gateway ? access : { ...access, ...(isBlockedBy(access[WIRED]) && freeOn(access, [WIRED])) };
  };
  const stored = client && accessOf(client);

  const groups = policies.data ?? [];
  const limits = groups.filter(isLimit);
  const stepIn = (among: typeof groups, policy?: string) =>
    stepOf(among.find(({ groupPolicyId }) => groupPolicyId === policy));
  // Returns the slider's position for the client's first limit, skipping group policies that the slider can't show.
  const heldStep = (access: ClientAccess = {}, among = limits) =>
    onAir
      .map((number) => access[number])
      .filter(isLimitedBy)
      .map((policy) => stepIn(among, policy))
      .find((step) => step !== undefined);
  const [chosenIndex, setLimitIndex] = useState<number>();
  const limitIndex = chosenIndex ?? heldStep(stored) ?? heldStep(stored, groups) ?? 0;

  const write = async (changes: Partial<ClientAccess>) => {
    // Not read with the store's actions: they use the current site, which the user may have changed meanwhile.
    const listed = await readNow(usePrivateClientListJson, { networkEid, filter: 'listed' });
    const held = mapFromPrivateToPublicEndpoint(listed)[id];
    const access = { ...accessOf(held), ...changes } as ClientAccess;
    const follows = (policy: string) => policy === '' || stepIn(limits, policy) !== undefined;
    const limited = onAir.filter((number) => isLimitedBy(access[number]) && follows(access[number]));
    // A user who only blocks must not undo a limit that another administrator has set meanwhile.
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
        // Updates the lists of clients. This screen doesn't wait for the response.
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
    /** Returns the Wi-Fi networks on which a group policy does more than limit the client. */
    groupsOf: (access: ClientAccess): ClientAccess =>
      Object.fromEntries(
        onAir
          .filter((one) => isLimitedBy(access[one]) && !limits.some((it) => it.groupPolicyId === access[one]))
          .map((one) => [one, access[one]]),
      ),
    /** Limits the connections. One whose group policy already has this speed returns to it. */
    limitedOn: (connections: readonly string[]): ClientAccess => {
      const limit = policyWithStep(groups, limitIndex)?.groupPolicyId ?? '';
      const isHeld = (one: string) => stepIn(groups, stored?.[one]) === limitIndex;
      return Object.fromEntries(connections.map((one) => [one, (isHeld(one) && stored?.[one]) || limit]));
    },
  };
};

export type AccessEditor = ReturnType<typeof useAccessEditor>;
