/*
 * Builds the VLANs of each site, keyed by network id. newVlan derives the addresses from one
 * number, and createVlans lists the sites; the gateways' LAN addresses in hardware.ts have to fit
 * these subnets.
 */
import { CAFE, KIOSK, STALL } from './business';

export interface Vlan {
  id: number;
  interfaceId: string;
  name: string;
  networkId: string;
  subnet: string;
  applianceIp: string;
  dhcpHandling: string;
  dnsNameservers: string;
  reservedIpRanges: { start: string; end: string; comment: string }[];
  fixedIpAssignments: Record<string, { ip: string; name?: string | null }>;
  [field: string]: unknown;
}

export const newVlan = (
  networkId: string,
  id: number,
  name: string,
  third: number,
  more: Partial<Vlan> = {},
): Vlan => ({
  id,
  interfaceId: `8${third}${id}`,
  name,
  networkId,
  subnet: `192.168.${third}.0/24`,
  applianceIp: `192.168.${third}.1`,
  dhcpHandling: 'Run a DHCP server',
  dhcpLeaseTime: '1 day',
  dhcpBootOptionsEnabled: false,
  dhcpOptions: [],
  reservedIpRanges: [],
  dnsNameservers: 'upstream_dns',
  fixedIpAssignments: {},
  mandatoryDhcp: { enabled: false },
  ipv6: { enabled: false },
  ...more,
});

export const createVlans = () =>
  new Map<string, Vlan[]>([
    [
      CAFE,
      [
        newVlan(CAFE, 1, 'Default', 10, {
          reservedIpRanges: [{ start: '192.168.10.2', end: '192.168.10.9', comment: 'Network hardware' }],
          fixedIpAssignments: { '02:1b:a9:2b:00:21': { ip: '192.168.10.22', name: 'Receipt printer' } },
        }),
        newVlan(CAFE, 20, 'Tills', 20),
        newVlan(CAFE, 30, 'Guests', 30, { dnsNameservers: 'google_dns' }),
      ],
    ],
    [STALL, [newVlan(STALL, 1, 'Default', 128)]],
    [KIOSK, [newVlan(KIOSK, 1, 'Default', 40)]],
  ]);
