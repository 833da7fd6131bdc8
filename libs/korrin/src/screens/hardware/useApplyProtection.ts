import { type SkeldraProtection, useChangeSkeldraProtection } from '@korrin/api/resources/dnsSecurity';
import { useActions } from '@korrin/store/actions/index';

/** Applies the user's additions and deletions to the cloud's latest list, and keeps those of other administrators. */
export const withOwnExclusions = (
  current: readonly string[],
  before: readonly string[],
  own: readonly string[],
): string[] => [
  ...own.filter((site) => !before.includes(site) || current.includes(site)),
  ...current.filter((site) => !before.includes(site) && !own.includes(site)),
];

/** Changes the DNS-security protection of a site. */
export const useApplyProtection = () => {
  const { mutateAsync } = useChangeSkeldraProtection();
  const { checkAndFetchSkeldraAction, fetchSkeldraForHomeScreen } = useActions();
  return async (networkId: string, change: (current: SkeldraProtection) => SkeldraProtection) => {
    await mutateAsync({ networkId, change });
    // The home screen and the older notification settings read the protection from the store.
    void checkAndFetchSkeldraAction(fetchSkeldraForHomeScreen);
  };
};
