import { notify } from '@korrin/platform/crashReports';

/** Returns the number of a port as a text. Accepts the number, its text, or the port's id in the store, such as "12_5". */
export const parseSwitchPortId = (id: string | number): string | undefined => {
  const text = String(id);
  if (String(Number.parseInt(text, 10)) === text) return text;
  const number = /\d_(\d+)/.exec(text)?.[1];
  if (!number) notify(`${text} failed to parse in SwitchPortEditWrapper`);
  return number;
};

/** Leaves out ids that can't be parsed. The cloud would take an empty id for all ports of the switch. */
export const parseSwitchPortIds = (ids: readonly (string | number)[]): string[] =>
  ids.flatMap((id) => parseSwitchPortId(id) ?? []);
