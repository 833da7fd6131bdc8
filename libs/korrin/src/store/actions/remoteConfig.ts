import { SECONDS_IN_AN_HOUR } from '@korrin/domain/constants';
import { MS_IN_A_SECOND } from '@korrin/domain/timespans';
import { notify } from '@korrin/platform/crashReports';
import { remoteConfig } from '@korrin/platform/remoteConfig';
import { ActionTypes } from '../actionTypes';
import type { AppThunk } from '../hooks';
import { remoteConfigDefaultValues } from '../reducers/remoteConfig';

export { parseDefaultConfig, parseRemoteConfig, remoteConfigDefaultValues } from '../reducers/remoteConfig';

const START_UP_LIMIT = 3 * MS_IN_A_SECOND;

/** How old fetched values may be before the service is asked again. */
export const remoteConfigSettings = { minimumFetchIntervalMillis: 12 * SECONDS_IN_AN_HOUR * MS_IN_A_SECOND };

export const updateRemoteConfig = () => ({
  type: ActionTypes.REMOTE_CONFIG_UPDATE,
  response: { values: remoteConfig.getAll() },
});

const fetchValues = async (): Promise<void> => {
  await remoteConfig.setConfigSettings(remoteConfigSettings);
  await remoteConfig.setDefaults(remoteConfigDefaultValues);
  await remoteConfig.fetchAndActivate();
};

/** Start-up waits for the values only so long; late ones count from the next start. */
export const fetchRemoteConfig = (): AppThunk<Promise<void>> => async (dispatch) => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const expiry = new Promise<never>((_resolve, reject) => {
    timer = setTimeout(() => reject(), START_UP_LIMIT);
  });
  try {
    await Promise.race([fetchValues(), expiry]);
  } catch (reason) {
    if (typeof reason === 'string') notify(reason);
    throw reason;
  } finally {
    clearTimeout(timer);
  }
  dispatch(updateRemoteConfig());
};
