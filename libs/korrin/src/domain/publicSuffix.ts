import type { parse } from 'tldts';

export interface DomainParts {
  /** The label before the public suffix: "example" in "www.example.co.uk". */
  label?: string;
  /** The label and the suffix: "example.co.uk". */
  domain?: string;
  /** Whether the suffix is in the public-suffix list, and not just the last label of the name. */
  isListed?: boolean;
}

const MAX_NAME_LENGTH = 255;
const LABEL = /^(?!-)[a-z0-9\u0080-\u{10ffff}-]{1,63}(?<!-)$/u;

let parseName: typeof parse | undefined;

/** Sets the parser. Its list of public suffixes is long and not needed before the sign-in, so `publicSuffixList` loads it. */
export const bringPublicSuffixes = (parser: typeof parse): void => {
  parseName = parser;
};

/**
 * Splits a bare domain name by the public-suffix list. Returns no parts for ".local" names, for any other text, or before the
 * list is loaded.
 */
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
