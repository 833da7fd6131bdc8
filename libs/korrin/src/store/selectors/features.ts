/*
 * Works out which features are on, as a set of identifiers. The organization's enabled switches
 * are narrowed to the current network, and then the build's overrides are applied, so these win
 * over the cloud. The alpha and beta selectors look up their keys in the resulting set.
 */
import { config } from '@korrin/domain/buildConfig';
import { createSelector } from 'reselect';
import type { FeatureSwitch } from '../records';
import type { RootState } from '../state';
import { getNetworkNodeGroupIds } from './organizations';
import { getCurrentOrganization, getNFOsState, getRemoteConfig } from './root';

/** The names that the cloud gives to the features that the app knows. */
export const NfoFeatureKeys = {
  hasLumoWebappBeta: 'bb0c55fb37acc41dea37d70fc0e26e9233051def9e93402e9b12917357eada05',
  hasMobileAlphaFeatures: '71d37dfe6b7851e57f4e0eeacef548e08d04ccf96a5a6978c903f3464064afdc',
  hasMobileBetaFeatures: '0af52ceb5012cca87de124cc575bfab0bbccb6100a2cd528b8a18971a7046924',
  hasCameraCorbane: '5307d9f3e5d0a22ea2bc8cfb17a5b12fa1a29b19d85b2dad14a9fc13c2b5a5a9',
  hasCameraWpEndpoint: 'cd4399a6f8bc4ebfacade5677728d64616ef725df90b5d1be3bdb25da8133bf0',
  hasAlphaAPI: '424702a8e6a55a9a149b1ec0aa456b7ad30eff2bd629204b8d3f425aa439e448',
  hasBetaAPI: 'a17f414637ecd6fc42453211252e440d0187e492cdbadbd38496c07cf8b2b2cb',
  hasMobileSalesFeatures: '794dff559736f11e507afc4f3c23469e4ea4e412a81a66651038d3dd2460227d',
  hasCameraScrub: '98c27631f890353e6b391c8260c484133c4b870475ed5389c8f8b1b17fb7ecec',
} as const;
export default NfoFeatureKeys;

/**
 * Shared, so that having no switches gives the same reference each time and doesn't trigger
 * recalculation.
 */
const noSwitches: FeatureSwitch[] = [];

const enabledSwitches = createSelector([getNFOsState, getCurrentOrganization], (nfos, organization) => {
  const switches = organization ? nfos?.[organization] : undefined;
  return switches?.filter(({ enabled }) => enabled === true) ?? noSwitches;
});

/**
 * A switch applies if it's org-wide or names one of the network's ids; one with neither is
 * dropped. Without node group ids all enabled switches apply, even those limited to certain
 * networks.
 */
const switchesInForce = createSelector([enabledSwitches, getNetworkNodeGroupIds], (switches, nodeGroupIds) =>
  nodeGroupIds
    ? switches.filter(
        ({ org_wide, network_ids }) =>
          org_wide === true || network_ids?.some((id) => nodeGroupIds.includes(id)),
      )
    : switches,
);

/**
 * Overrides may use the short name or the identifier. A key that isn't a known name is kept as it
 * is.
 */
const featureIds = new Map<string, string>(Object.entries(NfoFeatureKeys));
/**
 * Read once at load, so later changes to the config have no effect. Any value but true forces the
 * feature off.
 */
const overrides = Object.entries(config.nfoOverrides).map(
  ([key, isOn]) => [featureIds.get(key) ?? key, isOn === true] as const,
);

/** The features that are on in the current network, with what this build forces on or off. */
export const getNFOs = createSelector([switchesInForce], (switches): ReadonlySet<string> => {
  const features = new Set(switches.map(({ feature }) => feature));
  for (const [feature, isOn] of overrides) if (isOn) features.add(feature);
  // Removal comes last, so a feature forced on by its name and off by its identifier ends up off.
  for (const [feature, isOn] of overrides) if (!isOn) features.delete(feature);
  return features;
});

export const getHasAlphaFeatures = createSelector([getNFOs], (nfos) =>
  nfos.has(NfoFeatureKeys.hasMobileAlphaFeatures),
);
/** Users with alpha features also get the beta features. */
export const getHasBetaFeatures = createSelector(
  [getNFOs, getHasAlphaFeatures],
  (nfos, hasAlpha) => hasAlpha || nfos.has(NfoFeatureKeys.hasMobileBetaFeatures),
);

/**
 * Undefined if the config or the parameter is missing.
 */
export const getRemoteConfigByParam = (state: RootState, parameter: string) =>
  getRemoteConfig(state)?.[parameter]?.value;
