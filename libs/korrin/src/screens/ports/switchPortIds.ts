import { notify } from '@korrin/platform/crashReports';

/** A port's number as a text, from the number, from its text, or from the id that the store knows the port by: "12_5". */
export const parseSwitchPortId = (id: string | number): string | undefined => {
  const text = String(id);
  if (String(Number.parseInt(text, 10)) === text) return text;
  const number = /\d_(\d+)/.exec(text)?.[1];
  if (!number) notify(`${text} failed to parse in SwitchPortEditWrapper`);
  return number;
};

/** Without those that can't be read: the cloud would take an empty id for all ports of the switch. */
export const parseSwitchPortIds = (ids: readonly (string | number)[]): string[] =>
  ids.flatMap((id) => parseSwitchPortId(id) ?? []);
