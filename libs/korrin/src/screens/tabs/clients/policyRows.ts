import type { Client, PolicyByClient } from '@korrin/api/resources/clients';
import { toList } from '@korrin/domain/units';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'CLIENTS_LIST' });

export const policyKinds = ['Blocked', 'Limited'] as const;
export type PolicyKind = (typeof policyKinds)[number];

interface Answers {
  policies: readonly PolicyByClient[] | undefined;
  clients: readonly Pick<Client, 'id' | 'status'>[] | undefined;
  ssids: readonly { number: number; name: string }[] | undefined;
  /** The name to show for a cable. Without a gateway, a cable can't be blocked. */
  gatewayName: string | undefined;
}

/**
 * Returns the clients that have a policy, on one SSID or anywhere, each with a line for every policy. All policies except
 * "Blocked" are shown as limits.
 */
export const policyRows = (
  { policies = [], clients = [], ssids = [], gatewayName }: Answers,
  ssidNumber?: number,
) =>
  policies
    .filter(
      ({ assigned }) =>
        ssidNumber === undefined ||
        assigned.some((entry) => entry.type === 'ssid' && entry.ssid.number === ssidNumber),
    )
    .map(({ clientId, mac, name, assigned }) => {
      const kinds: PolicyKind[] = [];
      const subtitle: string[] = [];
      for (const policy of new Set(assigned.map((entry) => entry.name))) {
        const names = assigned.flatMap((entry) => {
          if (entry.name !== policy) return [];
          if (entry.type === 'appliance') return gatewayName ? [gatewayName] : [];
          return [ssids.find(({ number }) => number === entry.ssid.number)?.name ?? ''];
        });
        if (names.length === 0) continue;
        const isBlock = policy === 'Blocked';
        kinds.push(isBlock ? 'Blocked' : 'Limited');
        subtitle.push(
          isBlock
            ? t('BLOCKED_ON', { blocked_names: toList(names) })
            : t('LIMITED_ON', { limited_names: toList(names) }),
        );
      }
      const status = clients.find(({ id }) => id === clientId)?.status;
      return { id: clientId, mac, name, kinds, subtitle, status };
    })
    .filter(({ kinds }) => kinds.length > 0);
