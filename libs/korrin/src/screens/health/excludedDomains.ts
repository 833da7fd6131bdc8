/** Whether a domain, or one that it belongs to, is among those that are never blocked. */
export const isExcluded = (domain: string, excludedDomains: readonly string[] = []): boolean => {
  const site = domain.toLowerCase();
  return excludedDomains
    .map((entry) => entry.trim().toLowerCase())
    .some((entry) => entry !== '' && (site === entry || site.endsWith(`.${entry}`)));
};
