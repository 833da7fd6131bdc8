import { I18n } from '@korrin/i18n/translator';
import { isRecord, isText } from './guards';

// In Unicode, an accent can be a character of its own or part of its letter. Both look the same, so both have to match.
const fold = (text: string): string => text.normalize().toLowerCase();

/**
 * Whether a value contains the text that the user searches for, in capitals or not. Phones add a space after a word that the user
 * picks above the keyboard, so spaces around the text don't count.
 */
export const partialStringMatch = (value: unknown, text: string): boolean =>
  isText(value) && fold(String(value)).includes(fold(text.trim()));

const fieldMatches = (name: string, value: unknown, text: string): boolean => {
  if (typeof value === 'boolean') return value && partialStringMatch(name, text);
  if (Array.isArray(value)) return value.some((member) => partialStringMatch(member, text));
  return partialStringMatch(value, text);
};

const elementMatches = (element: unknown, fields: readonly string[], text: string): boolean =>
  isRecord(element) && fields.some((name) => fieldMatches(name, element[name], text));

/** Filters a list, or a record of items or of lists. `emptyList` says what happens to an empty list in a record. */
export const makeFilterData =
  (emptyList: 'without value' | 'left out') =>
  <D>(data: D, fields?: readonly string[] | null, text?: string | null): D | undefined => {
    if (!text || !data || Object.keys(data).length === 0) return data;
    if (!fields?.length) return undefined;
    const filterList = (list: readonly unknown[]) =>
      list.filter((element) => elementMatches(element, fields, text));
    if (Array.isArray(data)) return filterList(data) as D;

    const found: Record<string, unknown> = {};
    for (const [key, value] of Object.entries(data)) {
      if (Array.isArray(value) && value.length > 0) found[key] = filterList(value);
      else if (Array.isArray(value)) {
        if (emptyList === 'without value') found[key] = undefined;
      } else if (elementMatches(value, fields, text)) found[key] = value;
    }
    return found as D;
  };

const anyMatches = (values: readonly unknown[], text: string): boolean =>
  values.some((value) => partialStringMatch(value, text));

const deviceMatches = (device: unknown, text: string): boolean =>
  isRecord(device) && anyMatches([device.productType, device.name, device.mac, device.serial], text);

const eventMatches = (event: object, text: string): boolean => {
  if (!isRecord(event)) return false;
  // Only network events have this field. The others are health alerts.
  if ('occurredAt' in event) {
    return partialStringMatch(event.alertType, text) || deviceMatches(event.device, text);
  }
  const devices = isRecord(event.scope) ? event.scope.devices : undefined;
  return (
    partialStringMatch(event.type, text) ||
    (Array.isArray(devices) && devices.some((device) => deviceMatches(device, text))) ||
    anyMatches([event.severity, event.scopeCategory], text)
  );
};

const search = <T, L extends readonly T[] | null | undefined>(
  list: L,
  text: string | null | undefined,
  matches: (item: T, text: string) => boolean,
): L | T[] => (text && list?.length ? list.filter((item) => matches(item, text)) : list);

export const eventDataSearchResults = <E extends object>(events: readonly E[], text?: string | null) =>
  search<E, readonly E[]>(events, text, eventMatches);

type Text = string | null | undefined;

export const getDeviceSearchResults = <D extends { name?: Text; serial?: Text; mac?: Text }>(
  devices: readonly D[],
  text?: string | null,
): readonly D[] =>
  search<D, readonly D[]>(devices, text, ({ name, serial, mac }, wanted) =>
    anyMatches([name, serial, mac], wanted),
  );

// Ports are found by their labels as the user reads them.
const portLabel = (port_number: string | number) => I18n.t('PORTS.NUMBER', { port_number });

interface AppliancePort {
  number: number;
  type?: Text;
  vlan?: string | number | null;
}

export const getAppliancePortSearchResults = <P extends AppliancePort>(
  ports: readonly P[],
  text?: string | null,
): readonly P[] =>
  search<P, readonly P[]>(ports, text, ({ number, type, vlan }, wanted) =>
    anyMatches(
      [number === 1 ? I18n.t('PORTS.INTERNET_CONNECTION') : null, portLabel(number), type, vlan],
      wanted,
    ),
  );

interface SwitchPort {
  portId: string;
  name?: Text;
  type?: Text;
  vlan?: string | number | null;
}

export const getSwitchPortSearchResults = <P extends SwitchPort>(
  ports: readonly P[],
  text?: string | null,
): readonly P[] =>
  search<P, readonly P[]>(ports, text, ({ portId, name, type, vlan }, wanted) =>
    anyMatches([portLabel(portId), name, type, vlan], wanted),
  );
