import type { z } from 'zod';
import { workFor } from './belonging';
import { parseLinkHeader } from './headers';
import { type RequestOptions, request } from './request';

/** Returns where the next page starts; `undefined` on the last page. */
const startOfNext = (headers: Headers): string | undefined => {
  const { next } = parseLinkHeader(headers);
  return (next && new URL(next).searchParams.get('startingAfter')) || undefined;
};

/** Reads all pages of a list. The headers of each response say where the next page starts. */
export const requestAllPages = async <Item extends z.ZodType>(
  schema: z.ZodArray<Item>,
  path: string,
  options: Pick<RequestOptions, 'queryParams'>,
): Promise<z.output<Item>[]> => {
  const belongsTo = workFor('session');
  const items: z.output<Item>[] = [];
  let { queryParams } = options;
  while (queryParams) {
    let next: string | undefined;
    const readHeaders = (headers: Headers) => {
      next = startOfNext(headers);
    };
    const page = await request(schema, 'GET', path, { queryParams, belongsTo, readHeaders });
    items.push(...page);
    queryParams = next && page.length > 0 ? { ...queryParams, startingAfter: next } : undefined;
  }
  return items;
};
