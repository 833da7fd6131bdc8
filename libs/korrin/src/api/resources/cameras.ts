import { z } from 'zod';
import { createInfiniteQuery, createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';

// When a camera saw something move, the newest first

const motionSearchUrl = '/n/{cameraNodeGroupEncryptedId}/manage/cameras/motion_search';

const TWO_DAYS_IN_MS = 48 * 3_600_000;

const MotionEventsSchema = z.array(
  z.object({
    duration_ms: z.number(),
    has_object_maps: z.boolean(),
    has_people: z.boolean(),
    has_vehicles: z.boolean(),
    img_refresh_url: z.array(z.string()),
    img_url: z.array(z.string()),
    intensity_frame: z.number(),
    intensity_roi: z.number().nullable(),
    motion: z.record(z.string(), z.array(z.number())),
    /** Sent in seconds. */
    ts: z.preprocess((value) => (typeof value === 'number' ? new Date(value * 1000) : value), z.date()),
    unconsolidated_motion: z.record(z.string(), z.array(z.array(z.number()))),
  }),
);

interface Region {
  top: number;
  left: number;
  width: number;
  height: number;
}

export const FULL_REGION_OF_INTEREST: Record<number, Region> = {
  0: { top: 0, left: 0, width: 60, height: 34 },
};

interface MotionVariables {
  /** The camera. */
  id: string;
  cameraNodeGroupEncryptedId: string;
  /** In milliseconds. */
  start?: number;
  end?: number;
  /** In seconds. */
  ending_before?: number | string;
  roiArr?: Record<number, Region>;
}

const fetchMotionEvents = async ({
  cameraNodeGroupEncryptedId,
  ending_before,
  start = Date.now() - TWO_DAYS_IN_MS,
  end = Date.now(),
  roiArr = FULL_REGION_OF_INTEREST,
  ...others
}: MotionVariables) => {
  if (others.id == null || cameraNodeGroupEncryptedId == null)
    throw new Error('Undefined required variables');
  return request(MotionEventsSchema, 'GET', buildUrl(motionSearchUrl, { cameraNodeGroupEncryptedId }), {
    queryParams: {
      ...others,
      start,
      end,
      ending_before,
      roiArr,
      order: 'DESC',
      per_page: 40,
      unconsolidate_motion: true,
      verbose_subevents: false,
      version: 2,
      with_images: true,
      with_people: true,
      with_vehicles: true,
    },
  });
};

/** An event that came unchecked still has its time in seconds. */
const inSeconds = (time: Date | number) => (time instanceof Date ? time.getTime() / 1000 : time).toFixed(3);

export const useMotionEvents = createQuery({
  baseQueryKey: motionSearchUrl,
  queryFn: fetchMotionEvents,
  requiredVariables: ['id', 'cameraNodeGroupEncryptedId'],
});

export const useInfiniteMotionEvents = createInfiniteQuery({
  baseQueryKey: motionSearchUrl,
  queryFn: (variables: MotionVariables, { pageParam }: { pageParam?: Date }) =>
    fetchMotionEvents(pageParam ? { ...variables, ending_before: inSeconds(pageParam) } : variables),
  getNextPageParam: (lastPage) => lastPage.at(-1)?.ts,
  requiredVariables: ['id', 'cameraNodeGroupEncryptedId'],
});

// The stored video around a moment

const storedVideoUrl = '/n/{networkEid}/manage/video/video_json';

export const MetadataSchema = z.object({
  channel: z.string(),
  end: z.number(),
  expiry: z.number(),
  height: z.number(),
  id: z.string(),
  length: z.number(),
  on_camera: z.boolean(),
  size: z.number(),
  src: z.url(),
  start: z.number(),
  storage_provider: z.string(),
  width: z.number(),
});

export const StoredVideoFileSchema = z.object({
  channel_id: z.string(),
  end_time: z.number(),
  id: z.string(),
  local: z.boolean(),
  metadata: MetadataSchema,
  metadata_backup: MetadataSchema.nullable(),
  requested_ts: z.number(),
  start_time: z.number(),
  video_status: z.string(),
  video_status_reason: z.string().nullable(),
});

/** A file whose video isn't there yet. */
export const FakeStoredVideoFileSchema = StoredVideoFileSchema.pick({
  id: true,
  channel_id: true,
  video_status: true,
  video_status_reason: true,
  start_time: true,
  end_time: true,
  requested_ts: true,
}).extend({ metadata: z.object({}) });

export const VideoJsonSchema = z
  .object({ file: z.union([StoredVideoFileSchema, FakeStoredVideoFileSchema]) })
  .describe('VideoFileSchema');

const fetchStoredVideoFile = (variables: {
  networkEid: MaybeId;
  ts: number;
  channelId: string;
  lanAvailable: boolean;
}) => {
  const { ts, channelId, lanAvailable } = variables;
  return request(VideoJsonSchema, 'GET', buildUrl(storedVideoUrl, variables), {
    queryParams: { ts, channel_id: channelId, local_lan_available: lanAvailable },
  });
};

export const useStoredVideoFile = createQuery({
  baseQueryKey: storedVideoUrl,
  queryFn: fetchStoredVideoFile,
});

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

const fetchVisionCameras = (variables: { networkEid: MaybeId; serial?: string }) =>
  request(VisionCamerasSchema, 'GET', buildUrl(visionCamerasUrl, variables), {
    queryParams: { serial: variables.serial },
  });

export const useVisionCameras = createQuery({
  baseQueryKey: visionCamerasUrl,
  queryFn: fetchVisionCameras,
});
