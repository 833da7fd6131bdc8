import type { z } from 'zod';
import { workFor } from './belonging';
import { parseLinkHeader } from './headers';
import { type RequestOptions, request } from './request';

/** Where the page after this one starts; nothing on the last one. */
const startOfNext = (headers: Headers): string | undefined => {
  const { next } = parseLinkHeader(headers);
  return (next && new URL(next).searchParams.get('startingAfter')) || undefined;
};

/** Reads a list to its end: the cloud gives it in pages, and says with each where the next one starts. */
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
