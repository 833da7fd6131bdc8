import { inTurn, readNow } from '@korrin/api/changes';
import { type Client, useCreateProvisionClients, usePoliciesByClient } from '@korrin/api/resources/clients';
import { useDevices } from '@korrin/api/resources/devices';
import { useConfiguredLumoSsids } from '@korrin/api/resources/ssids';
import { ALERT_BUTTONS, ask } from '@korrin/domain/dialogs';
import { oneMonth } from '@korrin/domain/timespans';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentOrganizationId, useGlobalTimespan } from '@korrin/store/session';
import { accessOf, accessQuestion, CABLE, type Change, withPolicy, writtenAccess } from './access';

/** By default, the cloud returns only a few clients per page. */
const AT_ONCE = 1000;

/** The policies of all clients that were connected at a site during the chosen period. */
export const useClientPolicies = (networkId: string | null | undefined) =>
  usePoliciesByClient({ networkId, timespan: useGlobalTimespan(), perPage: AT_ONCE });

/**
 * A change of one policy has to contain all policies that the client keeps. To find them for a client that was away for a while,
 * the request covers a month.
 */
const lasting = { timespan: oneMonth, perPage: AT_ONCE };
export const useLastingPolicies = (networkId: string | null | undefined) =>
  usePoliciesByClient({ networkId, ...lasting });

/** Returns the name of a site's gateway; an empty text if there is none. */
export const useGatewayName = (networkId: string | null | undefined) =>
  useDevices(
    { organizationId: useCurrentOrganizationId(), networkId: networkId ?? '', productTypes: ['appliance'] },
    {
      enabled: Boolean(networkId),
      select: ([gateway]) => (gateway ? gateway.name || gateway.serial : ''),
    },
  );

/** Reads and changes where a client is blocked or limited: on which SSIDs, and on its cable. */
export const useClientAccess = (client: Client, networkId: string) => {
  const { id, mac, description } = client;
  const gateway = useGatewayName(networkId);
  const policies = useLastingPolicies(networkId);
  const ssids = useConfiguredLumoSsids({ networkId });
  const { mutateAsync: provision } = useCreateProvisionClients();
  const accessIn = (answer: typeof policies.data) =>
    accessOf(
      answer?.find(({ clientId }) => clientId === id),
      Boolean(gateway.data),
    );
  const held = policies.data && accessIn(policies.data);

  return {
    held,
    reading: [policies, ssids, gateway],
    /** Whether the client is connected by a cable that can be blocked. */
    isOnCable: Boolean(gateway.data) && client.recentDeviceConnection === 'Wired',
    /**
     * Returns the given SSIDs, or none if the sheet lists none of them. The user can't untick an SSID that isn't listed, so such
     * an SSID is unticked together with the last listed one.
     */
    shownOf: (numbers: readonly number[]) =>
      ssids.data?.some(({ number }) => numbers.includes(number)) ? numbers : [],
    /** Asks before the change. The question leaves out `kept`, the SSIDs whose policy stays as it is. */
    confirm: async (
      policy: Parameters<typeof accessQuestion>[0],
      chosen: readonly number[],
      kept: readonly number[] = [],
    ) => {
      const client_name = description || mac;
      const question = accessQuestion(policy, {
        client_name,
        held: Object.fromEntries(
          Object.entries(held ?? {}).filter(([number]) => !kept.includes(Number(number))),
        ),
        chosen,
        ssids: [...(gateway.data ? [{ number: CABLE, name: gateway.data }] : []), ...(ssids.data ?? [])],
      });
      const answer = await ask(I18n.t('SSID_DETAILS.CONFIRMATION'), question, {
        negativeText: ALERT_BUTTONS.cancel,
        isDestructive: true,
      });
      return answer === 'positive';
    },
    change: (change: Change) =>
      inTurn(usePoliciesByClient, networkId, async () => {
        const current = accessIn(await readNow(usePoliciesByClient, { networkId, ...lasting }));
        const access = writtenAccess(withPolicy(current, change), current);
        return provision({
          networkId,
          body: { devicePolicy: 'Per connection', clients: [{ mac, clientId: id }], ...access },
        });
      }),
  };
};
