import { CLIENTS_LIST_SEARCH_KEY } from './searchFields';
import { makeFilterData } from './searchMatching';

export const DEVICE_SEARCH_FIELDS = ['model'];

/** For the selectors and the older screens. Most newer screens use `filterData` from `listTools`. */
export const filterData = makeFilterData('without value');

type SearchTexts = Readonly<Record<string, string | undefined>>;

/** Returns the text in the search box of a list. */
export const searchTextState =
  (state: { search?: SearchTexts | null }) =>
  (searchKey: string): string =>
    state.search?.[searchKey] || '';

export const clientSearchText = (state: { search: SearchTexts }): string | undefined =>
  state.search[CLIENTS_LIST_SEARCH_KEY];
