import { readNow } from '@korrin/api/changes';
import {
  type SkeldraProtection,
  useSkeldraProtection,
  useSkeldraProtectionUpdateJob,
  useUpdateSkeldraProtection,
} from '@korrin/api/resources/dnsSecurity';
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';

const LOOK_EVERY = 500;
const PATIENCE = 2 * 60 * 1000;

const wait = () => new Promise((resolve) => setTimeout(resolve, LOOK_EVERY));

/** The cloud's list with the user's additions and deletions; those that others have made meanwhile stay. */
export const withOwnExclusions = (
  current: readonly string[],
  before: readonly string[],
  own: readonly string[],
): string[] => [
  ...own.filter((site) => !before.includes(site) || current.includes(site)),
  ...current.filter((site) => !before.includes(site) && !own.includes(site)),
];

/**
 * Changes the DNS-security protection of a network. The cloud answers with a job, and the change is made when that is
 * complete. Nobody asks for it any more once the screen has gone.
 */
export const useApplyProtection = () => {
  const client = useQueryClient();
  const { mutateAsync } = useUpdateSkeldraProtection();
  const hasLeft = useRef(false);
  useEffect(() => {
    hasLeft.current = false;
    return () => {
      hasLeft.current = true;
    };
  }, []);

  return async (networkId: string, change: (current: SkeldraProtection) => SkeldraProtection) => {
    // Every write replaces the whole of it.
    const current = await readNow(useSkeldraProtection, { networkId });
    const { id } = await mutateAsync({ networkId, skeldraProtection: change(current) });
    const variables = { networkId, updateJobId: id };
    for (let waited = 0; waited < PATIENCE; waited += LOOK_EVERY) {
      await wait();
      if (hasLeft.current) return;
      const { status } = await readNow(useSkeldraProtectionUpdateJob, variables);
      if (status === 'failed') break;
      if (status !== 'complete') continue;
      await client.invalidateQueries({ queryKey: useSkeldraProtection.queryKeyRoot });
      return;
    }
    // The cloud gives no reason.
    throw new Error();
  };
};
