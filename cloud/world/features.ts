/*
 * Builds the starting features by organisation id; an organisation without an entry, such as the
 * roastery, gets `undefined` from the map.
 */
import { FERNHILL } from './business';

interface Feature {
  /** The cloud names a feature by 64 hex digits. */
  feature: string;
  enabled: boolean;
  org_wide: boolean;
  network_ids: string[];
}

const ALPHA_FEATURES = '71d37dfe6b7851e57f4e0eeacef548e08d04ccf96a5a6978c903f3464064afdc';

export const createFeatures = () =>
  new Map<string, Feature[]>([
    [FERNHILL, [{ feature: ALPHA_FEATURES, enabled: true, org_wide: true, network_ids: [] }]],
  ]);
