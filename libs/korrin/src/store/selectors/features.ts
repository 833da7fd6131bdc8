import { config } from '@korrin/domain/buildConfig';
import { createSelector } from 'reselect';
import type { FeatureSwitch } from '../records';
import type { RootState } from '../state';
import { getNetworkNodeGroupIds } from './organizations';
import { getCurrentOrganization, getNFOsState, getRemoteConfig } from './root';

/** The names that the cloud gives to the features that the app knows. */
export const NfoFeatureKeys = {
  hasLumoWebappBeta: 'e71ec6beb48c93525ee22ecb04f0b5b6ae8a69cdc1d4c02c447e27b4996556d3',
  hasMobileAlphaFeatures: '90eb0f1f10440d94077337af43a637e268dcad0bdf489e467fe9c4d9f7987af3',
  hasMobileBetaFeatures: '61ac132aa2dfa12945588fba4db577f6ea06966d02a41a2385ec946b367d439e',
  hasCameraCorbane: '8815ecd826f5ea02d34aa144bf149a57ecacd0d20c02a02544d2e8a6d063a02b',
  hasCameraWpEndpoint: '5b474a11b08ca6ed83423587875fa7a1640379f220e81a07abc030ca4b7b8745',
  hasAlphaAPI: 'fdcd93224bc246f90a3f523fd94b26e8d1afc75a86b44ef24814c1d40105b8e0',
  hasBetaAPI: '5dd9b1c097ac36cbaef11b3ca221a5d4ed59ef7ce76d7def53e6c52bc35d3501',
  hasMobileSalesFeatures: 'e05da6ca43af428814db8fe9d31e7368e0a2ab417abe61d3d478c5a7d4b33154',
  hasCameraScrub: '272b2833c222643fa5f4aeb96da30a6ef8a6de763cc699a6850d831d329df47e',
} as const;
export default NfoFeatureKeys;

const noSwitches: FeatureSwitch[] = [];

const enabledSwitches = createSelector([getNFOsState, getCurrentOrganization], (nfos, organization) => {
  const switches = organization ? nfos?.[organization] : undefined;
  return switches?.filter(({ enabled }) => enabled === true) ?? noSwitches;
});

const switchesInForce = createSelector([enabledSwitches, getNetworkNodeGroupIds], (switches, nodeGroupIds) =>
  nodeGroupIds
    ? switches.filter(
        ({ org_wide, network_ids }) =>
          org_wide === true || network_ids?.some((id) => nodeGroupIds.includes(id)),
      )
    : switches,
);

const featureIds = new Map<string, string>(Object.entries(NfoFeatureKeys));
const overrides = Object.entries(config.nfoOverrides).map(
  ([key, isOn]) => [featureIds.get(key) ?? key, isOn === true] as const,
);

/** The features that are on in the current network, with what this build forces on or off. */
export const getNFOs = createSelector([switchesInForce], (switches): ReadonlySet<string> => {
  const features = new Set(switches.map(({ feature }) => feature));
  for (const [feature, isOn] of overrides) if (isOn) features.add(feature);
  for (const [feature, isOn] of overrides) if (!isOn) features.delete(feature);
  return features;
});

export const getHasAlphaFeatures = createSelector([getNFOs], (nfos) =>
  nfos.has(NfoFeatureKeys.hasMobileAlphaFeatures),
);
/** Who sees alpha features sees the beta ones too. */
export const getHasBetaFeatures = createSelector(
  [getNFOs, getHasAlphaFeatures],
  (nfos, hasAlpha) => hasAlpha || nfos.has(NfoFeatureKeys.hasMobileBetaFeatures),
);

export const getRemoteConfigByParam = (state: RootState, parameter: string) =>
  getRemoteConfig(state)?.[parameter]?.value;
