interface TimezoneOption {
  label?: string;
  value: string;
}

/** How the names of a region's time zones begin. */
export const TimezoneRegexByRegion = {
  NA: /^(America|Canada|US)/,
  SA: /^(America|Atlantic|Brazil|Chile|Mexico|US)/,
  EMEA: /^(Africa|Antarctica|Arctic|Europe|Indian)/,
  APAC: /^(Asia|Australia|Indian|Pacific)/,
  CN: /^(Asia)/,
} as const;

export type TimezoneRegion = keyof typeof TimezoneRegexByRegion;

/** The region's own zones first; either group keeps its order. */
export const getRegionTimezonesSorted = <Option extends TimezoneOption>(
  options: readonly Option[],
  region?: TimezoneRegion,
): readonly Option[] => {
  if (!region) return options;
  const isInRegion = ({ label }: Option) => TimezoneRegexByRegion[region].test(label ?? '');
  return [...options.filter(isInRegion), ...options.filter((option) => !isInRegion(option))];
};
