/** An id that may be unknown when a hook is called. The option `requiredVariables` or `enabled` then holds the query back. */
export type MaybeId = string | null | undefined;

type NamesIn<Template extends string> = Template extends `${string}{${infer Name}}${infer Rest}`
  ? Name | NamesIn<Rest>
  : never;

type Values<Template extends string> = { [Name in NamesIn<Template>]: number | MaybeId };

/** Encodes an id for a URL, so that it can't add path segments or a query. */
export const encodeId = (id: unknown): string =>
  encodeURIComponent(String(id)).replace(/%(3A|40|2B|2C)/g, decodeURIComponent);

/** Encodes one segment of a path. No id may lead to another path, as ".." would. */
const encodeSegment = (value: unknown): string => {
  const text = String(value ?? '');
  if (text === '.' || text === '..') throw new Error(`"${text}" can't be part of an address`);
  return encodeId(text);
};

/**
 * Returns the path of a resource: its template with every "{name}" replaced by the value of that name. If the id at the end is
 * empty, the path is that of the whole list.
 */
export const buildUrl = <Template extends string>(template: Template, values: Values<Template>): string => {
  const url = template.replace(/\{(\w+)\}/g, (_, name) => encodeSegment(Reflect.get(values, name)));
  return template.endsWith('}') ? url.replace(/\/$/, '') : url;
};
