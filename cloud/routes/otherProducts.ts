import { type Call, type Routes, refuse } from '../router';
import { networkOf, organizationOf, partByEid } from './lookups';

/** The business owns no cameras, sensors or managed phones, so lists of them are empty. */
const none = (call: Call) => {
  networkOf(call);
  return [];
};

const noneInPart = (call: Call) => {
  partByEid(call);
  return [];
};

const noSuchDevice = () => {
  throw refuse(404, 'Device not found');
};

export const otherProductRoutes: Routes = {
  'GET /api/v1/networks/{networkId}/sensors': (call) => {
    networkOf(call);
    return { sensors: [] };
  },
  'GET /api/v1/networks/{networkId}/sensors/alerts/profiles': none,
  'GET /api/v1/networks/{networkId}/sensors/stats/latestBySensor': none,
  'GET /api/v1/networks/{networkId}/sensor/relationships': none,
  'GET /api/v1/networks/{networkId}/sensor/automations': none,
  'POST /api/v1/networks/{networkId}/sensor/automations/{automationId}/test': noSuchDevice,
  'GET /api/v1/networks/{networkId}/environmental/events': none,
  'POST /n/{networkEid}/manage/sensor_alert_test/deliver': noSuchDevice,
  'GET /api/v1/devices/{serial}/sensor/settings': noSuchDevice,
  'PUT /api/v1/devices/{serial}/sensor/settings': noSuchDevice,
  'GET /api/v1/networks/{networkId}/ov/devices': none,
  'PUT /api/v1/networks/{networkId}/ov/devices/fields': noSuchDevice,
  'PUT /api/v1/networks/{networkId}/ov/devices/checkin': noSuchDevice,
  'PUT /api/v1/networks/{networkId}/ov/devices/lock': noSuchDevice,
  'PUT /api/v1/networks/{networkId}/ov/device/wipe': noSuchDevice,
  'GET /api/v1/networks/{networkId}/camera/wirelessProfiles': none,
  'POST /api/v1/networks/{networkId}/camera/wirelessProfiles': noSuchDevice,
  'PUT /api/v1/networks/{networkId}/camera/wirelessProfiles/{id}': noSuchDevice,
  'PUT /api/v1/devices/{serial}/camera/wirelessProfiles': noSuchDevice,
  'POST /api/v1/devices/{serial}/camera/generateSnapshot': noSuchDevice,
  'GET /api/v1/organizations/{organizationId}/camera/onboarding/statuses': (call) => {
    organizationOf(call);
    return [];
  },
  'PUT /api/v1/organizations/{organizationId}/camera/onboarding/statuses': noSuchDevice,
  'GET /n/{networkEid}/manage/cameras/motion_search': noneInPart,
  'GET /n/{networkEid}/manage/cameras/camera_config': noSuchDevice,
  'PUT /n/{networkEid}/manage/cameras/update_user_settings': noSuchDevice,
  'GET /n/{networkEid}/manage/vision/cameras': noneInPart,
  'GET /n/{networkEid}/manage/video/video_json': noSuchDevice,
  'GET /n/{networkEid}/manage/video/video_channel': noSuchDevice,
  'POST /n/{networkEid}/manage/video/export': noSuchDevice,
  'GET /n/{networkEid}/manage/zadudozaz/job_data': noneInPart,
};
