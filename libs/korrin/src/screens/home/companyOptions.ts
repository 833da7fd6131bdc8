/*
 * Builds translated options for the pickers. Each list is a function, not a constant, so the
 * labels are translated again at every call.
 */
import { COUNTRIES } from '@korrin/domain/countries';
import { translateOptionLabels } from '@korrin/domain/formatters';
import { COMPANY_SIZE_RANGES, INDUSTRIES } from '@korrin/domain/industries';
import { I18n } from '@korrin/i18n/translator';

/** The options of the pickers in the form for a new company. */
export const industryOptions = () => translateOptionLabels(INDUSTRIES, 'INDUSTRIES');

export const companySizeOptions = () => translateOptionLabels(COMPANY_SIZE_RANGES, 'COMPANY_SIZE_RANGES');

/**
 * The key of a country becomes the value, and its name is the translation key.
 */
export const countryOptions = () =>
  Object.entries(COUNTRIES).map(([value, { name }]) => ({
    value,
    label: I18n.t(name, { scope: 'CREATE_ACCOUNT.COUNTRIES' }),
  }));
