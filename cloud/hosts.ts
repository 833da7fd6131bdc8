// The real cloud's services have hosts of their own. Here one host stands for all of them.
import type { Host } from './router';

export interface Target {
  host: Host;
  shard?: number;
  /** The address of that host, as the caller knows it. */
  origin: string;
  /** For cookies that all services share; none where they are one host. */
  domain?: string;
  /** What stands before the path here, "/shard/2" for example. */
  prefix: string;
  path: string;
}

/** The first step of the path names the service for browsers, and for phones that were built for this cloud's address. */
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

/** The host's name tells the service for all other phones, which call this cloud like the real one. */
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

/** Which service a call is for; none for the web app's own pages. */
export const targetOf = (url: URL): Target | undefined => byPath(url) ?? byName(url);
