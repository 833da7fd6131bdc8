import { MS_IN_A_SECOND, SECONDS_IN_AN_HOUR } from '@korrin/domain/constants';
import { notify } from '@korrin/platform/crashReports';
import { remoteConfig } from '@korrin/platform/remoteConfig';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import { ActionTypes } from '../actionTypes';
import type { AppThunk } from '../hooks';
import {
  type RemoteConfigState,
  readValues,
  remoteConfigDefaultValues,
  type ServiceValue,
} from '../reducers/remoteConfig';

export { parseDefaultConfig, remoteConfigDefaultValues } from '../reducers/remoteConfig';

const START_UP_LIMIT = 3 * MS_IN_A_SECOND;

/** How old fetched values may be before the service is asked again. */
export const remoteConfigSettings = { minimumFetchIntervalMillis: 12 * SECONDS_IN_AN_HOUR * MS_IN_A_SECOND };

/** Parses the service's values. Empty values are reported and left out. */
export const parseRemoteConfig = (values: Record<string, ServiceValue> = {}): RemoteConfigState => {
  const entries = readValues(values);
  for (const key of Object.keys(values)) {
    if (!Object.hasOwn(entries, key)) notify(`Remote config value ${key} returned an empty string`);
  }
  return entries;
};

export const updateRemoteConfig = () => {
  const values = remoteConfig.getAll();
  // Reports empty values. The reducer parses the values too, but must not report anything.
  parseRemoteConfig(values);
  return { type: ActionTypes.REMOTE_CONFIG_UPDATE, response: { values } };
};

const fetchValues = async (): Promise<void> => {
  await remoteConfig.setConfigSettings(remoteConfigSettings);
  await remoteConfig.setDefaults(remoteConfigDefaultValues);
  await remoteConfig.fetchAndActivate();
};

/** Fetches the values, but delays start-up only for a limited time. Values that arrive later are used from the next start. */
export const fetchRemoteConfig = (): AppThunk<Promise<void>> => async (dispatch) => {
  try {
    await withTimeLimit(fetchValues(), START_UP_LIMIT, () => Promise.reject());
  } catch (reason) {
    if (typeof reason === 'string') notify(reason);
    throw reason;
  }
  dispatch(updateRemoteConfig());
};
