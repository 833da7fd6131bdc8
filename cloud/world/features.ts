import { FERNHILL } from './business';

interface Feature {
  /** The cloud names a feature by 64 hex digits. */
  feature: string;
  enabled: boolean;
  org_wide: boolean;
  network_ids: string[];
}

const ALPHA_FEATURES = '90eb0f1f10440d94077337af43a637e268dcad0bdf489e467fe9c4d9f7987af3';

export const createFeatures = () =>
  new Map<string, Feature[]>([
    [FERNHILL, [{ feature: ALPHA_FEATURES, enabled: true, org_wide: true, network_ids: [] }]],
  ]);
