import { parseString } from '@korrin/domain/guards';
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

/** Parses the service's values. Empty ones are left out. */
export const readValues = (values: Record<string, ServiceValue> = {}): RemoteConfigState =>
  Object.fromEntries(
    Object.entries(values)
      .map(([key, held]) => [key, { source: held.source, value: parseString(held.asString()) }] as const)
      .filter(([, { value }]) => value !== ''),
  );

interface UpdateAction {
  response: { values?: Record<string, ServiceValue> };
}

// The configuration belongs to the app and not to a session, so it stays after a sign-out.
export const remoteConfig = createReducer<RemoteConfigState>(parseDefaultConfig(remoteConfigDefaultValues), {
  [ActionTypes.REMOTE_CONFIG_UPDATE]: (state, { response }: UpdateAction) => ({
    ...state,
    ...readValues(response.values),
  }),
});
