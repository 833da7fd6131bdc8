/*
 * Reads camera data from the store and derives lists of motion events from it. A camera's events
 * are sorted newest first and filtered by its stored motion search; the result is then either
 * grouped into hour sections or cut to a time range. Lookups of events and search settings fall
 * back to shared constants or defaults, so a camera with nothing stored still gives usable values.
 * The lists are memoized or belong to the store, so callers must not change them in place.
 */
import { formatDate } from '@korrin/domain/formatters';
import { ProductType } from '@korrin/domain/networks';
import { FULL_REGION_OF_INTEREST } from '@korrin/domain/playback';
import { isCorbaneWizardCamera } from '@korrin/domain/serials';
import { I18n } from '@korrin/i18n/translator';
import { createSelector } from 'reselect';
import { defaultMotionSearch, type MotionEvent, type MotionSearch } from '../reducers/cameras';
import type { RootState } from '../state';
import { nodesByTypeSelector } from './devices';
import { getDeviceWithFirmwareFromSerial, getNetworkTimezone } from './organizations';
import { getCurrentLocale, isCameraOnlyAdmin } from './root';

/**
 * Kept outside the selectors because a new array per call would be a new reference and would
 * defeat memoization.
 */
const noEvents: MotionEvent[] = [];
const noPoints = {};

interface CameraProps {
  nodeId: string;
}

export const getCameraChannelByNodeId = ({ cameras }: RootState, { nodeId }: CameraProps) =>
  cameras.channels?.[nodeId];
export const getCameraConfigByNodeId = ({ cameras }: RootState, { nodeId }: CameraProps) =>
  cameras.configs?.[nodeId];
export const getMotionEventsByCameraId = ({ cameras }: RootState, { nodeId }: CameraProps) =>
  cameras.motionEvents?.[nodeId] ?? noEvents;

const motionSearchOf = ({ cameras }: RootState, { nodeId }: CameraProps) => cameras.motionSearch?.[nodeId];

export const getPolygonPoints = (state: RootState, props: CameraProps) =>
  motionSearchOf(state, props)?.polygonPoints ?? noPoints;
export const getRegionOfInterest = (state: RootState, props: CameraProps) =>
  motionSearchOf(state, props)?.roi ?? FULL_REGION_OF_INTEREST;
/**
 * Merges field by field: a stored interval with just one bound keeps the default for the other.
 */
export const getMotionSearchInterval = createSelector(
  [motionSearchOf],
  (search): MotionSearch['searchInterval'] => ({
    ...defaultMotionSearch.searchInterval,
    ...search?.searchInterval,
  }),
);
/**
 * searchInterval must come last. Spreading search after it would put the stored, possibly partial
 * interval back in place of the merged one.
 */
export const getMotionSearchFilters = createSelector(
  [motionSearchOf, getMotionSearchInterval],
  (search, searchInterval): MotionSearch => ({ ...defaultMotionSearch, ...search, searchInterval }),
);

/**
 * The copy is needed because sort works in place and the array belongs to the store.
 */
export const getMostRecentMotionEventsFirst = createSelector([getMotionEventsByCameraId], (events) =>
  [...events].sort((a, b) => b.ts - a.ts),
);
export const areMotionEventsEmpty = createSelector(
  [getMotionEventsByCameraId],
  (events) => events.length === 0,
);
/**
 * minEventLength is in seconds, hence the factor 1000. A sensitivity of 80 demands an intensity
 * above 0.2, and exactly 0.2 fails. A missing intensity counts as 0, so it fails even at
 * sensitivity 100.
 */
export const getFilteredMotionEvents = createSelector(
  [getMostRecentMotionEventsFirst, getMotionSearchFilters],
  (events, { minEventLength, withPeople, sensitivity }) =>
    events.filter(
      ({ duration_ms, has_people, intensity_roi = 0 }) =>
        duration_ms >= minEventLength * 1000 &&
        (!withPeople || has_people === true) &&
        intensity_roi > (100 - sensitivity) / 100,
    ),
);

/** The filtered events, grouped by the hour in which they began. The hour is formatted in the user's language. */
export const getSectionedMotionEvents = createSelector(
  [getFilteredMotionEvents, getNetworkTimezone, getCurrentLocale],
  (events, tz) => {
    // I18n reads the language from outside the arguments. The locale is therefore an input of the
    // selector though the function doesn't take it: a change of language forces new titles.
    const pattern = I18n.t('DATE_FORMATS.ABBR_MONTH_DAY_HOUR');
    // A Map keeps insertion order, so the sections stay newest first like the events.
    const sections = new Map<string, MotionEvent[]>();
    for (const event of events) {
      const title = formatDate(event.ts, pattern, { tz });
      const section = sections.get(title);
      if (section) section.push(event);
      else sections.set(title, [event]);
    }
    return {
      eventCount: events.length,
      motionEvents: [...sections].map(([title, data]) => ({ title, data })),
    };
  },
);

interface RangeProps extends CameraProps {
  /** Both times are in milliseconds. */
  networkStartTs: number;
  networkEndTs: number;
}

export const getMotionEventsInRangeForCameraId = createSelector(
  [
    (state: RootState, props: RangeProps) => getFilteredMotionEvents(state, props),
    (_: RootState, { networkStartTs }: RangeProps) => networkStartTs,
    (_: RootState, { networkEndTs }: RangeProps) => networkEndTs,
  ],
  (events, rangeStart, rangeEnd) =>
    events.filter(({ ts, duration_ms }) => {
      const start = ts * 1000;
      // The start is inclusive and the end exclusive, so adjacent ranges don't share an event.
      // Events of zero length, which a minEventLength of 0 lets through, are dropped here.
      return start >= rangeStart && start < rangeEnd && start + duration_ms > rangeStart && duration_ms > 0;
    }),
);

export const isWirelesslyOnboardableCamera = createSelector(
  [isCameraOnlyAdmin, getDeviceWithFirmwareFromSerial],
  (isCameraOnly, device) => !isCameraOnly && isCorbaneWizardCamera(device),
);
export const selectAllCameras = createSelector([nodesByTypeSelector], (groups) => groups[ProductType.camera]);
