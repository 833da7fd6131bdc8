// Each service of the real cloud has its own host. Here one server stands for all of them.
import type { Host } from './router';

export interface Target {
  host: Host;
  shard?: number;
  /** The URL of the host, as the caller knows it. */
  origin: string;
  /** The domain for cookies that all services share. Absent if all of them are on one host. */
  domain?: string;
  /** What comes before `path` in the URL, such as "/shard/2". */
  prefix: string;
  path: string;
}

/** The services by the first part of the URL's path. Browsers use these, and phones that were built with this cloud's URL. */
const paths: Record<string, Host> = {
  main: 'console',
  'lumo-api': 'api',
  account: 'portal',
  skeldra: 'security',
  marketo: 'marketing',
  documentation: 'documentation',
  community: 'community',
  identity: 'identity',
  guests: 'guests',
  measurement: 'measurement',
};

const byPath = ({ origin, pathname }: URL): Target | undefined => {
  const placed = (prefix: string) => ({ origin, prefix, path: pathname.slice(prefix.length) });
  const shard = /^\/shard\/(\d+)(?=\/|$)/.exec(pathname);
  if (shard) return { host: 'console', shard: Number(shard[1]), ...placed(shard[0]) };
  const prefix = /^\/([\w-]+)(?=\/)/.exec(pathname);
  const host = prefix && paths[prefix[1]];
  return host ? { host, ...placed(prefix[0]) } : undefined;
};

/** The services by host name, for phones that were built without this cloud's URL and call the real cloud's hosts. */
const names: [name: RegExp, host: Host][] = [
  [/^(console|n\d+)\./, 'console'],
  [/^api\./, 'api'],
  [/^account\.lumo\./, 'portal'],
  [/^account\./, 'identity'],
  [/^reporting\.skeldra\./, 'security'],
  [/^marketo\./, 'marketing'],
  [/^documentation\./, 'documentation'],
  [/^community\./, 'community'],
  [/^locate\./, 'measurement'],
];

const byName = ({ host: address, hostname, pathname }: URL): Target | undefined => {
  const shard = /^n(\d+)\./.exec(hostname)?.[1];
  const [name, host] = names.find(([pattern]) => pattern.test(hostname)) ?? [];
  if (!name || !host) return undefined;
  return {
    host,
    shard: shard === undefined ? undefined : Number(shard),
    origin: `https://${address}`,
    domain: hostname.replace(name, ''),
    prefix: '',
    path: pathname,
  };
};

/** Returns the service that a URL belongs to, or `undefined` for the web app's own pages. */
export const targetOf = (url: URL): Target | undefined => byPath(url) ?? byName(url);
