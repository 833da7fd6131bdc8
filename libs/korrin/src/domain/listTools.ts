import { highUsageClientFilter } from './highUsage';
import { makeFilterData } from './searchMatching';

// Filters and search for the lists of the newer screens. The older screens have functions of the same names, which differ in
// details: never import both into one module.

export const ALERTS_LIST_SEARCH_FIELDS = ['description'];

export const filterData = makeFilterData('left out');

export const CUSTOM_FILTERS = {
  DEFAULT: <T>(list: T): T => list,
  HIGH_USAGE_CLIENT: highUsageClientFilter,
};
