import { parseString } from '@korrin/domain/guards';
import { notify } from '@korrin/platform/crashReports';
import { ActionTypes } from '../actionTypes';
import { createReducer } from '../reducerHelpers';

export type RemoteConfigValue = string | number | boolean;

export interface RemoteConfigEntry {
  value: RemoteConfigValue;
  source: string;
}
export type RemoteConfigState = Record<string, RemoteConfigEntry>;

/** A value as the configuration service holds it. */
export interface ServiceValue {
  source: string;
  asString(): string;
}

export const remoteConfigDefaultValues = {
  performance_tracking: true,
  has_device_shortcuts_ab: false,
  quellon_rollout_halt: false,
  testing_remote_config: "help i'm not connected to firebase",
};

export const parseDefaultConfig = (defaults: Record<string, RemoteConfigValue>): RemoteConfigState =>
  Object.fromEntries(Object.entries(defaults).map(([key, value]) => [key, { value, source: 'default' }]));

export const parseRemoteConfig = (values: Record<string, ServiceValue> = {}): RemoteConfigState => {
  const entries: RemoteConfigState = {};
  for (const [key, service] of Object.entries(values)) {
    const value = parseString(service.asString());
    if (value === '') notify(`Remote config value ${key} returned an empty string`);
    else entries[key] = { source: service.source, value };
  }
  return entries;
};

interface UpdateAction {
  response: { values?: Record<string, ServiceValue> };
}

// Configuration belongs to the app, not to a session.
export const remoteConfig = createReducer<RemoteConfigState>(parseDefaultConfig(remoteConfigDefaultValues), {
  [ActionTypes.REMOTE_CONFIG_UPDATE]: (state, { response }: UpdateAction) => ({
    ...state,
    ...parseRemoteConfig(response.values),
  }),
});
