/** Option rows of the account form: `value` is what the cloud is sent, `label` the key of the shown text. */
export interface FormOption {
  /**
   * Just a lookup key, so it can be renamed together with its translation without changing what is
   * sent.
   */
  label: string;
  /**
   * Must stay exactly as written, spaces and punctuation included, since this text itself is sent
   * and not an id.
   */
  value: string;
}

/**
 * Sorted by `value`, not by `label`, with the catch-all last: "Edu - K-12, Public & Private" comes
 * before "Edu - Other", though their labels would sort the other way.
 */
export const INDUSTRIES: readonly FormOption[] = [
  { label: 'ARTS_RECREATION', value: 'Arts/Recreation' },
  { label: 'EDUCATION_HIGHER_ED', value: 'Edu - Higher Ed' },
  { label: 'EDUCATION_PUBLIC_PRIVATE', value: 'Edu - K-12, Public & Private' },
  { label: 'EDUCATION_OTHER', value: 'Edu - Other' },
  { label: 'ENERGY_UTILITIES', value: 'Energy/Utilities' },
  { label: 'FINANCIAL_SERVICES', value: 'Financial Services' },
  { label: 'GOVERNMENT', value: 'Government' },
  { label: 'HEALTHCARE', value: 'Health Care' },
  { label: 'HIGH_TECH', value: 'High Tech - Soft/Hardware' },
  { label: 'HOSPITALITY_HOTELS_LEISURE', value: 'Hospitality/Hotels & Leisure' },
  { label: 'LIBRARY', value: 'Library' },
  { label: 'MANUFACTURING', value: 'Manufacturing' },
  { label: 'MEDIA_ENTERTAINMENT', value: 'Media/Entertainment' },
  { label: 'NONPROFIT_MEMBERSHIP', value: 'Non-Profit & Membership Orgs' },
  { label: 'PROFESSIONAL_SERVICES', value: 'Professional Services' },
  { label: 'RETAIL_RESTAURANTS', value: 'Retail/Restaurants' },
  { label: 'SERVICE_PROVIDER', value: 'Service Provider' },
  { label: 'TRANSPORTATION', value: 'Transportation' },
  { label: 'VAR_SYSTEMS_INTEGRATOR', value: 'VAR/Systems Integrator' },
  { label: 'WHOLESALE_DISTRIBUTION', value: 'Wholesale/Distribution' },
  { label: 'OTHER', value: 'Other' },
];

/**
 * The ranges meet without gap or overlap, so a company fits one row: 99 people fall in "75 to 99",
 * 100 in "100+". If a bound moves, the neighbouring row has to move too.
 */
export const COMPANY_SIZE_RANGES: readonly FormOption[] = [
  { value: '1 to 9', label: 'RANGE_1_9' },
  { value: '10 to 24', label: 'RANGE_10_24' },
  { value: '25 to 49', label: 'RANGE_25_49' },
  { value: '50 to 74', label: 'RANGE_50_74' },
  { value: '75 to 99', label: 'RANGE_75_99' },
  { value: '100+', label: 'RANGE_100_PLUS' },
];
