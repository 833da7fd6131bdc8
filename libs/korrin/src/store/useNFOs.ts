import { useEffect } from 'react';
import { fetchOrgNFOs } from './actions/organizations';
import { useAppDispatch, useAppSelector } from './hooks';
import { getNFOs, NfoFeatureKeys } from './selectors/features';

/** The features that the current organisation has, asked for anew whenever a component that reads them appears. */
export default function useNFOs(): ReturnType<typeof getNFOs> {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(fetchOrgNFOs()).catch(() => undefined);
  }, []);
  return useAppSelector(getNFOs);
}

export const useHasAlphaFeatures = (): boolean => useNFOs().has(NfoFeatureKeys.hasMobileAlphaFeatures);
