import type { BatchAction } from '@korrin/api/actionBatches';

export const ALL = 'availableOnAllAps';

/** Whether each access point broadcasts an SSID, by serial number. The key `ALL` also stands for access points added later. */
export type Broadcasters = Readonly<Record<string, boolean>>;

interface AccessPoint {
  serial: string;
  tags: readonly string[];
}

/** Returns the tag of the access points that broadcast the SSID, unless all of them do. */
export const broadcastTag = (ssidNumber: number) => `ssid-${ssidNumber}`;

interface BroadcastSsid {
  number: number;
  availableOnAllAps?: boolean;
  availabilityTags?: readonly string[];
}

export const broadcastersOf = (
  { number, availableOnAllAps = false, availabilityTags = [] }: BroadcastSsid,
  accessPoints: readonly AccessPoint[],
): Broadcasters => {
  // The console may have set other tags. If they were ignored, no access point would broadcast the network after the next save.
  const sending = [broadcastTag(number), ...availabilityTags];
  return Object.fromEntries([
    [ALL, availableOnAllAps],
    ...accessPoints.map(({ serial, tags }) => [
      serial,
      availableOnAllAps || sending.some((tag) => tags.includes(tag)),
    ]),
  ]);
};

/** Ticks or unticks a box, and the boxes that depend on it. */
export const tick = (
  boxes: Broadcasters,
  touched: string,
  isTicked: boolean,
  serials: readonly string[],
): Broadcasters => {
  if (touched === ALL) return Object.fromEntries([ALL, ...serials].map((box) => [box, isTicked]));
  const next = { ...boxes, [touched]: isTicked };
  return { ...next, [ALL]: serials.every((serial) => next[serial]) };
};

/** The changes that give the tag to the chosen access points and take it from the others. */
export const tagActions = (
  ssidNumber: number,
  boxes: Broadcasters,
  accessPoints: readonly AccessPoint[],
): BatchAction[] => {
  const tag = broadcastTag(ssidNumber);
  return accessPoints.flatMap(({ serial, tags }) => {
    const isChosen = boxes[serial];
    // An access point that was added after the boxes were shown stays as it is.
    if (isChosen === undefined || isChosen === tags.includes(tag)) return [];
    const next = isChosen ? [...tags, tag] : tags.filter((other) => other !== tag);
    return [{ resource: `/devices/${serial}`, operation: 'update', body: { tags: next } }];
  });
};
