/*
 * Checks the picture sizes, the grid of motion search blocks and the choice of video addresses.
 * The window is fixed at 600 by 900, and the expected numbers of the grid test depend on that
 * width.
 */
import { expect, it, vi } from 'vitest';
import {
  getBottomSheetSnapPoints,
  getContainModeDimensions,
  getDefaultPolygon,
  getRoi,
  toLiveSource,
  toStoredSource,
} from './cameraPictures';

vi.mock('@korrin/platform/window', () => ({ getWindowSize: () => ({ width: 600, height: 900 }) }));

it('fits the whole picture into a box', () => {
  expect(getContainModeDimensions(160, 90)).toEqual({ width: 160, height: 90 });
  expect(getContainModeDimensions(100, 100)).toEqual({ width: 100, height: 56.25 });
  // In a box 100 wide the picture is 56.25 high, so the lower stop is 200 - 56.25 plus a spacing
  // of 4. A square window isn't portrait and gives undefined.
  expect(getBottomSheetSnapPoints(100, 200)).toEqual([200, 147.75]);
  expect(getBottomSheetSnapPoints(200, 200)).toBeUndefined();
});

it('cuts the searched part of the picture into runs of blocks', () => {
  // At a width of 600 the 16:9 picture is 337.5 high, so these corners enclose the centre of every
  // block. Each of the 34 rows then merges into one run of 60 blocks.
  const whole = [
    { x: 0, y: 0 },
    { x: 600, y: 0 },
    { x: 600, y: 337.5 },
    { x: 0, y: 337.5 },
  ];
  const runs = Object.values(getRoi(whole));
  expect(runs).toHaveLength(34);
  expect(runs[33]).toEqual({ top: 33, left: 0, width: 60, height: 1 });
  expect(getRoi([])).toEqual({});
  // The default square is half as high as the picture and so covers about 17 of the 34 rows, with
  // one run in each.
  const middle = Object.values(getRoi(getDefaultPolygon()));
  expect(middle.length).toBeGreaterThan(15);
  expect(middle.length).toBeLessThan(19);
});

it('knows where a video comes from', () => {
  const channel = { id: 7, stream_endpoint: 'https://s.example', m3u8_filename: 'cam' };
  const [proxied, direct] = [true, false].map((supports_cloud_proxy) => ({
    ...channel,
    supports_cloud_proxy,
  }));
  expect(toLiveSource('cloudProxy', proxied).url).toBe(
    'https://s.example/stream2/http/channel/7/cam/cam.m3u8',
  );
  expect(toLiveSource('cloudProxy', direct).url).toBe('https://s.example/stream/http/channel/7/index.m3u8');
  expect(toLiveSource('cloudProxy').url).toBeUndefined();
  const times = { requested_ts: 900, start_time: 400 };
  // A length of 0 still counts as a video, since only an undefined length marks an empty entry.
  // The offset is 900 - 400.
  expect(toStoredSource({ ...times, metadata: { length: 0, src: 'v' } })).toEqual({
    url: 'v',
    offsetMs: 500,
  });
  expect(toStoredSource({ ...times, metadata: {} })).toEqual({ url: 'no_video', offsetMs: 0 });
});
