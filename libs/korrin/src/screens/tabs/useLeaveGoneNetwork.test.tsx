// @vitest-environment jsdom

import { CAFE, FERNHILL, STALL } from '@cloud/world/business';
import { queryClient } from '@korrin/api/queries';
import { type OrgNetwork, useOrgNetworks } from '@korrin/api/resources/organizations';
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { currentNetworkState } from '@korrin/store/selectors/root';
import { store } from '@korrin/store/store';
import { openOwnScreen } from '@test/openScreen';
import { act, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import { useLeaveGoneNetwork } from './useLeaveGoneNetwork';

/**
 * A hook runs only inside a component, so this one calls it and shows nothing.
 */
const Tabs = () => {
  useLeaveGoneNetwork();
  return null;
};

let app: Awaited<ReturnType<typeof openOwnScreen>>;
afterEach(() => app.close());

it('goes on with all networks once the current one is deleted, and stays in one that is new', async () => {
  app = await openOwnScreen('Tabs', Tabs);
  const current = () => currentNetworkState(store.getState());
  const queryKey = useOrgNetworks.queryKey({ organizationId: FERNHILL });
  const held = () => queryClient.getQueryData<OrgNetwork[]>(queryKey)?.map(({ id }) => id);
  // Waits for the first list, so that its late arrival can't undo the change to the cache below.
  await waitFor(() => expect(held()).toContain(STALL));
  expect(current()).toBe(CAFE);

  // The cached list doesn't contain the new site yet.
  queryClient.setQueryData<OrgNetwork[]>(queryKey, (all) => all?.filter(({ id }) => id !== STALL));
  // The site is now missing from the cached list but not from the cloud, which makes the hook
  // request the list again.
  act(() => void store.dispatch(setCurrentNetwork(STALL)));
  // The site's return to the cache shows that the new answer has arrived. Only then does the next
  // check mean anything.
  await waitFor(() => expect(held()).toContain(STALL));
  expect(current()).toBe(STALL);

  const { world } = app.cloud;
  world.networks = world.networks.filter(({ id }) => id !== STALL);
  // Now the cached list and the repeated request both lack the site, so the hook leaves it.
  await queryClient.invalidateQueries();
  await waitFor(() => expect(current()).toBeUndefined());
});
