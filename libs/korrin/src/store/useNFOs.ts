import { useEffect } from 'react';
import { fetchOrgNFOs } from './actions/organizations';
import { useAppDispatch, useAppSelector } from './hooks';
import { getNFOs, NfoFeatureKeys } from './selectors/features';

/** Returns the current organisation's features. They are fetched again whenever a component that uses this hook is mounted. */
export default function useNFOs(): ReturnType<typeof getNFOs> {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(fetchOrgNFOs()).catch(() => undefined);
  }, []);
  return useAppSelector(getNFOs);
}

export const useHasAlphaFeatures = (): boolean => useNFOs().has(NfoFeatureKeys.hasMobileAlphaFeatures);
