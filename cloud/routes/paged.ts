import { type Call, json } from '../router';

/** Returns one page of a list. The "link" header contains the URL of the first page and, if there is one, of the next. */
export const paged = <T>(call: Call, list: T[], keyOf: (item: T) => string, usualSize = 1000) => {
  const size = call.number('perPage', usualSize);
  const after = call.text('startingAfter');
  const start = after ? list.findIndex((item) => keyOf(item) === after) + 1 : 0;
  const page = list.slice(start, start + size);
  const { origin, prefix, path, query } = call.parts;
  const address = (changes: Record<string, string>) => {
    const url = new URL(`${origin}${prefix}${path}`);
    for (const [name, value] of Object.entries({ ...query, ...changes })) {
      for (const one of [value].flat())
        url.searchParams.append(Array.isArray(value) ? `${name}[]` : name, one);
    }
    return url.href;
  };
  const links = [`<${address({ startingAfter: '' })}>; rel=first`];
  const last = page.at(-1);
  if (last !== undefined && start + size < list.length) {
    links.push(`<${address({ startingAfter: keyOf(last) })}>; rel=next`);
  }
  return json(page, { Link: links.join(', ') });
};
