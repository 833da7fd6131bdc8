import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import type { Translate } from './keys';
import type { TextOptions } from './lookup';
import { I18n } from './translator';

/** A translator that accepts any key, for functions that get a translator as an argument. */
export type Translator = (key: string, options?: TextOptions) => string;

/** The key of this build's text in groups that have a text for each flavour. */
export const APP_KEY = __TAVRIN_LUMO__ ? 'LUMO' : 'ENTERPRISE';

/** Returns a translator with default options, usually the scope of a screen's texts. */
export const makeTranslator =
  <const Scope extends string | null | undefined = undefined>(
    defaults?: TextOptions & { scope?: Scope },
  ): Translate<Scope> =>
  (key: string, options?: TextOptions) =>
    I18n.t(key, { ...defaults, ...options });

export const Scopes = {
  filterOptions: 'SORT_FILTER.FILTER_OPTIONS',
  clientsListFilters: 'CLIENTS_LIST.FILTER_VALUES',
} as const;

const filterLabels = {
  [Scopes.filterOptions]: {
    status: 'STATUS',
    isOnline: 'STATUS',
    productType: 'PRODUCT_TYPE',
    clientType: 'CLIENT_TYPE',
    connectionType: 'CONNECTION_TYPE',
    severity: 'SEVERITY',
  },
  [Scopes.clientsListFilters]: {
    networkOnly: 'NETWORK_CLIENT',
    orvanta: 'OV_DEVICE',
    online: 'ONLINE',
    offline: 'OFFLINE',
    none: 'NONE',
    vpn: 'VPN',
    wired: 'WIRED',
    wireless: 'WIRELESS',
    isHighUsage: 'HIGH_USAGE',
  },
} as const;

type FilterLabels = typeof filterLabels;

/** The label of a filter, or of one of its values. */
export const translationHelper = <S extends keyof FilterLabels>(
  scope: S,
  field: keyof FilterLabels[S],
): string => makeTranslator({ scope })(String(filterLabels[scope][field]));
