/*
 * Searches one camera's motion events, either as a single page or page by page towards the past.
 * Both hooks go through fetchMotionEvents, which fills in a time window and the fixed search
 * options. The paged hook takes the time of the oldest event it has and asks for those before it.
 */
import { FULL_REGION_OF_INTEREST } from '@korrin/domain/playback';
import { z } from 'zod';
import { createInfiniteQuery, createQuery } from '../queries';
import { request } from '../request';
import { buildUrl } from '../urls';

// Movements that a camera has seen, newest first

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

interface MotionVariables {
  /** The id of the camera. */
  id: string;
  cameraNodeGroupEncryptedId: string;
  /** In milliseconds. */
  start?: number;
  end?: number;
  /** In seconds. */
  ending_before?: number | string;
  roiArr?: Record<number, Region>;
}

/**
 * The defaults are worked out anew at each call, so without start and end the window is the 48
 * hours up to now.
 */
const fetchMotionEvents = async ({
  cameraNodeGroupEncryptedId,
  ending_before,
  start = Date.now() - TWO_DAYS_IN_MS,
  end = Date.now(),
  roiArr = FULL_REGION_OF_INTEREST,
  ...others
}: MotionVariables) => {
  // The types demand both ids, but this also stops a caller that has none yet at run time, before
  // a URL is built from undefined.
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

/** An event that didn't fit the schema still has its time as a number of seconds. */
const inSeconds = (time: Date | number) => (time instanceof Date ? time.getTime() / 1000 : time).toFixed(3);

export const useMotionEvents = createQuery({
  baseQueryKey: motionSearchUrl,
  queryFn: fetchMotionEvents,
  requiredVariables: ['id', 'cameraNodeGroupEncryptedId'],
});

export const useInfiniteMotionEvents = createInfiniteQuery({
  baseQueryKey: motionSearchUrl,
  // The first page has no pageParam and uses the variables as they are. Later ones add the time as
  // text in seconds: 1,700,000,000,500 ms becomes '1700000000.500'.
  queryFn: (variables: MotionVariables, { pageParam }: { pageParam?: Date }) =>
    fetchMotionEvents(pageParam ? { ...variables, ending_before: inSeconds(pageParam) } : variables),
  // With the order DESC the last event is the oldest. An empty page gives undefined, which tells
  // React Query that there are no more.
  getNextPageParam: (lastPage) => lastPage.at(-1)?.ts,
  requiredVariables: ['id', 'cameraNodeGroupEncryptedId'],
});
