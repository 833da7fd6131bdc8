import { isWeb } from '@korrin/platform/build';
import { ActionTypes, type RequestFamily } from '../actionTypes';
import type { AppThunk } from '../hooks';
import type { NestedModalData } from '../reducers/entities';
import { request, type Success } from './cloudRequest';

export const setSearchText = (searchKey: string, searchText: string) => ({
  type: ActionTypes.SET_SEARCH_TEXT,
  searchKey,
  searchText,
});

export const clearSearchText = (searchKey: string) => ({ type: ActionTypes.CLEAR_SEARCH_TEXT, searchKey });

export const setNestedModalData =
  (nestedModalData: NestedModalData): AppThunk<{ type: string }> =>
  (dispatch) =>
    dispatch({ type: ActionTypes.SET_NESTED_MODAL_DATA, nestedModalData });

export const clearNestedModalData = (): AppThunk => (dispatch) => {
  dispatch({ type: ActionTypes.CLEAR_NESTED_MODAL_DATA });
};

/** Removes from the store a list that the cloud returns page by page. */
export const clearPagination = (listId: string) => ({ type: ActionTypes.CLEAR_PAGINATION, meta: { listId } });

/** Returns the path alone in the browser, where the web app reaches the cloud's host only through its own server. */
const reachable = (url: string): string => (isWeb() ? url.slice(Math.max(url.indexOf('/api/'), 0)) : url);

const fetchPage =
  (family: RequestFamily, side: 'nextPage' | 'prevPage') =>
  (listId: string): AppThunk<Promise<Success> | undefined> =>
  (dispatch, getState) => {
    const list = getState().pagination[listId];
    const url = list?.[side];
    if (!list || !url) return undefined;
    // With these fields, the reducer can ignore a page that arrives twice, or after the list was loaded again.
    const meta = { listId, refreshId: list.refreshId, url };
    return dispatch(request(family, 'GET', reachable(url), { meta }));
  };

export const fetchNextPage = fetchPage('GET_NEXT_PAGE', 'nextPage');
export const fetchPrevPage = fetchPage('GET_PREV_PAGE', 'prevPage');
