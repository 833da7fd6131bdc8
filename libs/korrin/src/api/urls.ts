/** An id that a hook takes although it may not be known yet; its callers hold the hook back until it is. */
export type MaybeId = string | null | undefined;

type NamesIn<Template extends string> = Template extends `${string}{${infer Name}}${infer Rest}`
  ? Name | NamesIn<Rest>
  : never;

type Values<Template extends string> = { [Name in NamesIn<Template>]: number | MaybeId };

/** An id as a part of an address, to which it can't add steps or a query. */
export const encodeId = (id: unknown): string =>
  encodeURIComponent(String(id)).replace(/%(3A|40|2B|2C)/g, decodeURIComponent);

/** One step of a path. No id may lead out of the place where it stands. */
const encodeSegment = (value: unknown): string => {
  const text = String(value ?? '');
  if (text === '.' || text === '..') throw new Error(`"${text}" can't be part of an address`);
  return encodeId(text);
};

/**
 * The path of a resource: its template with every "{name}" replaced by the value of that name. An item whose id is
 * empty stands for the list that it belongs to.
 */
export const buildUrl = <Template extends string>(template: Template, values: Values<Template>): string => {
  const url = template.replace(/\{(\w+)\}/g, (_, name) => encodeSegment(Reflect.get(values, name)));
  return template.endsWith('}') ? url.replace(/\/$/, '') : url;
};
