/*
 * Turns the stored settings and live reports of gateway and switch ports into one diagram status
 * per port, and those statuses into list filters. A gateway's reports are found by an index made
 * from the port number, a switch's by port id. Both end in the same `PortStatuses` record, so
 * `portFilterMap` works for either device. A disabled port ignores its live report, and a port
 * without a report counts as disconnected.
 */
import type { AppliancePort } from '@korrin/api/resources/appliance';
import type { SwitchPort } from '@korrin/api/resources/switchPorts';
import type { PortProps } from '@korrin/design/ports/PortDiagram';
import { type NumberedPort, qzPortLiveBrokerIndexForNum } from '@korrin/domain/appliancePorts';
import {
  type NewerSwitchPortStatus,
  switchportIsAlerting,
  switchportIsConnected,
} from '@korrin/domain/newerPortStatus';
import { makeTranslator } from '@korrin/i18n/scoped';

/** What the picture of a port shows. */
export interface PortDiagramStatus {
  /**
   * A state added here also needs an entry in `filterOfState`, because `filtersOf` looks up each
   * state there.
   */
  state: Extract<PortProps['state'], 'fullSpeed' | 'warning' | 'disabled' | 'disconnected'>;
  indicator?: Extract<PortProps['indicator'], 'uplink' | 'active'>;
}

/** The keys are port numbers for a gateway, and port ids for a switch. */
export type PortStatuses = Readonly<Record<string, PortDiagramStatus>>;

/** The filter "offline" finds the ports that have a problem. */
export const StatusFilterOptions = [
  'online',
  'offline',
  'disabled',
  'disconnected',
  'poe',
  'uplink',
] as const;
export type StatusFilter = (typeof StatusFilterOptions)[number];

const t = makeTranslator({ scope: 'PORT_FILTERS' });

export const getPortFilterTranslation = (filter: StatusFilter): string => t(filter.toUpperCase());

const filterOfState = {
  fullSpeed: 'online',
  warning: 'offline',
  disabled: 'disabled',
  disconnected: 'disconnected',
} as const;
const filterOfIndicator = { active: 'poe', uplink: 'uplink' } as const;

/**
 * The state's filter comes first, then the indicator's if there is one: a warning on an uplink
 * gives 'offline' and 'uplink'.
 */
const filtersOf = ({ state, indicator }: PortDiagramStatus): StatusFilter[] => [
  filterOfState[state],
  ...(indicator ? [filterOfIndicator[indicator]] : []),
];

/** The filters that match each port. */
export const portFilterMap = (statuses: PortStatuses): Record<string, StatusFilter[]> =>
  Object.fromEntries(Object.entries(statuses).map(([key, status]) => [key, filtersOf(status)]));

/** The live status that a gateway reports for one of its ports. */
type LivePort = Readonly<Record<string, unknown>>;

/** A gateway's port together with its live status. */
export type CombinedAppliancePort = NumberedPort & LivePort & { carrier?: unknown };

/**
 * Gives undefined if the gateway has not reported or has no entry for the port. Callers spread
 * that as nothing or read it with `?.`.
 */
const livePortOf = (livePorts: readonly LivePort[] | undefined, portNumber: number): LivePort | undefined =>
  livePorts?.[qzPortLiveBrokerIndexForNum(portNumber)];

/** Returns all ports of a gateway. The first one is the uplink port, which the cloud's list doesn't contain. */
export const combineAppliancePorts = (
  ports: readonly AppliancePort[] = [],
  livePorts?: readonly LivePort[],
): CombinedAppliancePort[] =>
  [{ number: 1 }, ...ports].map((port) => ({
    ...port,
    ...livePortOf(livePorts, port.number),
    number: port.number,
  }));

export const deriveAppliancePortStatus = (
  ports: readonly AppliancePort[] = [],
  livePorts?: readonly LivePort[],
): PortStatuses => {
  // Live fields are untyped, so nothing but a literal `true` counts as a carrier.
  const stateOf = (portNumber: number) =>
    livePortOf(livePorts, portNumber)?.carrier === true ? 'fullSpeed' : 'disconnected';
  return Object.fromEntries<PortDiagramStatus>([
    [1, { state: stateOf(1), indicator: 'uplink' }],
    ...ports.map(({ number, enabled }): [number, PortDiagramStatus] => {
      if (!enabled) return [number, { state: 'disabled' }];
      // Power is read apart from the carrier, so a port without a link can be both 'disconnected'
      // and 'active', and then matches the filters 'disconnected' and 'poe'.
      const givesPower = livePortOf(livePorts, number)?.using_poe === true;
      return [number, { state: stateOf(number), ...(givesPower && { indicator: 'active' }) }];
    }),
  ]);
};

const stateOfLink = (live: NewerSwitchPortStatus): PortDiagramStatus['state'] => {
  // Alerting is tested first: a port that is connected and alerting becomes 'warning', which the
  // filter 'offline' finds and 'online' doesn't.
  if (switchportIsAlerting(live)) return 'warning';
  return switchportIsConnected(live) ? 'fullSpeed' : 'disconnected';
};

const switchPortStatus = (enabled: boolean, live: NewerSwitchPortStatus | undefined): PortDiagramStatus => {
  if (!enabled) return { state: 'disabled' };
  if (!live) return { state: 'disconnected' };
  const state = stateOfLink(live);
  // A status holds one indicator, and the uplink wins. An uplink that also uses PoE is therefore
  // not found by the filter 'poe'.
  if (live.is_uplink) return { state, indicator: 'uplink' };
  return live.using_poe ? { state, indicator: 'active' } : { state };
};

export const deriveSwitchPortStatus = (
  ports: readonly Pick<SwitchPort, 'portId' | 'enabled'>[] = [],
  livePorts?: Readonly<Record<string, NewerSwitchPortStatus | undefined>>,
): PortStatuses =>
  Object.fromEntries(
    ports.map(({ portId, enabled }) => [portId, switchPortStatus(enabled, livePorts?.[portId])]),
  );
