import { SPACING } from '@korrin/domain/constants';
import { isRecord, isString } from '@korrin/domain/guards';
import { NO_VIDEO_STATUS } from '@korrin/domain/playback';
import { IMAGE_ERRORS } from '@korrin/platform/images';
import { settings } from '@korrin/platform/settings';
import { getWindowSize } from '@korrin/platform/window';
import { defaultMotionSearch } from '@korrin/store/reducers/cameras';

// Sources of pictures

/** The phone's error codes for a missing permission to read photos or to use the camera. */
export const PERMISSION_ERRORS = {
  CAMERA_ROLL_PERMISSIONS_MISSING: IMAGE_ERRORS.library,
  CAMERA_PERMISSIONS_MISSING: IMAGE_ERRORS.camera,
} as const;

export const isPermissionError = (value: unknown): value is { code: string } =>
  isRecord(value) && isString(value.code);

/** The album of the phone's own pictures. */
export const USER_LIBRARY = 'UserLibrary';

/** Where the cloud keeps the pictures of cameras. */
export const TAVRIN_IMAGE_URL = settings.imageUrl;

// Sizes of a camera's picture

export const CAMERA_ASPECT_RATIO = 16 / 9;

interface Size {
  width: number;
  height: number;
}

/** The size of the largest uncropped picture that fits into a box. */
export const getContainModeDimensions = (width: number, height: number): Size =>
  width / height < CAMERA_ASPECT_RATIO
    ? { width, height: width / CAMERA_ASPECT_RATIO }
    : { width: height * CAMERA_ASPECT_RATIO, height };

const SMALLEST_TILE = 150;

/** The size of a motion event's picture. Two fit beside each other if the window is wide enough. */
export const getMotionEventDimensions = (): Size => {
  const windowWidth = getWindowSize().width;
  const half = windowWidth / 2;
  const width = (half > SMALLEST_TILE ? half : windowWidth) - SPACING.default;
  return { width, height: width * 0.6 };
};

/** The heights of a bottom sheet in a portrait window: the whole window, and the room below the picture. */
export const getBottomSheetSnapPoints = (width: number, height: number): [number, number] | undefined =>
  height > width
    ? [height, height + SPACING.meager - getContainModeDimensions(width, height).height]
    : undefined;

// Times, in milliseconds

export const getHistoricalTimeElapsed = (start: number, offset: number, factor: number): number =>
  factor * (Date.now() - offset - start);

export const getLiveTime = (offset: number): number => Date.now() - offset;

// Areas that are searched for motion

export interface Point {
  x: number;
  y: number;
}

/** Blocks of the grid that lie beside each other in one row. */
interface Run extends Size {
  top: number;
  left: number;
}

const COLUMNS = 60;
const ROWS = 34;

const pictureSize = (width: number): Size => ({ width, height: width / CAMERA_ASPECT_RATIO });

/** A square in the middle of the picture, half as high as the picture. */
export const getDefaultPolygon = (): (Point & { id: number })[] => {
  const { width, height } = pictureSize(getWindowSize().width - SPACING.default);
  const distance = height / 4;
  const corner = (id: number, right: number, down: number) => ({
    id,
    x: width / 2 + right * distance,
    y: height / 2 + down * distance,
  });
  return [corner(0, -1, 1), corner(1, 1, 1), corner(2, 1, -1), corner(3, -1, -1)];
};

export const getAllBlocks = (): { top: number; left: number; center: Point }[] => {
  const { width, height } = pictureSize(getWindowSize().width);
  return Array.from({ length: ROWS * COLUMNS }, (_, index) => {
    const top = Math.floor(index / COLUMNS);
    const left = index % COLUMNS;
    return {
      top,
      left,
      center: { x: ((left + 0.5) * width) / COLUMNS, y: ((top + 0.5) * height) / ROWS },
    };
  });
};

/** Whether the point is inside the polygon: a line from it to the right then crosses the edges an odd number of times. */
export const pointInPolygon = ({ x, y }: Point, polygon: readonly Point[]): boolean =>
  polygon.reduce((isInside, end, index) => {
    const start = polygon.at(index - 1) ?? end;
    if (end.y > y === start.y > y) return isInside;
    const crossing = end.x + ((start.x - end.x) * (y - end.y)) / (start.y - end.y);
    return x < crossing ? !isInside : isInside;
  }, false);

/** Returns the blocks inside a polygon in the cloud's format: runs of blocks, with the index of each run as its key. */
export const getRoi = (polygon: readonly Point[]): Record<string, Run> => {
  const runs: Run[] = [];
  for (const { top, left, center } of getAllBlocks()) {
    if (!pointInPolygon(center, polygon)) continue;
    const last = runs.at(-1);
    if (last && last.top === top && last.left + last.width === left) last.width += 1;
    else runs.push({ top, left, width: 1, height: 1 });
  }
  return Object.fromEntries(runs.entries());
};

export const areDefaultFilters = (
  roi: unknown,
  minEventLength: number,
  withPeople: boolean,
  sensitivity: number,
): boolean =>
  roi === defaultMotionSearch.roi &&
  minEventLength === defaultMotionSearch.minEventLength &&
  withPeople === defaultMotionSearch.withPeople &&
  sensitivity === defaultMotionSearch.sensitivity;

// Sources of a video

export type StreamType = 'localLan' | 'cloudProxy' | 'unknown';

export interface CameraChannel {
  id: string | number;
  stream_endpoint: string;
  m3u8_filename?: string;
  supports_cloud_proxy?: boolean;
  local_lan_address?: string;
  local_lan_hls_live_stream_path?: string;
}

/** Prefers the video from the camera itself to the one through the cloud. Returns `unknown` if neither is available. */
export const getStreamType = (local?: string, cloud?: string): StreamType => {
  if (local === 'available') return 'localLan';
  return cloud === 'available' ? 'cloudProxy' : 'unknown';
};

export const getLocalUrl = (channel?: CameraChannel | null): string | undefined =>
  channel ? `${channel.local_lan_address}${channel.local_lan_hls_live_stream_path}` : undefined;

export const toLiveSource = (type: StreamType, channel?: CameraChannel | null): { url?: string } => {
  if (!channel || type === 'unknown') return { url: undefined };
  if (type === 'localLan') return { url: getLocalUrl(channel) };
  const { id, stream_endpoint: endpoint, m3u8_filename: name, supports_cloud_proxy: isProxied } = channel;
  return {
    url: isProxied
      ? `${endpoint}/stream2/http/channel/${id}/${name}/${name}.m3u8`
      : `${endpoint}/stream/http/channel/${id}/index.m3u8`,
  };
};

export interface StoredVideoFile {
  requested_ts: number;
  start_time: number;
  metadata?: { length?: number; src?: string };
}

/** The cloud also returns an entry for a time without a video. Such an entry has no length. */
export const isRealStoredVideoFile = (file?: StoredVideoFile | null): file is StoredVideoFile =>
  file?.metadata?.length !== undefined;

export const toStoredSource = (file?: StoredVideoFile | null): { url?: string; offsetMs: number } => {
  if (!file) return { url: undefined, offsetMs: 0 };
  if (!isRealStoredVideoFile(file)) return { url: NO_VIDEO_STATUS, offsetMs: 0 };
  return { url: file.metadata?.src, offsetMs: file.requested_ts - file.start_time };
};
