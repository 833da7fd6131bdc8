/** Describes alerts in words. Both layouts list them by day. */
import type { NetworkEvent } from '@korrin/api/resources/alerts';
import type { Client } from '@korrin/api/resources/clients';
import type { IconName } from '@korrin/design/Icon';
import { formatDate } from '@korrin/domain/formatters';
import { isNumber, isString } from '@korrin/domain/guards';
import { findSliderIndexForKB, getGBForSliderIndex } from '@korrin/domain/healthHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import type { LineProductIconProps } from '@korrin/images/LineProductIcon';

/** What an alert is about. Each layout has its own screens for it. */
export type AlertSubject =
  /** `networkId` is only set if the client isn't at the site that the alert comes from. */
  | { kind: 'client'; id?: string; networkId?: string }
  | { kind: 'device'; serial: string }
  | { kind: 'guests' }
  | { kind: 'usage' };

export type AlertPicture =
  { product: LineProductIconProps['name']; isPositive: boolean } | { pictogram: IconName };

interface AlertContent {
  /** Two lines: what happened, and the details, such as a client's name. */
  description: string;
  picture: AlertPicture;
  subject?: AlertSubject;
}

export interface FeedItem extends AlertContent {
  type: string;
  networkId: string;
  networkName: string;
  /** The time in a format whose texts can be sorted. */
  rawTime: string;
  itemLabelTime: string;
  /** The day in the site's time zone. */
  labelTime: string;
}

type FeedClient = Pick<Client, 'id' | 'mac' | 'description'> & { networkId?: string };
type FeedEvent = Pick<NetworkEvent, 'alertTypeId' | 'alertData' | 'occurredAt' | 'device'>;

interface Told {
  data: Readonly<Record<string, unknown>>;
  device: FeedEvent['device'];
  /** Returns the client with this MAC address. */
  find: (mac: string) => FeedClient | undefined;
}

const t = makeTranslator({ scope: 'ALERTS_CENTER' });

const productIcons: Readonly<Record<string, LineProductIconProps['name']>> = {
  wireless: 'accessPoint',
  appliance: 'appliance',
  switch: 'switch',
};

const aboutDevice =
  (key: 'STARTED_REPORTING' | 'STOPPED_REPORTING') =>
  ({ device }: Told): AlertContent => ({
    description: t(key, { deviceName: device.name ?? '' }),
    picture: {
      product: productIcons[device.productType ?? ''] ?? 'system',
      isPositive: key === 'STARTED_REPORTING',
    },
    subject: { kind: 'device', serial: device.serial ?? '' },
  });

const CLIENT_ALERT = 'client_connectivity';

/** Whether the alert names a client, which has to be looked up. */
export const isAboutClient = ({ alertTypeId }: Pick<FeedEvent, 'alertTypeId'>): boolean =>
  alertTypeId === CLIENT_ALERT;

/** The alerts that are shown, by the cloud's name for them. */
const contents: Readonly<Record<string, (told: Told) => AlertContent>> = {
  [CLIENT_ALERT]: ({ data, find }) => {
    const mac = isString(data.mac) ? data.mac : '';
    const client = find(mac);
    const isPositive = data.connected === 'true';
    const clientName = client?.description || mac || t('CLIENT_CONNECTIVITY.NOT_FOUND');
    return {
      description: t(isPositive ? 'CLIENT_CONNECTIVITY.CONNECTED' : 'CLIENT_CONNECTIVITY.DISCONNECTED', {
        clientName,
      }),
      picture: { product: 'client', isPositive },
      subject: { kind: 'client', id: client?.id, networkId: client?.networkId },
    };
  },
  started_reporting: aboutDevice('STARTED_REPORTING'),
  stopped_reporting: aboutDevice('STOPPED_REPORTING'),
  weekly_presence: ({ data }) => {
    const change = Number(data.change) || 0;
    return {
      description: t(change >= 0 ? 'WEEKLY_PRESENCE.MORE' : 'WEEKLY_PRESENCE.LESS', {
        numOfVisitors: Math.abs(change),
      }),
      picture: { pictogram: 'UsersThree' },
      subject: { kind: 'guests' },
    };
  },
  weekly_skeldra: ({ data }) => ({
    description: t('WEEKLY_SKELDRA', {
      numOfCategories: isNumber(data.length) ? data.length : Object.keys(data).length,
    }),
    picture: { pictogram: 'Skeldra' },
  }),
  usage_alert: ({ data }) => ({
    description: t('USAGE_ALERT', {
      usage: getGBForSliderIndex(findSliderIndexForKB(Number(data.usageThreshold))),
    }),
    picture: { pictogram: 'Gauge' },
    subject: { kind: 'usage' },
  }),
};

interface FeedSource {
  network: { id: string; name?: string; timeZone?: string };
  events: readonly FeedEvent[];
  clients: readonly FeedClient[];
}

type Times = Pick<FeedItem, 'rawTime' | 'itemLabelTime' | 'labelTime'>;

/** A cache, because time zones are slow to apply, and the feed is built again after the response of each of hundreds of sites. */
const knownTimes = new WeakMap<FeedEvent, Times & { tz?: string }>();

const timesOf = (event: FeedEvent, tz: string | undefined): Times => {
  const known = knownTimes.get(event);
  if (known && known.tz === tz) return known;
  const timeAs = (pattern: string) => formatDate(event.occurredAt, pattern, { tz, locale: 'en' });
  const times = {
    tz,
    rawTime: timeAs('YYYY-MM-DD HH:mm:ss'),
    itemLabelTime: timeAs('MMM DD, hh:mm A'),
    labelTime: timeAs('MMM DD, YYYY'),
  };
  knownTimes.set(event, times);
  return times;
};

/** The clients by MAC address in upper case, as alerts contain it. If several have the same address, the first one is used. */
const byAddress = (clients: readonly FeedClient[]): ReadonlyMap<string, FeedClient> =>
  new Map(clients.map((client) => [client.mac.toUpperCase(), client] as const).reverse());

/** Returns the alerts of several sites. Each site has its own record of a client, so the alert's own site is searched first. */
export const feedOf = (sources: readonly FeedSource[]): FeedItem[] => {
  let everywhere: ReadonlyMap<string, FeedClient> | undefined;
  const findElsewhere = (mac: string) => {
    everywhere ??= byAddress(
      sources.flatMap(({ network, clients }) =>
        clients.map((client) => ({ ...client, networkId: network.id })),
      ),
    );
    return everywhere.get(mac);
  };
  return sources.flatMap(({ network, events, clients }) => {
    const own = byAddress(clients);
    const find = (mac: string) => own.get(mac) ?? findElsewhere(mac);
    return events.flatMap((event) => {
      const { alertTypeId, alertData, device } = event;
      const { rawTime, itemLabelTime, labelTime } = timesOf(event, network.timeZone);
      if (!rawTime || !Object.hasOwn(contents, alertTypeId)) return [];
      return {
        ...contents[alertTypeId]({ data: alertData ?? {}, device, find }),
        type: alertTypeId.toUpperCase(),
        networkId: network.id,
        networkName: network.name ?? '',
        rawTime,
        itemLabelTime,
        labelTime,
      };
    });
  });
};
