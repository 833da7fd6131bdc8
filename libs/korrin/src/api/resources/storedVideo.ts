/*
 * Asks the console for the stored video of one channel at one moment. The caller's variables fill
 * the path and the query string, and the answer's single `file` is matched against two shapes: a
 * full record with playable metadata, or a reduced one whose metadata is empty. Readers must
 * therefore check that a metadata field such as `src` is there before they use it.
 */
import { z } from 'zod';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';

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

/**
 * `metadata_backup` may be null but its key must be present, because `nullable` does not accept a
 * missing key.
 */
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

/** What the cloud returns for a time without a video. */
export const FakeStoredVideoFileSchema = StoredVideoFileSchema.pick({
  id: true,
  channel_id: true,
  video_status: true,
  video_status_reason: true,
  start_time: true,
  end_time: true,
  requested_ts: true,
}).extend({ metadata: z.object({}) });

/**
 * The order of the union matters, because zod returns the first match and drops keys a schema
 * doesn't list. With the reduced shape first, a full record would match it too and come out with
 * `metadata` as `{}`, without its `src`.
 */
export const VideoJsonSchema = z
  .object({ file: z.union([StoredVideoFileSchema, FakeStoredVideoFileSchema]) })
  .describe('VideoFileSchema');

/**
 * `networkEid` must keep its name, since it fills the placeholder of the same name in the path.
 * The other variables are renamed to the console's query parameters.
 */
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
export default useStoredVideoFile;
