import { makeTranslator } from '@korrin/i18n/scoped';
import { MS_IN_A_DAY } from './constants';
import { PlaybackRateId, VideoSettingId } from './enums';

const rateText = makeTranslator({ scope: 'VIDEO_RATE' });
const settingText = makeTranslator({ scope: 'VIDEO_SETTINGS' });

/** Used in place of a URL for a stored video that has no file. */
export const NO_VIDEO_STATUS = 'no_video';

export const DEFAULT_MIN_EVENT_LENGTH_SEC = 0;
export const DEFAULT_MOTION_SENSITIVITY = 100;

/** The whole picture on the motion grid. */
export const FULL_REGION_OF_INTEREST = { 0: { top: 0, left: 0, width: 60, height: 34 } } as const;

/** The playback speeds; a rate's id is its position. */
export const PLAYBACK_RATES = [
  { id: PlaybackRateId.RATE_0_5x, text: rateText('RATE_0_5x'), rate: 0.5 },
  { id: PlaybackRateId.NORMAL, text: rateText('NORMAL'), rate: 1 },
  { id: PlaybackRateId.RATE_2x, text: rateText('RATE_2x'), rate: 2 },
] as const;

export const VIDEO_SETTINGS = [
  { id: VideoSettingId.PLAYBACK_SPEED, text: settingText('PLAYBACK_SPEED'), iconName: 'slow-motion-video' },
] as const;

export const DEFAULT_CONTROL_ANIMATION_DELAY_MS = 5000;
export const MAX_CONTROL_ANIMATION_DELAY_MS = 300_000;
export const SKIP_OFFSET_SEC = 10;
export const HISTORICAL_VIDEO_DELAY = 1000;
export const PAGE_LENGTH_MS = MS_IN_A_DAY;
export const MAX_EVENT_LENGTH_SEC = 35;
export const MOTION_EVENT_OFFSET_MS = 2000;
export const ROI_POINT_SIZE = 50;
export const ROI_POINT_SIZE_HALF = 25;
export const ROI_DOT_SIZE = 16;
export const MOTION_SEARCH_DEFAULT_INTERVAL = 10_800_000;
export const CAMERA_SNAPSHOT_TIMEOUT = 1000;
