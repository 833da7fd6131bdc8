/*
 * Joins the reducers of all slices into the one reducer of the store. Each action goes to every
 * slice, and each slice sees only its own part of the state. There is no reset at this level: a
 * slice that must forget its data at a wipe has to answer WIPE_REDUX itself.
 */
import { combineReducers } from 'redux';
import { auth } from './reducers/auth';
import { cameras } from './reducers/cameras';
import { clients, networkUseblocks, ssidUseblocks } from './reducers/clients';
import {
  deviceClients,
  devices,
  floorPlans,
  inventory,
  nodeGroups,
  uplink,
  warmSpareSettings,
} from './reducers/devices';
import { skeldra } from './reducers/dnsSecurity';
import { entities, loading, pagination, search } from './reducers/entities';
import { events, locationAnalytics, orvanta, wirelessHealth } from './reducers/health';
import { networks } from './reducers/networks';
import { deviceOnboarding, onboarding, registration } from './reducers/onboarding';
import { api, liveBroker, mspOrgData, nfos } from './reducers/organizations';
import { qzPorts, switchPorts } from './reducers/ports';
import { localeUsage, preferences, speedTest, timespans, userData, whatsNew } from './reducers/preferences';
import { remoteConfig } from './reducers/remoteConfig';
import { sensorAlertProfiles, sensorEvents, sensorRoles, sensorStats, sensors } from './reducers/sensors';
import { SSIDs } from './reducers/ssids';
import { admins, alertSettings, community, documentation, supportCases } from './reducers/support';
import { videoExport } from './reducers/videoExports';
import vpns from './reducers/vpn';
import { kvoconf, navigation } from './sessionSlices';

/**
 * The keys are the property names in the state, so renaming one moves its data; `ssids` is the one
 * key that differs from its reducer's name. If no slice returns a new object, the old root object
 * is returned too, so a reducer must hand back its state untouched for actions it doesn't know.
 */
export const rootReducer = combineReducers({
  admins,
  alertSettings,
  api,
  auth,
  cameras,
  clients,
  community,
  deviceClients,
  deviceOnboarding,
  devices,
  documentation,
  entities,
  events,
  floorPlans,
  qzPorts,
  inventory,
  liveBroker,
  loading,
  localeUsage,
  locationAnalytics,
  kvoconf,
  mspOrgData,
  navigation,
  networkUseblocks,
  networks,
  nfos,
  nodeGroups,
  onboarding,
  pagination,
  preferences,
  registration,
  remoteConfig,
  search,
  sensorAlertProfiles,
  sensors,
  sensorEvents,
  sensorRoles,
  sensorStats,
  speedTest,
  ssidUseblocks,
  ssids: SSIDs,
  supportCases,
  switchPorts,
  orvanta,
  timespans,
  skeldra,
  uplink,
  userData,
  vpns,
  warmSpareSettings,
  whatsNew,
  wirelessHealth,
  videoExport,
});
