import type { parse } from 'tldts';

export interface DomainParts {
  /** The one label to the left of the public suffix. */
  label?: string;
  /** That label with the suffix. */
  domain?: string;
  /** Whether the suffix is one that exists, and not just the name's last label. */
  isListed?: boolean;
}

const MAX_NAME_LENGTH = 255;
const LABEL = /^(?!-)[a-z0-9\u0080-\u{10ffff}-]{1,63}(?<!-)$/u;

let parseName: typeof parse | undefined;

/** The list of public suffixes is long, and nobody needs it before the sign-in: `publicSuffixList` brings it. */
export const bringPublicSuffixes = (parser: typeof parse): void => {
  parseName = parser;
};

/** Splits a bare domain name by the public-suffix list; anything else, such as a name with a path, has no parts. */
export const splitDomain = (text: string): DomainParts => {
  const name = text.toLowerCase().replace(/\.$/, '');
  const labels = name.split('.');
  if (name.length > MAX_NAME_LENGTH || !labels.every((label) => LABEL.test(label))) return {};
  if (labels.at(-1) === 'local' || !parseName) return {};
  const { domain, domainWithoutSuffix, isIcann, isPrivate } = parseName(name, {
    allowPrivateDomains: true,
    extractHostname: false,
    validateHostname: false,
  });
  return {
    label: domainWithoutSuffix || undefined,
    domain: domain ?? undefined,
    isListed: Boolean(isIcann || isPrivate),
  };
};
