import { request } from '@korrin/api/request';
import { useGlobalOrgDeviceOverview } from '@korrin/api/resources/organizations';
import { fetchOrgs } from '@korrin/store/actions/organizations';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { filteredOrgsBySearch } from '@korrin/store/selectors/organizations';
import { getUserData } from '@korrin/store/selectors/root';
import { useQuery } from '@tanstack/react-query';
import { useCallback } from 'react';
import { z } from 'zod';
import { formatOrgDeviceOverview } from './orgStatuses';

export const LumoOrgSearchResultSchema = z
  .object({
    id: z.string(),
    name: z.string(),
    shardId: z.number().nullable(),
    eid: z.string(),
    networkId: z.string(),
  })
  .describe('LumoOrgSearchResultSchema');
export type LumoOrgSearchResult = z.output<typeof LumoOrgSearchResultSchema>;

export const LumoOrgSearchResultsSchema = z
  .array(LumoOrgSearchResultSchema)
  .describe('LumoOrgSearchResultsSchema');

export const globalSearchKeys = {
  globalSearch: (text: string) => ['globalSearch', text] as const,
  lumoOrgSearch: (text: string) => ['lumoOrgSearch', text] as const,
};

/** The state of each organisation, by its id. */
export const useOrgStatuses = () => useGlobalOrgDeviceOverview({}, { select: formatOrgDeviceOverview });

/** Returns the organisations that match the search, and a function that loads them again. */
export const useOrgs = () => {
  const dispatch = useAppDispatch();
  const orgs = useAppSelector(filteredOrgsBySearch);
  // Always the same function, because a list loads again whenever it gets another one.
  const reload = useCallback(() => dispatch(fetchOrgs()), [dispatch]);
  return [orgs, reload] as const;
};

/** Searches all organisations, which only administrators of the maker can do. */
export const useLumoOrgSearch = (text: string) => {
  const { is_tavrin_sso_admin: isAdmin } = useAppSelector(getUserData);
  return useQuery({
    queryKey: globalSearchKeys.lumoOrgSearch(text),
    queryFn: () =>
      request(LumoOrgSearchResultsSchema, 'GET', '/lumo/org_search', { queryParams: { query: text } }),
    enabled: isAdmin === true && text !== '',
  });
};
