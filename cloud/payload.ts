/*
 * Turns a request's body into a plain value. `readPayload` collects the bytes, then decodes them
 * by content type as multipart, as URL-encoded fields or, for any other type or none, as JSON. A
 * body that is too large or can't be decoded ends in a thrown refusal.
 */
import type { IncomingMessage } from 'node:http';
import { type Query, refuse } from './router';

const LIMIT = 20_000_000;

const readAll = async (request: IncomingMessage): Promise<Buffer> => {
  const chunks: Buffer[] = [];
  let size = 0;
  for await (const chunk of request) {
    size += chunk.length;
    // The test comes before the chunk is kept, so no more than the limit is ever collected. A body
    // of exactly 20,000,000 bytes passes.
    if (size > LIMIT) throw refuse(413, 'The body is too large');
    chunks.push(chunk);
  }
  return Buffer.concat(chunks);
};

/** "a[]=1&a[]=2" becomes a list named "a". All other fields are strings. */
export const readFields = (fields: URLSearchParams): Query => {
  const query: Query = {};
  for (const [key, value] of fields) {
    if (key.endsWith('[]')) {
      const name = key.slice(0, -2);
      const held = query[name];
      query[name] = Array.isArray(held) ? [...held, value] : [value];
    } else {
      // A repeated key without brackets keeps its last value: "a=1&a=2" gives "2".
      query[key] = value;
    }
  }
  return query;
};

/** This project's types describe the `FormData` of phones, which has no methods for reading. */
const hasFields = (
  form: object,
): form is { forEach: (visit: (value: unknown, key: string) => void) => void } => 'forEach' in form;

/** Some callers set the content type themselves, without the boundary. The body's first line contains the boundary too. */
const withBoundary = (body: Buffer, type: string): string => {
  if (type.includes('boundary=')) return type;
  // Latin-1 maps each byte to one character, so binary data can't upset the search. A body that
  // starts with the line "--x1" gives the boundary "x1"; without such a line, the body is parsed
  // as URL-encoded.
  const boundary = /^--([^\r\n]+)\r\n/.exec(body.subarray(0, 200).toString('latin1'))?.[1];
  return boundary ? `multipart/form-data; boundary=${boundary}` : 'application/x-www-form-urlencoded';
};

const readForm = async (body: Buffer, type: string) => {
  // `Response` serves only as a parser here; nothing is fetched.
  const form = await new Response(new Uint8Array(body), {
    headers: { 'Content-Type': withBoundary(body, type) },
  })
    .formData()
    .catch(() => {
      throw refuse(400, 'The multipart body is not readable');
    });
  const fields = new Map<string, unknown>();
  if (!hasFields(form)) throw refuse(400, 'The multipart body is not readable');
  form.forEach((value, key) => {
    // Brackets make a list even of a single value, as in `readFields`, but the values here can be
    // files as well as strings.
    const name = key.replace(/\[\]$/, '');
    const held = fields.get(name);
    if (name !== key) fields.set(name, Array.isArray(held) ? [...held, value] : [value]);
    else fields.set(name, value);
  });
  return Object.fromEntries(fields);
};

export const readPayload = async (request: IncomingMessage): Promise<unknown> => {
  const body = await readAll(request);
  // Comes before the content type is looked at, so a multipart or JSON request without a body is
  // no error.
  if (body.length === 0) return undefined;
  const type = request.headers['content-type'] ?? '';
  if (type.startsWith('multipart/form-data')) return readForm(body, type);
  const text = body.toString('utf8');
  if (type.startsWith('application/x-www-form-urlencoded')) return readFields(new URLSearchParams(text));
  try {
    return JSON.parse(text);
  } catch {
    throw refuse(400, 'The body is not valid JSON');
  }
};
