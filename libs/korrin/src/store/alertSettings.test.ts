/*
 * Puts lists of alerts through the changes that `alertSettings.ts` builds and compares the lists
 * that come back. Each row of the table holds a title, the alerts before, one change and the
 * expected alerts. A change is a plain function of the alerts and the default recipients, so no
 * store, cloud or React is involved. `alert` fills in what a row leaves out, and the single test
 * body applies the change with `toAll` as the defaults.
 */
import type { AlertSettingsItem } from '@korrin/api/resources/alerts';
import { expect, it } from 'vitest';
import {
  type AlertChange,
  changeRecipient,
  changeUsageLimit,
  followClient,
  unfollowClients,
} from './alertSettings';

const ADA = 'ada@fernhill.example';
const BEN = 'ben@fernhill.example';
const till = { mac: '3e:06:30:1a:00:11', name: 'Till' };
/**
 * Clients are told apart by `mac` alone. Following this one as "Kitchen" drops the old entry and
 * appends the new one, so tablet and till become till and Kitchen.
 */
const tablet = { mac: '3e:06:30:1a:00:12', name: 'Tablet' };

/**
 * `Partial` works on the top level only. Without the second declaration, a row that names just
 * `emails` would have to state every required field of `alertDestinations`.
 */
type Changes = Partial<Omit<AlertSettingsItem, 'alertDestinations'>> & {
  alertDestinations?: Partial<AlertSettingsItem['alertDestinations']>;
};
/**
 * `alertDestinations` is taken out first because spreading it with the other changes would replace
 * the merged recipients by the row's partial ones. `mobileAdminIds` stays undefined unless a row
 * gives it.
 */
const alert = ({ alertDestinations, ...changes }: Changes): AlertSettingsItem => ({
  type: 'usageAlert',
  enabled: true,
  alertDestinations: { allAdmins: false, emails: [], ...alertDestinations },
  ...changes,
});

/**
 * Matters only where an alert is on without recipients of its own. Adding `ADA` to such an alert
 * gives `emails: [ADA]` with `allAdmins: true`; removing somebody leaves it as it is.
 */
const toAll = { allAdmins: true, emails: [] };

/**
 * Results are compared by position, so this order has to match the one in which a change to
 * `gatewayDown` writes the four types.
 */
const down = ['gatewayDown', 'repeaterDown', 'applianceDown', 'switchDown'] as const;

// In the second row, `gatewayDown` loses its only recipient and is turned off, and the missing
// `repeaterDown` is created as a copy of it. `applianceDown` keeps `BEN` and its timeout of 30,
// and `switchDown` stays on because it goes to the default recipients.
it.each<[string, AlertSettingsItem[], AlertChange, object[]]>([
  [
    'tells of all hardware at once, and keeps other recipients',
    down.map((type) => alert({ type, filters: { timeout: 5 }, alertDestinations: { emails: [BEN] } })),
    changeRecipient('gatewayDown', 'emails', ADA, true),
    down.map((type) => ({ type, filters: { timeout: 5 }, alertDestinations: { emails: [BEN, ADA] } })),
  ],
  [
    'goes on telling those who look after one kind of hardware, and the default recipients of another',
    [
      alert({ type: 'gatewayDown', alertDestinations: { emails: [ADA] } }),
      alert({ type: 'applianceDown', filters: { timeout: 30 }, alertDestinations: { emails: [BEN, ADA] } }),
      alert({ type: 'switchDown' }),
    ],
    changeRecipient('gatewayDown', 'emails', ADA, false),
    [
      { type: 'gatewayDown', enabled: false, alertDestinations: { emails: [] } },
      { type: 'repeaterDown', enabled: false },
      {
        type: 'applianceDown',
        enabled: true,
        filters: { timeout: 30 },
        alertDestinations: { emails: [BEN] },
      },
      { type: 'switchDown', enabled: true, alertDestinations: { emails: [] } },
    ],
  ],
  [
    'turns no other alert on for those who stay when somebody leaves',
    [
      alert({ type: 'gatewayDown', alertDestinations: { emails: [ADA, BEN] } }),
      alert({ type: 'repeaterDown', alertDestinations: { emails: ['cleo@fernhill.example', ADA] } }),
      alert({ type: 'switchDown', enabled: false }),
    ],
    changeRecipient('gatewayDown', 'emails', ADA, false),
    [
      { type: 'gatewayDown', enabled: true, alertDestinations: { emails: [BEN] } },
      { type: 'repeaterDown', enabled: true, alertDestinations: { emails: ['cleo@fernhill.example'] } },
      {},
      { type: 'switchDown', enabled: false },
    ],
  ],
  [
    'tells nobody anew who stands on an alert that is off',
    [
      alert({ type: 'gatewayDown', enabled: false, alertDestinations: { emails: [BEN] } }),
      alert({ type: 'applianceDown', alertDestinations: { emails: ['cleo@fernhill.example', ADA] } }),
    ],
    changeRecipient('gatewayDown', 'emails', ADA, false),
    [
      { type: 'gatewayDown', enabled: false },
      { type: 'repeaterDown', enabled: false },
      { type: 'applianceDown', enabled: true, alertDestinations: { emails: ['cleo@fernhill.example'] } },
      { type: 'switchDown', enabled: false },
    ],
  ],
  [
    'starts a list of phones that the cloud has left out',
    [alert({ enabled: false })],
    changeRecipient('usageAlert', 'mobileAdminIds', '7', true),
    [{ enabled: true, alertDestinations: { mobileAdminIds: ['7'] } }],
  ],
  [
    'turns an alert off with its last recipient, however often that was named',
    [alert({ alertDestinations: { emails: [ADA, ADA] } })],
    changeRecipient('usageAlert', 'emails', ADA, false),
    [{ enabled: false, alertDestinations: { emails: [] } }],
  ],
  [
    'leaves an alert on that goes to all administrators',
    [alert({ alertDestinations: { emails: [ADA], allAdmins: true } })],
    changeRecipient('usageAlert', 'emails', ADA, false),
    [{ enabled: true }],
  ],
  [
    'tells the default recipients beside the first who is named',
    [alert({})],
    changeRecipient('usageAlert', 'emails', ADA, true),
    [{ enabled: true, alertDestinations: { emails: [ADA], allAdmins: true } }],
  ],
  [
    'keeps the time over which usage is counted',
    [alert({ filters: { period: 1200, threshold: 1 } })],
    changeUsageLimit(2),
    [{ filters: { period: 1200, threshold: 2 } }],
  ],
  [
    'follows a client beside the others, and only once',
    [alert({ type: 'clientConnectivity', enabled: false, filters: { clients: [tablet, till] } })],
    followClient({ ...tablet, name: 'Kitchen' }),
    [{ enabled: true, filters: { clients: [till, { ...tablet, name: 'Kitchen' }] } }],
  ],
  [
    'turns the alert off with the last client',
    [alert({ type: 'clientConnectivity', filters: { clients: [till] } })],
    unfollowClients([till.mac]),
    [{ enabled: false, filters: { clients: [] } }],
  ],
  [
    'leaves the alert off when one of several clients is no longer followed',
    [alert({ type: 'clientConnectivity', enabled: false, filters: { clients: [till, tablet] } })],
    unfollowClients([till.mac]),
    [{ enabled: false, filters: { clients: [tablet] } }],
  ],
  [
    'follows the first client of a network that never had the alert',
    [],
    followClient(till),
    [{ type: 'clientConnectivity', enabled: true, filters: { clients: [till] } }],
  ],
])('%s', (_, held, change, expected) => {
  // Only the properties that a row names are compared, but the lists must agree in length and
  // order. `{}` therefore accepts any alert, though one must be there.
  expect(change(held, toAll)).toMatchObject(expected);
});
