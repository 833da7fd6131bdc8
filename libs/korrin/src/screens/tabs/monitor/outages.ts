import type { PeerOutage } from '@korrin/api/resources/vpn';

/** The samples of the VPN tunnel to each peer, which is another site, by the peer's encrypted id. */
export const formatOutageData = (answer: PeerOutage | undefined) =>
  answer &&
  Object.fromEntries(
    Object.entries(answer).map(([peerId, samples]) => [
      peerId,
      samples.map(([ts, status]) => ({ ts, status })),
    ]),
  );

/** The samples of all peers in one list, peer after peer. */
export const formatOutageDataWithId = (answer: PeerOutage | undefined) =>
  Object.entries(answer ?? {}).flatMap(([peerId, samples]) =>
    samples.map(([ts, status]) => ({ ts, status, peerId })),
  );
