/*
 * Reads a network's cameras from the console, each with its channel and its picture settings in
 * the same record. One query covers both the whole network and a single camera, which is chosen by
 * an optional serial number. Either way the result is an array, so a caller asking for one camera
 * still has to take it out of the list. Nothing here writes settings.
 */
import { z } from 'zod';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';

// Cameras with their channel and picture settings

const visionCamerasUrl = '/n/{networkEid}/manage/vision/cameras';

export const VisionChannelSchema = z
  .object({
    cloud_proxy_livestream_path: z.string(),
    id: z.string(),
    livestream_playlist_filename: z.string(),
    local_lan_host: z.url(),
    local_lan_livestream_path: z.string(),
    motion_based_retention_rois: z.unknown(),
    vesperine_host: z.string(),
    snapshot_url: z.url(),
  })
  .describe('VisionChannelSchema');

/**
 * Picture settings are checked for type but not for range. `video_height` is a number whenever the
 * record is valid, but `video_width` and `fov_rotation` may be null, so check them before
 * calculating with them.
 */
export const VisionConfigSchema = z
  .object({
    aperture: z.number(),
    bitrate: z.number(),
    brightness: z.number(),
    contrast: z.number(),
    crop: z.object({ h: z.number(), w: z.number(), x: z.number(), y: z.number() }),
    external_rtsp_enabled: z.boolean().nullable(),
    focus: z.number(),
    fov_rotation: z.number().nullable(),
    frame_rate: z.number(),
    has_ir_led: z.boolean(),
    hdr: z.boolean(),
    id: z.string(),
    motion_recap_enabled: z.boolean().nullable(),
    mount_vertical: z.boolean(),
    quistral: z.object({
      artifactId: z.string().nullable(),
      isEnabled: z.boolean().nullable(),
      parameters: z.unknown(),
    }),
    record_audio: z.boolean(),
    rotation: z.number(),
    saturation: z.number(),
    updated_at: z.string(),
    video_height: z.number(),
    video_width: z.number().nullable(),
    zoom: z.number(),
  })
  .describe('VisionConfigSchema');

/**
 * `channel` and `config` are required, so a camera without either fails, and one failing camera
 * makes the whole list fail. `local_lan_address` may be null or missing, and `position` may be
 * null.
 */
export const VisionCameraSchema = z
  .object({
    id: z.string(),
    network_id: z.string(),
    organization_id: z.string(),
    has_cloud_archive: z.boolean(),
    ip: z.string(),
    is_demo: z.boolean(),
    is_demo_v2: z.boolean(),
    local_lan_address: z.string().nullish(),
    local_streaming_disabled: z.boolean(),
    mac: z.string(),
    model: z.string(),
    product_short_description: z.string(),
    name: z.string(),
    notes: z.string(),
    position: z.object({ lat: z.number(), lng: z.number() }).nullable(),
    serial: z.string(),
    status: z.string(),
    tags: z.array(z.string()),
    type: z.string(),
    channel: VisionChannelSchema,
    config: VisionConfigSchema,
    firmware_build: z.string(),
    firmware_version: z.string(),
  })
  .describe('VisionCameraSchema');

export const VisionCamerasSchema = z.array(VisionCameraSchema);

/**
 * The network goes into the path and the serial number into the query string.
 */
const fetchVisionCameras = (variables: { networkEid: MaybeId; serial?: string }) =>
  request(VisionCamerasSchema, 'GET', buildUrl(visionCamerasUrl, variables), {
    queryParams: { serial: variables.serial },
  });

export const useVisionCameras = createQuery({
  baseQueryKey: visionCamerasUrl,
  queryFn: fetchVisionCameras,
});
export default useVisionCameras;
