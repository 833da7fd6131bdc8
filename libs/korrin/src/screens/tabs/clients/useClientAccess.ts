import { workFor } from '@korrin/api/belonging';
import { readNow } from '@korrin/api/changes';
import { type Client, useCreateProvisionClients, usePoliciesByClient } from '@korrin/api/resources/clients';
import { useConfiguredLumoSsids } from '@korrin/api/resources/ssids';
import { ALERT_BUTTONS, ask } from '@korrin/domain/dialogs';
import { oneMonth } from '@korrin/domain/timespans';
import { I18n } from '@korrin/i18n/translator';
import { useGlobalTimespan } from '@korrin/store/session';
import { accessQuestion, type Change, ssidPoliciesOf, withPolicy } from './access';

/** By default the cloud tells of a few clients only. */
const ALL = 1000;

/** The policies of all clients that were in a network over the chosen time. */
export const useClientPolicies = (networkId: string | null | undefined) =>
  usePoliciesByClient({ networkId, timespan: useGlobalTimespan(), perPage: ALL });

/** To change those of one client, which may have been away: what a change doesn't name, the client loses. */
const lasting = { timespan: oneMonth, perPage: ALL };
export const useLastingPolicies = (networkId: string | null | undefined) =>
  usePoliciesByClient({ networkId, ...lasting });

/** On which SSIDs a client is blocked or limited, and how that changes. */
export const useClientAccess = ({ id, mac, description }: Client, networkId: string) => {
  const policies = useLastingPolicies(networkId);
  const ssids = useConfiguredLumoSsids({ networkId });
  const { mutateAsync: provision } = useCreateProvisionClients();
  const accessIn = (answer: typeof policies.data) =>
    ssidPoliciesOf(answer?.find(({ clientId }) => clientId === id));
  const held = policies.data && accessIn(policies.data);

  return {
    held,
    reading: [policies, ssids],
    /** Nobody can take back what doesn't show, so with the last SSID that shows the others are freed as well. */
    shownOf: (numbers: readonly number[]) =>
      ssids.data?.some(({ number }) => numbers.includes(number)) ? numbers : [],
    confirm: async (policy: Parameters<typeof accessQuestion>[0], chosen: readonly number[]) => {
      const client_name = description || mac;
      const question = accessQuestion(policy, {
        client_name,
        held: held ?? {},
        chosen,
        ssids: ssids.data ?? [],
      });
      const answer = await ask(I18n.t('SSID_DETAILS.CONFIRMATION'), question, {
        negativeText: ALERT_BUTTONS.cancel,
        isDestructive: true,
      });
      return answer === 'positive';
    },
    change: async (change: Change) => {
      const { hasSessionEnded } = workFor('session');
      const newest = await readNow(usePoliciesByClient, { networkId, ...lasting });
      const policiesBySsid = withPolicy(accessIn(newest), change);
      if (hasSessionEnded()) return;
      await provision({
        networkId,
        body: { devicePolicy: 'Per connection', clients: [{ mac, clientId: id }], policiesBySsid },
      });
    },
  };
};
